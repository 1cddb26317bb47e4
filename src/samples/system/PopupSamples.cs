/*
 * Shows the popups of the system: lost connection, errors, confirmations, pause, rating, accounts,
 * update and cheats. Many samples only build a data object and show it. Others first set a service
 * or a model that the popup depends on, or show the popup and then change its living view. A few
 * leave the showing to a service, such as LoginRescue.
 */
namespace ORV.Samples;

/// <summary>The server is out of reach.</summary>
public sealed class ConnectSample() : ScreenSample(ScreenType.Connect)
{
    public IEnumerator<Wait> Counting()
    {
        // An answer that is still on its way would prove the server to be there.
        yield return Wait.Until(() => Get<INetworkClient>().IsIdle);
        // The state is set before the popup is shown, so the popup starts with the server already
        // out of reach.
        Get<IConnectionStatusService>().UpdateServerReachableStatus(false);
        yield return Shown();
    }

    public IEnumerator<Wait> Waiting()
    {
        yield return Wait.For(Counting());
        // Counting has to finish first, since the view must exist before its wait time can be set.
        // Showing it again lets it start from 0.
        View<ConnectPopupView>().WaitTimeSeconds = 0;
        Show();
    }
}

/// <summary>Something has gone wrong.</summary>
public sealed class ErrorSample() : ScreenSample(ScreenType.Error)
{
    public void Plain() =>
        Ui.ShowClientErrorMessage(Translate("GameState.load_failed_headline"), Translate("GameState.load_failed_message"));

    /// <summary>
    /// Twenty copies of the message, joined by spaces, test how the popup copes with a long text.
    /// </summary>
    public void Lengthy() => Ui.ShowClientErrorMessage("", string.Join(' ', Enumerable.Repeat(Translate("Error.Message"), 20)));
}

/// <summary>The server has trouble.</summary>
public sealed class UnhandledErrorSample() : ScreenSample(ScreenType.UnhandledError)
{
    public void WithDetail() => Show("MapStart");
}

/// <summary>Yes or no.</summary>
public sealed class ConfirmationSample() : ScreenSample(ScreenType.Confirmation)
{
    public void Purchase()
    {
        var data = UiDataPopupConfirmation.GeneralPurchaseConfirmation(Get<LocalizationService>(), null, null);
        // The cost is not an argument of the factory method, so it is set on the finished data
        // before showing.
        data.PremiumCost = 25;
        Show(data);
    }

    public void Sale() => Show(UiDataPopupConfirmation.ItemSellConfirmationPopupData(Get<LocalizationService>(), null, null));

    public void LeaveStage() =>
        Show(UiDataPopupConfirmation.LeaveStage(Get<LocalizationService>(), stage: null, okAction: () => { }));

    public void LeaveFirstBeach() =>
        Show(UiDataPopupConfirmation.LeaveFirstBeach(Get<LocalizationService>(), okAction: () => { }));

    /// <summary>
    /// Uses the same factory method as LeaveStage, which passes no stage; here the stage has
    /// CoopOnly set.
    /// </summary>
    public void LeaveChallenge() => Show(UiDataPopupConfirmation.LeaveStage(
        Get<LocalizationService>(), new StageDefinitionModel { CoopOnly = true }, okAction: () => { }));

    public void LeaveGoals() => Show(UiDataPopupConfirmation.LeaveGoals(
        Get<LocalizationService>(),
        [
            Translate("Objectives.Title_FindAllItems"),
            Translate("Objectives.Title_KillAll"),
            Translate("Objectives.Title_GainKnowledge"),
        ],
        okAction: () => { }));

    /// <summary>
    /// The place is put together from two translations, the region and the gate, with a space
    /// between them.
    /// </summary>
    public void StageRefund() => Show(UiDataPopupConfirmation.StageRefund(
        Get<LocalizationService>(),
        $"{Translate("StageInfoPopup.region_2")} {Translate("StageInfoPopup.RootGate")}",
        coins: 4));

    /// <summary>
    /// LoginRescue brings up the popup itself, so Show is not called. Both callbacks do nothing, so
    /// a click leads nowhere.
    /// </summary>
    public void LoginLost() => Get<LoginRescue>().OfferForLostLogin(() => { }, () => { });

    public void WrongPassword() => Get<LoginRescue>().OfferFor(new(AccountRejected.WrongPassword), () => { }, () => { });
}

/// <summary>The game is held.</summary>
public sealed class PauseSample() : ScreenSample(ScreenType.Pause)
{
    public void InBattle() => Show(new PausePopupView.PausePopupData(IsInCombat: true));

    public void InStage() => Show(new PausePopupView.PausePopupData(IsInCombat: false));
}

/// <summary>The player is asked for an opinion.</summary>
public sealed class RatingPopUpSample() : ScreenSample(ScreenType.RatingPopUp)
{
    public void Question() => Show();

    public IEnumerator<Wait> Request() => Page(AppRatingPopupView.ViewState.RateAppRequest);

    public IEnumerator<Wait> Support() => Page(AppRatingPopupView.ViewState.ContactSupport);

    private IEnumerator<Wait> Page(AppRatingPopupView.ViewState state)
    {
        yield return Shown();
        // The view must be up before it can be turned to another page, so the state is changed
        // after Shown and not passed with it.
        View<AppRatingPopupView>().UpdateView(state);
    }
}

/// <summary>The choice of an account.</summary>
public sealed class ShowAccountsSample() : ScreenSample(ScreenType.ShowAccounts)
{
    /// <summary>
    /// Data is filled in and not replaced: the nested braces set a property on the object that the
    /// model has already made, so it must not be null.
    /// </summary>
    private static readonly PlayerAccountDetailsModel[] Accounts =
    [
        new() { CharacterName = "Mira", Level = 14, StagesExplored = 23 },
        new() { CharacterName = "Captain Mira", Level = 30, StagesExplored = 58, Data = { FacebookUserId = "7" } },
        new() { CharacterName = "Jonas", Level = 6, StagesExplored = 9, Data = { SocialApiId = "8" } },
    ];

    public void Three() => Offer([.. Accounts], isRejected: false);

    /// <summary>
    /// Gives six entries, but the same three objects twice; a change to one would show in its
    /// double.
    /// </summary>
    public void ManyAfterRejection() => Offer([.. Accounts, .. Accounts], isRejected: true);

    /// <summary>
    /// The popup's data does not carry the accounts, so they are put into the model before Show.
    /// Each caller passes a new list, which leaves the static array as it is.
    /// </summary>
    private void Offer(List<PlayerAccountDetailsModel> accounts, bool isRejected)
    {
        Models.Get<PlayerAccountListModel>().Accounts = accounts;
        Show(new ShowAccountsPopupView.PopupData(Closeable: true, isRejected));
    }
}

/// <summary>The game is too old for the server.</summary>
public sealed class UpdateRequiredSample() : ScreenSample(ScreenType.UpdateRequired)
{
    public void Plain() => Show();
}

/// <summary>The cheats of the local server.</summary>
public sealed class ServerCheatSample() : ScreenSample(ScreenType.ServerCheat)
{
    public IEnumerator<Wait> Listed()
    {
        yield return Shown();
        // The view can be up while its list is still empty, so this holds until at least one cheat
        // is listed.
        yield return Wait.Until(() => View<ServerCheatView>().CheatList.Options.Count > 0);
    }
}
