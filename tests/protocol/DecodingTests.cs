/*
 * Pins how the decoder treats legal input of foreign shape: absent, repeated, packed and unknown
 * fields, and numbers that an enum may or may not hold. The tests feed hexadecimal text through
 * the codec that Wire shares and look at the resulting object. Those on unknown fields encode the
 * object again, because only the bytes can show that nothing was lost or moved into another
 * message.
 */
using static ORV.Proto.Tests.Wire;

namespace ORV.Proto.Tests;

/// <summary>Valid bytes in forms that we never write ourselves.</summary>
public class DecodingTests
{
    [Fact]
    public void MissingFieldsKeepTheirDefaultsEvenWhenRequired()
    {
        // 42 announces field 8 with a length and 00 is that length, so the list gains one item
        // whose body is empty.
        var item = Decode<BalancingProfile>("42 00").items.Single();

        Assert.Null(item.type);
        Assert.Null(item.modifier);
        Assert.Equal(("", 1, true), (item.buff, item.max_stack_size, item.trashable));
        // An empty string that was sent arrives as "", whereas the absent type above stays null.
        Assert.Equal("", Decode<ItemDefinition>("0A 00").type);
        Assert.Equal(1, Decode<RecipeDefinition>("").parts);
        Assert.Equal(1, Decode<PoiDefinition>("").load);
        Assert.Equal((Target)0, Decode<CombatEffect>("").target);
    }

    [Fact]
    public void TheLastScalarWins() => Assert.Equal(7, Decode<Identifier>("08 05 08 07").id);

    [Fact]
    public void ARepeatedSubMessageMergesIntoTheFirst()
    {
        // The second copy brings size 9 and item 2 but no slots_bought, so size is replaced, the 2
        // of the first copy stays and the list grows to 1, 2.
        var inventory = Decode<GodMessage>("52 08 08 05 18 02 12 02 20 01  52 06 08 09 12 02 20 02").message_inventory!;

        Assert.Equal((9, 2), (inventory.size, inventory.slots_bought));
        Assert.Equal([1, 2], inventory.items.Select(item => item.id));
    }

    [Fact]
    public void DecodingIntoAMessageAppendsToItsLists()
    {
        var list = new IdentifierList { ids = { 1 } };
        // Reading starts at the stream's position: the FF before it would be a broken header.
        using var stream = new MemoryStream(Bytes("FF 08 02")) { Position = 1 };

        Assert.Same(list, Codec.Deserialize(stream, list, typeof(IdentifierList)));
        Assert.Equal([1, 2], list.ids);
    }

    /// <summary>
    /// AC 02 is 300 (0x2C + 2 × 128). Header 60 carries one number and 62 a packed block of the
    /// same field 12; the forms may mix, a block may be empty, and another field may stand between
    /// them.
    /// </summary>
    [Theory]
    [InlineData("60 01 60 AC 02 60 03")]
    [InlineData("62 04 01 AC 02 03")]
    [InlineData("60 01 62 02 AC 02 62 00 60 03")]
    [InlineData("60 01 58 07 62 03 AC 02 03")]
    public void NumbersMayArrivePlainOrPacked(string hex) => Assert.Equal([1, 300, 3], Decode<GodMessage>(hex).island_version);

    [Fact]
    public void SoMayFloats() => Assert.Equal(
        [1f, 1.5f, 0.5f],
        Decode<BalancingProfile>("C2 02 08 00 00 80 3F 00 00 C0 3F  C5 02 00 00 00 3F").journey_point_multiplier);

    [Fact]
    public void ARunOfElementsStopsAtTheEndOfItsMessage()
    {
        // The group's second enemy has the same header as the items of the first one's loot.
        var group = Decode<EnemyGroup>("0A 04 12 02 0A 00  0A 02 18 07");

        Assert.Equal([0, 7], group.enemies.Select(enemy => enemy.id));
        Assert.Single(group.enemies[0].loot!.items);
    }

    /// <summary>
    /// The first known field, id, moves to the front, while the rest keeps its order of arrival.
    /// The bytes are compared as they came, so decoding 83 80 00 to 3 and writing 03 would fail.
    /// </summary>
    [Theory]
    [InlineData("48 03")]
    [InlineData("48 83 80 00")] // needlessly long, and must stay so
    [InlineData("49 01 02 03 04 05 06 07 08")]
    [InlineData("4A 02 FF FF")]
    [InlineData("4D 01 02 03 04")]
    [InlineData("4B 08 01 53 54 4C")] // a group with a known number and another group inside
    [InlineData("F8 FF FF FF 0F 01")] // the highest field number
    public void UnknownFieldsGoBackUnchangedAfterTheKnownOnes(string unknown) =>
        Assert.Equal($"08 05 58 01 {unknown} 18 02", Encode(Decode<Identifier>($"58 01 {unknown} 08 05 18 02")));

    [Fact]
    public void AnUnknownFieldStaysWithItsOwnMessage()
    {
        var change = Decode<ItemChange>("0A 04 40 01 20 05");

        Assert.Null(change.GetExtensionObject(createIfMissing: false));
        Assert.Equal("0A 04 20 05 40 01", Encode(change));
    }

    [Theory]
    [InlineData(typeof(Biome), 0, 4)]
    [InlineData(typeof(Target), 1, 8)]
    [InlineData(typeof(DailyLoginDefinition.Month), 1, 12)]
    [InlineData(typeof(QuestType), 0, 36, 14, 30)]
    public void AnEnumAcceptsItsConstantsAndNothingElse(Type type, int first, int last, params int[] gaps)
    {
        foreach (int number in Enumerable.Range(-1, 40))
        {
            // An enum on its own travels as field 1, just like an Identifier's id, so that message
            // can carry numbers which the enum itself could not write. The range runs from -1 to
            // 38, past both ends of the enums listed.
            string hex = Encode(new Identifier { id = number });
            if (number >= first && number <= last && !gaps.Contains(number))
            {
                Assert.Equal(Enum.ToObject(type, number), Decode(type, hex));
            }
            else
            {
                Assert.Throws<ProtoException>(() => Decode(type, hex));
            }
        }
    }
}
