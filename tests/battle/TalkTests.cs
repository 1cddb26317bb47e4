using ORV.Flow;
using ORV.StoryStage;

namespace ORV.Tests.Battle;

/// <summary>A battle falls into a talk.</summary>
public sealed class TalkTests : BattleTest
{
    /// <param name="isOvertaken">A tooltip closes on the card of the victory, and a talk goes on as soon as any does.</param>
    /// <param name="linesAfterwards">The first one was not up for long enough to be read.</param>
    [Theory]
    [InlineData(false, "Four stones.", "I'm bringing them BACK.", "Sign here, please.")]
    [InlineData(true, "I'm bringing them BACK.", "Sign here, please.")]
    public void NoLineOfItIsLost(bool isOvertaken, params string[] linesAfterwards)
    {
        Rig.KeepsThePeace().Start().EntersStage(Stage);
        var script = new GameObject("Talk");
        script.Transform.SetParent(Rig.World.Scenes.FindComponents<AbstractStageLoader>()[0].Transform);
        script.AddComponent<TalkHost>().ExposedVariables.Speaker = Rig.Castaway();
        Rig.Sees(Element.Widget("Tooltip").Saying("Four stones."));

        Assert.True(Rig.IsAmbushedBy("enemy_crab").Fights());
        if (isOvertaken)
            Rig.Broker.Pub(new Signals.TooltipClosed());
        Rig.LeavesVictory();

        foreach (string line in linesAfterwards)
            Rig.Sees(Element.Widget("Tooltip").Saying(line));
    }

    private sealed class Talk : FlowScript
    {
        public GameObject? Speaker;

        protected override void Wire() => WhenStarted(async () =>
        {
            await Says("SpeechPlayerCharacter.MiniStoryStage_001");
            await Says("SpeechPlayerCharacter.MiniStoryStage_002");
            await Says("SpeechPlayerCharacter.MiniStoryStage_003");
        });

        private FlowOutput Says(string text) => Bubble(text, Speaker, inputDelay: 2, autoClose: 3.5f);
    }

    private sealed class TalkHost : FlowHost<Talk>;
}
