using static ORV.Tests.FirstHour.Newcomer;

namespace ORV.Tests.FirstHour;

public sealed class CampVisitTests
{
    internal static readonly string[] Steps =
    [
        "Tutorial Camp: Entering Camp", "Tutorial Camp - Didarura Introduction finished", "Tutorial Camp - Branches collected",
        "Tutorial Camp - Liana collected", "Tutorial Camp - Workbench Building hud open",
        "Tutorial Camp - Workbench crafting view open", "Tutorial Camp - Workbench item detail popup open",
        "Tutorial Camp - Workbench item detail popup open", "Tutorial Camp - Fishing rod crafted",
        "Tutorial Camp - Closed workbench crafting view", "Tutorial Camp - Player caught a fish", "Tutorial Camp - Stone collected",
        "Tutorial Camp - Fireplace built", "Tutorial Camp - Stocking Fish crafted", "Tutorial Camp - Reached Exit",
    ];

    [Fact]
    public void TheParrotLeadsFromTheBranchesToTheExitAndLeavesThePlayerFed()
    {
        using var rig = Create().SkipsTo(Camp).Start();

        rig.PlaysTowards(Camp, until: () => rig.HasFinished(Camp));

        Assert.Equal(Steps, StepsInCamp(rig));
        Assert.Equal(1000, rig.Progress());
        Assert.True(rig.Models.Get<CharacterModel>().Hunger.HasFoodBuff);
        rig.AssertAgreesWithServer();
    }

    [Fact]
    public void WhoeverQuitsWithTheFireBuiltGoesOnToCooking()
    {
        const string Built = "Tutorial Camp - Fireplace built";
        using var rig = Create().SkipsTo(Camp).Start();
        rig.PlaysTowards(Camp, until: () => rig.TrackedSteps().Contains(Built));
        rig.Settle().Quit().Line.Forget();

        rig.Start().PlaysTowards(Camp, until: () => rig.HasFinished(Camp));

        Assert.Equal(Steps.Where(step => step != Built), StepsInCamp(rig));
    }

    [Fact]
    public void WithoutAFishThePlayerIsLedOutOfTheRecipeAndOn()
    {
        using var rig = Create().SkipsTo(Camp).Start();
        rig.PlaysTowards(Camp, until: () => rig.TrackedSteps().Contains("Tutorial Camp - Stone collected"));
        rig.Models.Get<InventoryModel>().Items.RemoveAll(item => item.ItemDefinition.Type == "item_MATERIAL_RawFish");

        rig.PlaysTowards(Camp, until: () => rig.HasFinished(Camp));

        Assert.Equal(Steps.Where(step => !step.Contains("Stocking Fish")), StepsInCamp(rig));
    }

    [Fact]
    public void TheYardIsShutUntilTheFishAreCaughtAndTheParrotSaysWhy()
    {
        using var rig = Create().SkipsTo(Camp).Start();
        rig.PlaysTowards(Camp, until: () => rig.TrackedSteps().Contains("Tutorial Camp - Didarura Introduction finished"));

        rig.Player.WalksTo("Trigger1");

        rig.Sees(Element.Widget("CharacterDialog").Saying("Sightseeing"));
        Assert.True(rig.Get<PathfindingService>().IsCollision(GameObject.Find("BlockingWall")!.Transform.Position.XZ));
        rig.SeesNo(InAStage.MapButton);
    }

    private static IEnumerable<string> StepsInCamp(Rig rig) => rig.TrackedSteps().Where(step => step.StartsWith("Tutorial Camp"));
}
