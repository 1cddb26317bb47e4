/*
 * Shows the screens of a challenge played with a partner: its popup, the list of friends, the
 * pick-up of a stranger and the result. The popup and the result both ask the server for the stage
 * FirstGate and wait until its data is loaded, since they then work on the current StageModel. The
 * popup is varied through the friend list, the result through the number of enemy groups beaten.
 */
using ORV.Objectives;
using ORV.Objectives.Handlers;

namespace ORV.Samples;

/// <summary>The popup of a challenge with a choice of friends, with a weak one, with all of them busy, and without any.</summary>
public sealed class CoopChallengeInfoPopupSample() : SocialSample(ScreenType.CoopChallengeInfoPopup)
{
    public const int FirstGate = 164;

    public IEnumerator<Wait> Available() => Open(_ => { });

    public IEnumerator<Wait> TooWeak() => Open(friends => friends.ForEach(friend => friend.Level = 4));

    /// <summary>
    /// Both values on the right are worked out before either is assigned, so both count from the
    /// old login. A login at 21:00 becomes one at midnight, with the job used an hour later, at
    /// 01:00.
    /// </summary>
    public IEnumerator<Wait> AllBusy() => Open(friends => friends.ForEach(friend =>
        (friend.LastJobUse, friend.LastLogin) = (friend.LastLogin.AddHours(-20), friend.LastLogin.AddHours(-21))));

    public IEnumerator<Wait> NoFriends() => Open(friends => friends.Clear());

    private IEnumerator<Wait> Open(Action<List<FriendListModel.Friend>> change)
    {
        yield return Wait.For(EnterMap());
        var map = Get<IslandMapService>();
        map.RequestStageDataFromBackend(FirstGate);
        yield return Wait.Until(() => map.IsStageDataLoaded(FirstGate));
        // The list is changed in place after the stage has loaded and before the popup is asked
        // for, so the popup opens on the changed friends.
        change(Friends.Friends);
        map.ShowStageInfoPopup(Ui, Models.Get<StageModel>(), _ => { }, null);
        yield return Wait.Until(() => Ui.IsVisible(ScreenType.CoopChallengeInfoPopup));
    }
}

/// <summary>The friends to choose from.</summary>
public sealed class CoopListSample() : SocialSample(ScreenType.CoopList)
{
    public IEnumerator<Wait> Three() => ShowOverMap(() => new CoopListView.PopupData(Friends.Friends[1].TavrinId, _ => { }));
}

/// <summary>Another player who lies in a stage.</summary>
public sealed class CoopPickUpSample() : StageSample(ScreenType.CoopPickUp)
{
    public IEnumerator<Wait> Stranger()
    {
        yield return Wait.For(Enter());
        // The partner is taken from the ranking, which must hold at least one player, and not from
        // the friends.
        yield return Shown(Models.Get<FriendListModel>().Ranking[0].ToCoopPartner());
    }
}

/// <summary>The end of a challenge that was won, and of one that was lost.</summary>
public sealed class CoopStageResultSample() : SocialSample(ScreenType.CoopStageResult)
{
    public IEnumerator<Wait> Won() => Finish(groupsBeaten: 3);

    public IEnumerator<Wait> Lost() => Finish(groupsBeaten: 1);

    private IEnumerator<Wait> Finish(int groupsBeaten)
    {
        var map = Get<IslandMapService>();
        map.RequestStageDataFromBackend(CoopChallengeInfoPopupSample.FirstGate);
        yield return Wait.Until(() => map.IsStageDataLoaded(CoopChallengeInfoPopupSample.FirstGate));
        var stage = Models.Get<StageModel>();
        stage.CoopPartnerModel = Friends.Friends[1].ToCoopPartner();
        // Take accepts a number above the count of groups and then gives them all. The stage's
        // enemies are marked as beaten without a fight.
        stage.DefeatedEnemies.AddRange(stage.EnemyGroups.Take(groupsBeaten).SelectMany(group => group.Enemies));
        // Adds one successful objective for each group beaten, each with a handler of its own:
        // three for Won, one for Lost.
        stage.Objectives.AddRange(Enumerable.Range(0, groupsBeaten).Select(_ => new StageObjective
        {
            Handler = new ManualObjectiveHandler(Broker, Models),
            Status = StageObjective.ObjectiveStatus.Successful,
        }));
        // Victory is worked out and not passed in: three groups beaten make a win when the stage
        // has exactly three.
        Models.Set(new CombatModel { StageRun = stage, BattleEnded = true, Victory = groupsBeaten == stage.EnemyGroups.Count });
        yield return Shown();
        yield return Wait.Seconds(3.4f);
    }
}
