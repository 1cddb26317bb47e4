/*
 * Drives a Workbench in a Rig world with no window: keys, typed words and the pointer go in
 * through Input, and the tests read back the shown name, the scene's components and the broker's
 * subscriptions. The constructor opens the bench and waits until its first picture stands, so a
 * test starts from a settled state. After that each action needs frames to take effect, which the
 * helpers Search, Show and WaitForPicture step through before anything is asserted.
 */
using System.Reflection;
using System.Reflection.Metadata;
using ORV.Workshop;

namespace ORV.Tests.Workshops;

/// <summary>The list and its keys, without a window.</summary>
public sealed class WorkshopPanelTests : IDisposable
{
    private readonly Rig _rig = new();
    private readonly Workbench _bench;

    public WorkshopPanelTests()
    {
        _bench = new Workbench(_rig.World, new SampleServer(_rig.BeginAnew, Stages: [19], DataFolder: null, ReadData: _ => { }));
        _bench.Open();
        WaitForPicture();
    }

    private Input Input => _rig.World.Input;

    public void Dispose()
    {
        // The bench goes first because it was built on the rig's world.
        _bench.Dispose();
        _rig.Dispose();
    }

    [Fact]
    public void TypingSearchesAndTheKeysLeafThroughWhatWasFound()
    {
        // Neither case nor word order matters: "STORY stageinfo" finds "StageInfoPopup.Story". Two
        // names match, so the second Down below wraps around to the first.
        Search("STORY stageinfo");
        Assert.Equal("StageInfoPopup.Story", _bench.Shown);

        Input.PressKey(Key.Down);
        _rig.Step(2);
        Assert.Equal("StageInfoPopup.AfterTheStory", _bench.Shown);

        Input.PressKey(Key.Down);
        _rig.Step(2);
        Assert.Equal("StageInfoPopup.Story", _bench.Shown);
        WaitForPicture();

        // It comes back when it was hidden, and forgets the last words.
        Input.PressKey(Key.Tab);
        _rig.Step();
        Search("pause.instage");
        Assert.Equal("Pause.InStage", _bench.Shown);
        WaitForPicture();
    }

    [Theory]
    [InlineData("Pause.InStage")]
    [InlineData("StageInfoPopup.Story")]
    [InlineData("ActionButtons.Chest")]
    public void NothingStaysOfWhatWasShownBefore(string name)
    {
        // The other sample in between forces a real change. An object or subscription left behind
        // by either sample would make the second count differ from the first.
        var first = CountAfter(name);
        CountAfter("Confirmation.Purchase");
        Assert.Equal(first, CountAfter(name));
    }

    /// <summary>The runtime finds those who want to hear of it by their mark, as this does.</summary>
    [Fact]
    public void CodeThatChangesOpensTheSampleAnew()
    {
        Show("Pause.InStage");
        var popup = _rig.World.Scenes.FindComponents<PausePopupView>().Single();

        var listener = typeof(World).Assembly.GetCustomAttribute<MetadataUpdateHandlerAttribute>()!.HandlerType;
        // Both handler methods are static and not public, so they are called by reflection, with a
        // single null argument in place of the list of changed types.
        foreach (string step in (string[])["ClearCache", "UpdateApplication"])
            listener.GetMethod(step, BindingFlags.Static | BindingFlags.NonPublic)!.Invoke(null, [null]);
        WaitForPicture();

        // The old popup must be gone and exactly one new one present; a sample opened on top of
        // the old one would fail here.
        Assert.False(popup.Exists());
        Assert.Single(_rig.World.Scenes.FindComponents<PausePopupView>());
    }

    [Fact]
    public void TheHeldKeyNamesWhatLiesUnderThePointerWithItsFileAndValues()
    {
        Show("scenes/KitGallery");
        // The path filter picks a button of the sample and passes over those that lie elsewhere in
        // the scenes.
        var button = _rig.World.Scenes.FindComponents<Button>().First(button => button.Transform.Path.StartsWith("KitGallery"));
        Input.Hover(button.RectTransform.ScreenRect.Center);
        // The key stays held until it is set to None below, and the card must then be hidden
        // again.
        Input.HeldKey = Key.F2;
        _rig.Step(2);

        string facts = _rig.World.Scenes.FindComponents<ObjectInspector>()[0].Facts.Value;
        Assert.Contains(button.Transform.Path, facts);
        Assert.Matches(@"scenes/KitGallery\.xml:\d+", facts);

        Input.HeldKey = Key.None;
        _rig.Step();
        Assert.False(_rig.World.Scenes.FindComponents<ObjectInspector>()[0].Card.GameObject.ActiveSelf);
    }

    private void Search(string words)
    {
        // Opening the search, typing and confirming get a frame each, so that one input is handled
        // before the next arrives.
        Input.PressKey(Key.F1);
        _rig.Step();
        Input.Type(words);
        _rig.Step();
        Input.PressKey(Key.Enter);
        _rig.Step(2);
    }

    private (int Objects, int Subscriptions) CountAfter(string name)
    {
        Show(name);
        return (_rig.World.Scenes.ActiveObjects().Count(), _rig.Get<ORVMessageBroker>().GetSubscriptionCount());
    }

    private void Show(string name)
    {
        _bench.Show(name);
        WaitForPicture();
    }

    private void WaitForPicture()
    {
        // Readiness is asked for only after two frames, which gives a request just made time to
        // begin. The 60 frames at the end let what was loaded come to rest.
        _rig.Step(2);
        _rig.StepUntil(() => _bench.IsReady, maxFrames: 10000);
        _rig.Step(60);
    }
}
