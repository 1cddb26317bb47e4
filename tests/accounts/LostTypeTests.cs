/*
 * Writes names and numbers into a saved account that the design data does not know, and checks
 * that the account still opens and works. The constructor plays until the file mentions traders,
 * errands and a running job, then keeps its text in `_sound`. Each test changes a copy of that
 * text and hands it to `OpenAndUse`, which puts it in place, starts the game and sends requests
 * that use the account.
 */
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using ORV.Proto;

namespace ORV.Tests.Accounts;

/// <summary>An account opens although it names what the design data does not have.</summary>
public sealed class LostTypeTests : IDisposable
{
    private readonly Rig _rig = new();
    private readonly string _file;
    private readonly string _sound;

    public LostTypeTests()
    {
        _rig.LogIn();
        _rig.Send(RequestMapping.traderList(new EntityIdentifier { type = "shell_trader" }));
        _rig.Send(RequestMapping.errandtraderList(new EntityIdentifier()));
        Assert.True(_rig.Send(RequestMapping.jobStart(new JobIdentifier { type = "job_bananas", workers = { 9002 } })));
        _rig.Quit();
        // Read only after quitting, when the account with its running job is on disk.
        _file = Path.Combine(_rig.ServerSettings.DataFolder, "accounts", "1.json");
        _sound = File.ReadAllText(_file);
    }

    public void Dispose() => _rig.Dispose();

    [Theory]
    [InlineData("item_", true)]
    [InlineData("quality_", true)]
    [InlineData("building_", true)]
    [InlineData("pet_", true)]
    [InlineData("buff_", true)]
    [InlineData("skill_", true)]
    [InlineData("recipe_", true)]
    [InlineData("job_", true)]
    [InlineData("shells|coop_coins|shards_", true)]
    [InlineData("ACHIEVEMENT_|DAILY_", true)]
    [InlineData("questline_", true)]
    [InlineData("role_(?!definition)", false)]
    public void EveryDefinitionOfAKindMayGo(string prefix, bool isOwned)
    {
        // The prefix is a pattern, in which `|` separates several beginnings, and it matches only
        // right after a quotation mark. For `item_`, a text `"item_x"` becomes `"gone_item_x"`,
        // whether it is a key or a value. The lookahead in the last case spares `role_definition`.
        string changed = Regex.Replace(_sound, $"\"({prefix})", "\"gone_$1");
        // If nothing had matched, the rest would pass without testing anything.
        Assert.NotEqual(_sound, changed);

        OpenAndUse(changed);

        string saved = File.ReadAllText(_file);
        // No lost name may remain in the state in use. What the player owned is still kept
        // elsewhere in the file, whereas a role is dropped altogether, which `isOwned` tells
        // apart.
        Assert.DoesNotContain("gone_", JsonNode.Parse(saved)!["state"]!.ToJsonString());
        Assert.Equal(isOwned, saved.Contains("gone_"));
    }

    [Fact]
    public void SoMayFriendsStagesAndLevelsAndANullIsNoEntry()
    {
        var account = JsonNode.Parse(_sound)!;
        var state = account["state"]!;
        // The numbers from here on lie beyond the known levels, stages and players. Null is tried
        // both as one entry of a list and in place of a whole list.
        state["level"] = 9999;
        state["equipment"]![0]!["level"] = 9999;
        state["friends"]!["9999"] = 0;
        state["friend_requests"]!["9998"] = 9999;
        state["journey"]!["position"] = 9999;
        state["journey"]!["visitedStages"]![0]!["definition"] = 9999;
        state["backpack"]!["items"]!.AsArray().Add(null);
        state["buffs"] = null;

        OpenAndUse(account.ToJsonString());

        Assert.NotEmpty(_rig.Models.Get<InventoryModel>().Items);
    }

    private void OpenAndUse(string account)
    {
        // With a sound spare beside it, the changed file could be passed over and the test would
        // prove nothing.
        File.Delete(_file + GuardedFile.SpareExtension);
        File.WriteAllText(_file, account);
        _rig.RestartServer();

        _rig.Start();

        // Still the first account, so no new guest was registered in its place.
        Assert.Equal(1, _rig.Models.Get<PlayerCredentialsModel>().PlayerId);
        Assert.True(_rig.Send(RequestMapping.traderList(new EntityIdentifier { type = "shell_trader" })));
        Assert.True(_rig.Send(RequestMapping.errandtraderList(new EntityIdentifier())));
        Assert.True(_rig.Send(RequestMapping.inboxList(new Identifier())));
    }
}
