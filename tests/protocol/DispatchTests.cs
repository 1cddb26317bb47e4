/*
 * Checks the table of keys through which the codec finds the code for a type. GetKeyImpl turns a
 * type into a number, and the overloads of Serialize and Deserialize that take a key use that
 * number to choose the code.
 */
using static ORV.Proto.Tests.Wire;

namespace ORV.Proto.Tests;

/// <summary>The way from a type to its key, and from the key to the type's code.</summary>
public class DispatchTests
{
    [Theory]
    [InlineData(typeof(BalancingProfile), 0)]
    [InlineData(typeof(BuildingDefinition.Category), 6)]
    [InlineData(typeof(Questline), 103)] // before Quests and QuestType only if case is ignored
    [InlineData(typeof(QuestType), 108)]
    [InlineData(typeof(Stage.CoopStatus), 123)]
    [InlineData(typeof(Water), 144)]
    [InlineData(typeof(Extensible), -1)]
    public void AKeyIsThePlaceInTheAlphabet(Type type, int key) => Assert.Equal(key, Codec.GetKeyImpl(type));

    /// <summary>
    /// Decoding no bytes must give an instance of exactly the requested class, so a message that
    /// the dispatch misses or confuses with another fails here. Reflection finds the classes, and
    /// new messages are covered without a change.
    /// </summary>
    [Fact]
    public void EveryMessageDecodesFromNothing() => Assert.All(
        typeof(GodMessage).Assembly.GetTypes().Where(type => type.BaseType == typeof(Extensible)),
        type => Assert.IsType(type, Decode(type, "")));

    /// <summary>
    /// The two numbers lie just outside the keys 0 to 144.
    /// </summary>
    [Theory]
    [InlineData(-1)]
    [InlineData(145)]
    public void AnUnknownKeyDoesNothing(int key)
    {
        using var writer = new ProtoWriter();

        Codec.Serialize(key, new Identifier(), writer);

        Assert.True(writer.Written.IsEmpty);
        Assert.Null(Codec.Deserialize(key, null, new ProtoReader(Bytes("08 05"))));
    }

    /// <summary>
    /// One message and one enum stand for the two kinds of key; Time fits neither, whether it is
    /// the value to write or the object to decode into.
    /// </summary>
    [Theory]
    [InlineData(typeof(Identifier))]
    [InlineData(typeof(Biome))]
    public void AValueMustBeOfItsKeysType(Type type)
    {
        using var writer = new ProtoWriter();

        Assert.Throws<InvalidCastException>(() => Codec.Serialize(Codec.GetKeyImpl(type), new Time(), writer));
        Assert.Throws<InvalidCastException>(() => Codec.Deserialize(Bytes("08 01"), new Time(), type));
    }
}
