/*
 * Compares the encoder's output with bytes written out by hand. Four tables hold the cases: fields
 * written even at their default, fields left out at their default, the form of single values, and
 * values that must be refused. The first three feed one theory and the last feeds the failure
 * test. A separate theory covers lengths that need more than one byte. Whoever changes a rule of
 * the encoder must change the literal bytes too.
 */
using static ORV.Proto.Tests.Wire;

namespace ORV.Proto.Tests;

/// <summary>What is written and what is left out, against literal bytes: a round trip would hide a rule broken twice.</summary>
public class EncodingTests
{
    /// <summary>
    /// A required number is written even when it is zero, and -0 keeps its sign bit (the final 80).
    /// A required string or sub-message that is null is left out without an error, while an empty
    /// string is written with length 0.
    /// </summary>
    public static TheoryData<object, string> RequiredFields => new()
    {
        { new Tavrin(), "08 00 10 00 18 00 68 00 70 00 78 00 80 01 00 88 01 00 A8 01 00" },
        { new StageDefinition(), "08 00 10 00 18 00 20 00 28 00 38 00 50 00 58 00 60 00" },
        { new EnemyDefinition(), "48 00 78 00 80 01 00 90 01 00" },
        { new RegionDefinition(), "10 00 18 00 25 00 00 00 00 28 00 38 00 40 00" },
        { new Pet(), "10 00 20 00 28 00 30 00 38 00" },
        { new Perk { chance = -0f }, "15 00 00 00 80" },
        { new EntityIdentifier { type = null }, "" },
        { new EntityIdentifier { type = "" }, "0A 00" },
        { new StageStart { id = 3 }, "08 03" },
        { new StageStart { id = 3, now = new Time(), health = 80 }, "08 03 12 02 08 00 18 50" },
    };

    /// <summary>
    /// A field is left out when its value equals its default, which need not be zero:
    /// max_stack_size starts at 1 and trashable at true, so 0 and false are written as 58 00 and 68
    /// 00. The comparison is by number, not by bits: -0 equals 0 and vanishes, whereas NaN equals
    /// nothing and is written. An empty sub-message still counts as present.
    /// </summary>
    public static TheoryData<object, string> OptionalFields => new()
    {
        { new GodMessage(), "" },
        { new GodMessage { error = null!, server_time = 1 }, "58 01" },
        { new GodMessage { message_jobs = new Jobs() }, "A2 01 00" },
        { new Modifier { perception = -0f }, "" },
        { new Modifier { perception = float.NaN }, "1D 00 00 C0 FF" },
        { new Stage { coop_status = Stage.CoopStatus.UNCONSCIOUS }, "20 00 28 00" },
        { new Stage { coop_status = Stage.CoopStatus.DEAD }, "20 00 28 00 48 02" },
        { new RoleDefinition { enabled = true }, "18 01" },
        { new ItemDefinition(), "10 00 A0 01 00 B8 01 00 C0 01 00" },
        { new ItemDefinition { max_stack_size = 0, trashable = false }, "10 00 58 00 68 00 A0 01 00 B8 01 00 C0 01 00" },
        { new RecipeDefinition { parts = 0 }, "10 00 18 00 38 00" },
        { new HazardDefinition(), "30 00 38 00 48 00 50 00" },
        { new PoiDefinition { load = 0 }, "28 00 38 00 70 00" },
    };

    /// <summary>
    /// Negative numbers are widened to 64 bits, so even the int -1 takes ten bytes. List elements
    /// each get their own header instead of a packed block. String lengths count UTF-8 bytes: two
    /// for ß and four for the palm make 06. An enum on its own is written as field 1, even when it
    /// is 0.
    /// </summary>
    public static TheoryData<object, string> Values => new()
    {
        { new Identifier { id = -1 }, "08 FF FF FF FF FF FF FF FF FF 01" },
        { new Time { timestamp = long.MinValue }, "08 80 80 80 80 80 80 80 80 80 01" },
        { new Modifier { attack = 5, walking_speed = 1.5f }, "15 00 00 C0 3F 20 05" },
        { new IdentifierList { ids = { 3, 300 } }, "08 03 08 AC 02" },
        { new Cheat { alias = { "", "ß🌴" } }, "1A 00 1A 06 C3 9F F0 9F 8C B4" },
        { new QuestIdentifier { id = QuestType.DAILY_JOB_STARTED }, "08 24" },
        { new CombatEffect { type = CombatEffect.Type.BUFF, target = Target.SELF, trigger = 1 }, "08 03 10 02 1D 00 00 80 3F" },
        { KnowledgeType.ANIMAL, "08 00" },
        { DailyLoginDefinition.Month.DECEMBER, "08 0C" },
    };

    /// <summary>
    /// Some of these fail only after sound data, such as the null behind a good Item. A subclass is
    /// refused both as a field's value and as the outermost object.
    /// </summary>
    public static TheoryData<object, string> Unwritable => new()
    {
        { new CombatEffect(), "0 is no constant of CombatEffect.Type" },
        { new Quests { quests = { new Quest { definition = (QuestType)14 } } }, "14 is no constant of QuestType" },
        { new Stage { coop_status = (Stage.CoopStatus)3 }, "3 is no constant of Stage.CoopStatus" },
        { (Biome)5, "5 is no constant of Biome" },
        { new Loot { items = { new Item(), null! } }, "list of Item holds null" },
        { new Cheat { alias = { null! } }, "list of String holds null" },
        { new PairIdentifier { one = new SpecialIdentifier() }, "exactly Identifier" },
        { new SpecialIdentifier(), "no type of the protocol" },
        { "text", "no type of the protocol" },
    };

    [Theory]
    [MemberData(nameof(RequiredFields))]
    [MemberData(nameof(OptionalFields))]
    [MemberData(nameof(Values))]
    public void WritesExactlyTheseBytes(object value, string expected) => Assert.Equal(expected, Encode(value));

    /// <summary>
    /// The session's length includes the link's own header: 125 letters plus 1A 7D make 127, which
    /// fits one byte (7F), but 126 letters make 128, which needs two (80 01). The cases sit on both
    /// sides of such steps, for the inner length as well as the outer.
    /// </summary>
    [Theory]
    [InlineData(125, "B2 01 7F 1A 7D")]
    [InlineData(126, "B2 01 80 01 1A 7E")]
    [InlineData(128, "B2 01 83 01 1A 80 01")]
    [InlineData(16_383, "B2 01 82 80 01 1A FF 7F")]
    [InlineData(16_384, "B2 01 84 80 01 1A 80 80 01")]
    [InlineData(2_097_152, "B2 01 85 80 80 01 1A 80 80 80 01")]
    public void NestedLengthsGrowWithoutDisturbingTheBody(int length, string prefix)
    {
        // The letters run in a cycle, so a body that was shifted or partly overwritten shows.
        byte[] link = [.. Enumerable.Range(0, length).Select(index => (byte)('a' + index % 26))];
        var session = new SupportSession { link = System.Text.Encoding.ASCII.GetString(link) };

        // The profile follows the session, so a length that grows over the next field's bytes
        // would be noticed as well.
        byte[] bytes = Codec.Serialize(new GodMessage { message_support_session = session, feature_flag_profile = "z" });

        Assert.Equal([.. Bytes(prefix), .. link, .. Bytes("EA 01 01 7A")], bytes);
    }

    [Theory]
    [MemberData(nameof(Unwritable))]
    public void AFailureSaysWhyAndLeavesTheStreamEmpty(object value, string reason)
    {
        using var stream = new MemoryStream();

        var error = Assert.Throws<ProtoException>(() => Codec.Serialize(stream, value));

        Assert.Contains(reason, error.Message);
        Assert.Equal(0, stream.Length);
    }

    private sealed class SpecialIdentifier : Identifier;
}
