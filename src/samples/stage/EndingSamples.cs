/*
 * Brings a stage to its end and shows the result, the fall or the news of an objective. The result
 * samples share StageResultSample.Finish, which enters the stage, deals wounds, marks the
 * objectives and only then shows the screen. GameOverSample prepares the stage in the same order,
 * whereas ObjectiveNotificationSample shows its screen first and publishes the event afterwards.
 */
using ORV.Objectives.Events;
using ORV.Objectives.Notifications;
using ORV.Tools;
using static ORV.Objectives.StageObjective;

namespace ORV.Samples;

/// <summary>
/// The result of a stage with two stars, with none, and with a stranger who has helped.
/// </summary>
public sealed class ResultSample() : StageResultSample(ScreenType.Result)
{
    public IEnumerator<Wait> TwoStars() => Finish(stars: 2);

    public IEnumerator<Wait> NoStars() => Finish(stars: 0, wounds: 30);

    public IEnumerator<Wait> MendedByMeal() => Finish(stars: 3, wounds: 84, hasEaten: true);

    public IEnumerator<Wait> Wounded() => Finish(stars: 1, wounds: 84);

    /// <summary>
    /// The partner is built when this method is called, before the first step of Finish runs. The
    /// balancing data must be loaded by then and hold at least one combat action, or First throws.
    /// </summary>
    public IEnumerator<Wait> WithStranger() => Finish(stars: 3, new CoopPartnerModel
    {
        Id = 4712,
        CharacterName = "Wilhelmina",
        Level = 14,
        LastLogin = TimeUtils.GetDateTimeNow(),
        CoopPartnerStatus = CoopPartnerModel.CoopStatus.Discovered,
        CombatActions = { Models.Get<BalancingModel>().CombatActions.Values.First() },
    });
}

/// <summary>The result after each of the story's great scenes.</summary>
public sealed class StoryResultSample() : StageResultSample(ScreenType.StoryResult)
{
    private const int TheRedLever = 37;
    private const int TheCrater = 33;

    public IEnumerator<Wait> Sad() => Finish(stars: 3, stageId: TheRedLever);

    public IEnumerator<Wait> TheEnd() => Finish(stars: 2, stageId: TheCrater);
}

/// <summary>Ends a stage and waits until its result has played out.</summary>
public abstract class StageResultSample(ScreenType screen) : StageSample(screen)
{
    private const float SecondsToPlayOut = 3.4f;
    private const float SecondsOfStory = 1.8f;

    protected IEnumerator<Wait> Finish(
        int stars, CoopPartnerModel? partner = null, int wounds = 0, bool hasEaten = false, int stageId = SampleStageId)
    {
        yield return Wait.For(Enter(stageId));
        Models.Get<CharacterModel>().Health -= wounds;
        // Comes after the wounds, so the buffs are processed on the lowered health. MendedByMeal
        // and Wounded both take 84 health; the first also takes this step.
        if (hasEaten)
            Get<BuffService>().ProcessBuffsAfterStage();
        var stage = Models.Get<StageModel>();
        stage.CoopPartnerModel = partner;
        // Stars are given through the objectives: with 2 stars, those with index 0 and 1 succeed
        // and the rest fail. With 0 they all fail.
        foreach (var objective in stage.Objectives)
            objective.Status = objective.Index < stars ? ObjectiveStatus.Successful : ObjectiveStatus.Failed;
        yield return Shown();
        // Any stage but the sample one is taken to have a story scene first, which makes the wait
        // 1.8 + 3.4 = 5.2 seconds.
        yield return Wait.Seconds(stageId == SampleStageId ? SecondsToPlayOut : SecondsOfStory + SecondsToPlayOut);
    }
}

/// <summary>The second fall in a stage, and one from which there is no getting up.</summary>
public sealed class GameOverSample() : StageSample(ScreenType.GameOver)
{
    public IEnumerator<Wait> Revivable() => Fall(canRevive: true);

    public IEnumerator<Wait> Final() => Fall(canRevive: false);

    private IEnumerator<Wait> Fall(bool canRevive)
    {
        yield return Wait.For(Enter());
        // Deaths is 2 in both samples, so ReviveEnabled alone decides between them. Both are set
        // before the screen is shown.
        var stage = Models.Get<StageModel>();
        (stage.Deaths, stage.Definition.ReviveEnabled) = (2, canRevive);
        yield return Shown();
    }
}

/// <summary>The banner of each kind of news.</summary>
public sealed class ObjectiveNotificationSample() : StageSample(ScreenType.ObjectiveNotification)
{
    public IEnumerator<Wait> Started() => Announce(new ObjectiveStartedEvent(0));

    public IEnumerator<Wait> Progress() => Announce(new ObjectiveProgressChangedEvent(0, 2, 5));

    public IEnumerator<Wait> Achieved() => Announce(new ObjectiveCompleteEvent(0));

    public IEnumerator<Wait> Failed() => Announce(new ObjectiveFailedEvent(0));

    /// <summary>
    /// Being generic, it hands each event to the broker under its own type and not as a plain
    /// object.
    /// </summary>
    private IEnumerator<Wait> Announce<T>(T news)
    {
        yield return Wait.For(Enter());
        yield return Shown();
        Broker.Pub(news);
        yield return Wait.Seconds(1.9f);
        // After 1.9 seconds the animators are switched off, which holds the banners in the pose
        // they have reached.
        foreach (var banner in View<UiLayout>().GetComponentsInChildren<ObjectiveNotification>())
            banner.NotificationAnimator.IsEnabled = false;
    }
}
