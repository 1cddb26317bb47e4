using ORV.Extensions;
using ORV.Fx;
using ORV.Game.NPC;
using ORV.Game.Pathfinding;
using static ORV.Flow.Flow_ListenToGameStateChange;
using static ORV.Flow.NameKind;

namespace ORV.Flow;

/// <summary>A graph with the verbs that most scripts need. Rarer nodes are called by their own names.</summary>
/// <remarks>
/// Each waiting verb runs a new node. Give it a field as <c>node</c> where the place can be reached again while it waits:
/// the new wait then replaces the old. A verb that is given no object skips it.
/// </remarks>
public abstract class FlowScript : FlowGraph
{
    protected Fog Fog => World.Rendering.Fog;

    /// <summary>The camera that follows the player, also while a cut-scene's is on.</summary>
    protected GameObject? StageCamera => Game.GetReference(FlowService.CameraKey);

    private FlowCameras Cameras => field ??= new FlowCameras(this);

    // Waiting

    /// <summary>A published object. When the whole seconds of a time-out have passed, the strand is at a dead end.</summary>
    protected FlowOutput<GameObject> Need(
        [Names(NameKind.Key)] string key, int timeOut = 0, Flow_WaitForReferenceFromService? node = null) =>
        (node ?? new()).In(this, key, timeOut).ReferenceFoundEvent;

    /// <summary>A published object, or none when the time-out has passed.</summary>
    protected FlowOutput<GameObject?> Find(
        [Names(NameKind.Key)] string key, int timeOut, Flow_WaitForReferenceFromService? node = null) =>
        (node ?? new()).In(this, key, timeOut).Outcome;

    /// <summary>The next message of that name; gives the object that came with it.</summary>
    protected FlowOutput<GameObject?> Message(
        [Names(NameKind.Message)] string name, int timeOut = 0, Flow_MessageBrokerListener? node = null) =>
        (node ?? new()).In(this, name, timeOut).ReferenceFoundEvent;

    /// <summary>Await its <c>Opened</c>, its <c>Closed</c>, or one after the other.</summary>
    protected Flow_ListenToUIOpenClose Watch(ScreenType screen, Flow_ListenToUIOpenClose? node = null) =>
        (node ?? new()).In(this, screen);

    /// <summary>The next time that such a state becomes visible, not the present one.</summary>
    protected FlowOutput StateVisible(GameStateChangeType type, Flow_ListenToGameStateChange? node = null) =>
        (node ?? new()).In(this, type).StateReady;

    /// <summary>Engine seconds: they pass under a dialog, and not while the host is off.</summary>
    protected FlowOutput Delay(float seconds, FlowTimer? node = null) => (node ?? new()).Delay(this, seconds);

    protected FlowOutput NextFrame(FlowTimer? node = null) => (node ?? new()).Polls(this, 2);

    protected FlowOutput PlayerNear(Vector3 position, float radius, Flow_WaitForPlayerInRange? node = null) =>
        (node ?? new()).In(this, Flow_GetContainerScene.In(), position, radius).PlayerEnter;

    /// <summary>Until the player enters the sphere collider of that object.</summary>
    protected FlowOutput PlayerNear(GameObject target, Flow_WaitForPlayerInRange? node = null) =>
        (node ?? new()).In(this, Flow_GetContainerScene.In(), default, 0, targetCollider: target).PlayerEnter;

    // Speaking

    /// <summary>A dialog, until the player has closed it. Positions are shares of the screen, from the bottom left.</summary>
    protected FlowOutput Say(
        [Names(TextKey)] string message, Texture portrait, float inputDelay = 0, bool closeOnMouseDown = false,
        Vector2? characterAt = null, Vector2? bubbleAt = null, bool mirror = false, Flow_ShowCharacterDialog? node = null) =>
        Say([message], portrait, inputDelay, closeOnMouseDown, characterAt, bubbleAt, mirror, node);

    /// <summary>A dialog of several messages, one for each click.</summary>
    protected FlowOutput Say(
        [Names(TextKey)] string[] messages, Texture portrait, float inputDelay = 0, bool closeOnMouseDown = false,
        Vector2? characterAt = null, Vector2? bubbleAt = null, bool mirror = false, Flow_ShowCharacterDialog? node = null) =>
        (node ?? new()).In(this, new CharacterDialogView.CharacterDialogData(
            Headline: null, messages, portrait, mirror, characterAt.HasValue, characterAt ?? default,
            bubbleAt.HasValue, bubbleAt ?? default, inputDelay, CloseOnMouseDown: closeOnMouseDown)).OnScreenClosed;

    /// <summary>A speech bubble over an object, until any bubble closes.</summary>
    protected FlowOutput Bubble(
        [Names(TextKey)] string text, GameObject? over, float inputDelay = Flow_ShowTooltip.DefaultInputDelay,
        float autoClose = 0, Flow_ShowTooltip? node = null) =>
        (node ?? new()).In(this, title: "", text, default, over.OrNull()?.Transform, inputDelay, autoClose).TooltipClosed;

    /// <summary>Takes the bubble away that is showing: what it answers is over.</summary>
    protected void EndBubble() => Game.UiService.Hide(ScreenType.Tooltip);

    // Guiding

    /// <summary>The hand, or a ring, on a widget. With <paramref name="restrict"/> nothing else can be clicked.</summary>
    protected void PointAt(
        GameObject? widget, bool restrict = false, bool ring = false, bool hideMask = false, float rotation = 0,
        Vector3 offset = default) =>
        Flow_ShowClickHint.In(
            this, offset, widget.OrNull()?.Transform, positionInWorld: false, rotation, restrict, hideMask, ring);

    protected void PointAtWorld(Vector3 position, bool ring = false, float rotation = 0) =>
        Flow_ShowClickHint.In(this, position, followTarget: null, positionInWorld: true, rotation, useRingPointer: ring);

    protected void PointAtWorld(GameObject? target, bool ring = false, float rotation = 0, Vector3 offset = default) =>
        Flow_ShowClickHint.In(this, offset, target.OrNull()?.Transform, positionInWorld: true, rotation, useRingPointer: ring);

    /// <summary>Pans the island map to a stage, locks it there, and lets the player click only that stage.</summary>
    protected FlowOutput PointAtStage(int stageId, float cameraSpeed = 4, Flow_ShowIslandmapClickHint? node = null) =>
        (node ?? new()).In(this, stageId, cameraSpeed).AtTargetStage;

    protected void HidePointer() => Flow_HideClickHint.In(this);

    protected void AllowClicksOn(GameObject? widget, bool only = false) => Flow_RestrictScreenInteraction.In(this, only, widget);

    protected void AllowAllClicks() => Flow_RestrictScreenInteraction.In(this, clearCurrentRestrictions: true, uiReference: null);

    protected void ControlsOff() => Flow_EnableOrDisablePlayerMovement.Disable(this);

    protected void ControlsOn() => Flow_EnableOrDisablePlayerMovement.Enable(this);

    protected static void StopPlayer() => Flow_StopPlayerMovement.In();

    protected static void Track(string step) => Flow_StepTracking.In(step);

    /// <summary>For <c>Wire</c>: the volume reports the player's first entry, and goes.</summary>
    protected void TrackOnce(GameObject? volume, string step) => WhenPlayerEnters(volume, async () =>
    {
        Destroy(volume);
        Track(step);
    });

    // Shutting, for as long as the script can go on

    /// <summary>Takes a button or a place away from the player. What is hidden already stays the game's own affair.</summary>
    protected void Withhold(params IEnumerable<GameObject?> targets) =>
        FlowSwitch.Hold(this, targets.Where(target => target is { ActiveSelf: true }), on: false);

    protected void GiveBack(params IEnumerable<GameObject?> targets) => FlowSwitch.Release(this, targets, on: true);

    /// <summary>For walls and all else that stands for the script's sake only, also if the scene has put it up.</summary>
    protected void PutUp(params IEnumerable<GameObject?> targets)
    {
        FlowSwitch.Hold(this, targets, on: true);

        // The click that has ended a dialog may just have sent her through there, and she could never come back.
        Game.GameObjectLookupService.GetPlayer()?.GetComponent<PathfindingAgent>()?.FindWayAnew();
    }

    protected void TakeDown(params IEnumerable<GameObject?> targets) => FlowSwitch.Release(this, targets, on: false);

    /// <summary>Has all enemies stand still, since one at the player's heels would open its battle over a scene.</summary>
    protected List<EnemyNpcBehaviour> HaltEnemies()
    {
        var enemies = World.Scenes.FindComponents<EnemyNpcBehaviour>();
        foreach (var enemy in enemies)
        {
            Holds.Take(enemy, () => enemy.OrNull()?.IsEnabled = true);
            enemy.StopInstant();
            enemy.IsEnabled = false;
        }

        return enemies;
    }

    protected void LetGo(List<EnemyNpcBehaviour> enemies)
    {
        foreach (var enemy in enemies)
        {
            enemy.OrNull()?.IsEnabled = true;
            Holds.Forget(enemy);
        }
    }

    // Finding

    /// <summary>The first active object of that name in any scene.</summary>
    protected static GameObject? Named([Names(ObjectName)] string name) => GameObject.Find(name);

    /// <summary>The first direct child of that name, or descendant, switched on or not.</summary>
    protected static GameObject? Child(GameObject? parent, [Names(ObjectName)] string name, bool anyDepth = false) =>
        Children(parent, anyDepth).Find(child => child.Name == name);

    protected static List<GameObject> Children(GameObject? parent, bool anyDepth = false) =>
        !parent.Exists() ? []
        : anyDepth ? [.. parent.SelfAndDescendants(includeInactive: true).Skip(1)]
        : [.. parent.Transform.Children.ToArray().Select(child => child.GameObject)];

    /// <summary>Without such an object the strand is at a dead end.</summary>
    protected static GameObject NeedNamed([Names(ObjectName)] string name) =>
        Named(name) ?? throw new DeadEndException($"there is no object '{name}'.");

    /// <inheritdoc cref="NeedNamed"/>
    protected static GameObject NeedChild(GameObject? parent, [Names(ObjectName)] string name, bool anyDepth = false) =>
        Child(parent, name, anyDepth) ?? throw new DeadEndException($"{parent} has no child '{name}'.");

    protected static Vector3 PositionOf(GameObject? target) => target.OrNull()?.Transform.Position ?? Vector3.Zero;

    // Switching

    /// <summary>With everything below them.</summary>
    protected static void TurnOn(params IEnumerable<GameObject?> targets) => FlowSwitch.Set(targets, on: true, alone: false);

    /// <inheritdoc cref="TurnOn"/>
    protected static void TurnOff(params IEnumerable<GameObject?> targets) => FlowSwitch.Set(targets, on: false, alone: false);

    /// <inheritdoc cref="TurnOn"/>
    protected static void Toggle(params IEnumerable<GameObject?> targets) => FlowSwitch.Set(targets, on: null, alone: false);

    /// <summary>What is below them keeps its own switch.</summary>
    protected static void TurnOnAlone(params IEnumerable<GameObject?> targets) => FlowSwitch.Set(targets, on: true, alone: true);

    protected static void Switch<T>(GameObject? target, bool on) where T : Component => target.Acting<T>()?.IsEnabled = on;

    /// <summary>They go at the end of the frame.</summary>
    protected static void Destroy(params IEnumerable<GameObject?> targets)
    {
        foreach (var target in targets)
            target.OrNull()?.Destroy();
    }

    /// <summary>Destroys them, and waits two frames.</summary>
    protected FlowOutput Destroyed(params IEnumerable<GameObject?> targets)
    {
        Destroy(targets);
        return new FlowTimer().Frames(this, 2);
    }

    /// <summary>Plays the <see cref="SoundCue"/> of that object.</summary>
    protected static void Sound(GameObject? source) => source.Acting<SoundCue>()?.PlaySound();

    // Moving

    protected static void SetBool(GameObject? target, [Names(Animation)] string name, bool value) =>
        target.Acting<Animator>()?.SetBool(name, value);

    protected static void SetTrigger(GameObject? target, [Names(Animation)] string name) =>
        target.Acting<Animator>()?.SetTrigger(name);

    protected static void Play(GameObject? target, [Names(Animation)] string state) => target.Acting<Animator>()?.Play(state);

    protected static void Place(GameObject? target, Vector3 position) => target.OrNull()?.Transform.Position = position;

    /// <summary>At once, as between two shots.</summary>
    protected static void Face(GameObject? actor, GameObject target) =>
        actor.OrNull()?.Transform.Rotation = Quaternion.LookRotation((PositionOf(target) - PositionOf(actor)) with { Y = 0 });

    /// <summary>For that time, whoever stands still turns to it.</summary>
    protected FlowOutput LookAt(GameObject? actor, GameObject? target, float seconds) => Ramp(0, 1, seconds, _ =>
    {
        if (target.Exists() && actor.Acting<PathfindingAgent>() is { CurrentMovementSpeed: 0 } feet)
            feet.Transform.TurnTowards(PositionOf(target), World.Clock.DeltaTime * feet.TurnSpeed);
    });

    protected FlowOutput Move(GameObject? target, Vector3 to, float seconds, FlowTimer? node = null)
    {
        var from = PositionOf(target);
        return (node ?? new()).Blend(this, seconds, share => Place(target, Vector3.Lerp(from, to, share)));
    }

    protected FlowOutput MoveAtSpeed(GameObject? target, Vector3 to, float metresASecond, FlowTimer? node = null) =>
        Move(target, to, Vector3.Distance(PositionOf(target), to) / metresASecond, node);

    /// <summary>Runs a number evenly from one value to another, as in <c>Ramp(33, 17, 1, end => Fog.End = end)</c>.</summary>
    protected FlowOutput Ramp(float from, float to, float seconds, Action<float> set, FlowTimer? node = null) =>
        (node ?? new()).Ramp(this, seconds, share => set(float.Lerp(from, to, share)));

    // Filming

    /// <summary>Switches one object's camera off and another's on, which then is the main one.</summary>
    protected void SwitchCamera(GameObject? from, GameObject? to) => Cameras.Switch(from, to);

    /// <summary>Lays a colour over the world, under the screens; opacity 0 takes it away again.</summary>
    protected FlowOutput Fade(Color color, float fromOpacity, float toOpacity, float seconds, FlowTimer? node = null)
    {
        Cameras.Veil(color, fromOpacity);
        return (node ?? new()).Blend(this, seconds, share => Cameras.Veil(color, float.Lerp(fromOpacity, toOpacity, share)));
    }

    /// <summary>Of the stage's camera, which serves all stages and so gets its own distance back when the graph ends.</summary>
    protected void SetFarClip(float distance)
    {
        if (StageCamera.Acting<Camera>() is not { } camera)
            return;

        if (Cameras.RememberFarClip(camera))
            OnGraphDestroyed(Cameras.RestoreFarClip);
        camera.FarClip = distance;
    }
}
