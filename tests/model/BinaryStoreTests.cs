/*
 * Checks that a data set written by BinaryStore reads back equal, that damaged files are refused
 * and that an unlisted type cannot be written. The tests go through the Write and Read helpers,
 * which keep the file in memory.
 */
using System.Text.Json;
using System.Text.Json.Serialization;
using ORV.Persistence;

namespace ORV.Tests.Model;

public class BinaryStoreTests
{
    [Fact]
    public void TheDataSetComesBackWholeWithSharedObjectsStillShared()
    {
        var saved = SmallDataSet.Model();

        var loaded = Read(Write(saved));

        // This form numbers the objects and refers back to them, so equal texts mean equal values and equal sharing.
        var withIdentities = new JsonSerializerOptions { ReferenceHandler = ReferenceHandler.Preserve, WriteIndented = true };
        Assert.Equal(JsonSerializer.Serialize(saved, withIdentities), JsonSerializer.Serialize(loaded, withIdentities));
        Assert.Same(loaded.Items["wood"], loaded.Recipes["axe_recipe"].Ingredients[0].ItemDefinition);
    }

    [Fact]
    public void EveryCutAndEveryChangedByteIsRefused()
    {
        byte[] file = Write(SmallDataSet.Model());

        for (int i = 0; i < file.Length; i++)
        {
            // A fresh copy for each round, so exactly one bit differs from the sound file. The cut
            // below keeps the first i bytes, which starts with an empty file.
            byte[] damaged = [.. file];
            damaged[i] ^= 0x10;
            // Assert.Throws wants this exact type, so an EndOfStreamException from a short read
            // would fail the test.
            Assert.Throws<InvalidDataException>(() => Read(damaged));
            Assert.Throws<InvalidDataException>(() => Read(file[..i]));
        }
    }

    [Fact]
    public void OnlyListedTypesAreStored() => Assert.Throws<ArgumentException>(() => Write(new InventoryModel()));

    private static byte[] Write(object model)
    {
        using var stream = new MemoryStream();
        BinaryStore.Write(stream, model);
        return stream.ToArray();
    }

    private static BalancingModel Read(byte[] file) => BinaryStore.Read<BalancingModel>(new MemoryStream(file));
}
