using ORV.Msgs.Ui;

namespace ORV.CampBuildings;

/// <summary>A building that has no levels, and only leads to a screen.</summary>
public abstract class PopupCampBuilding : BaseCampBuilding
{
    protected abstract string HeadlineLocaKey { get; }

    protected abstract ScreenType OpenScreenType { get; }

    protected override void OnPlayerEnterBuilding() =>
        MessageBroker.Pub(new PlayerEnterPopupBuilding(OpenScreenType, HeadlineLocaKey));

    protected override void OnPlayerExitBuilding() => MessageBroker.Pub(new PlayerExitPopupBuilding(OpenScreenType));
}
