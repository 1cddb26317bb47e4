/*
 * Turns the data of one stage into the look of its marker. Init stores the data, has GetState
 * reduce it to a single state, and switches sprite, lock, stars, animation and badge by that state
 * alone. GetState, IsUnlockable and IsUnlocked read the stored data, so Init has to come first.
 */
namespace ORV.Views;

/// <summary>Shows on the map whether a stage is new, played and with how many stars, locked, or the camp.</summary>
public class IslandMapStageMarker : Component
{
    public const string BackSlashText = "<color=#ff0000>{0}</color> / {1}";

    private static readonly int NewStageAnimation = Animator.IdOf("IsNewStage");

    [Animates("IsNewStage", "ButtonPressed")]
    public Animator Animator = null!;
    public Sprite UnExploredSprite = null!;
    public Sprite ExploredSprite = null!;
    public Sprite StarGoldSprite = null!;
    public Sprite StarGreySprite = null!;
    public SpriteRenderer Marker = null!;
    public GameObject AllStars = null!;
    public List<SpriteRenderer> Stars = [];
    public SpriteRenderer Lock = null!;
    public SpriteProgressBar ProgressBar = null!;
    public TextRenderer TextRequiredStars = null!;
    public IslandMapStageMarkerBadge? Badge;

    private StageMarkerData _data;

    public enum State
    {
        StageNew,
        StagePlayed,
        StageUnlockable,
        Camp,
    }

    public void Init(StageMarkerData data)
    {
        _data = data;
        var state = GetState();
        Marker.GameObject.SetActive(state != State.StageUnlockable);
        Marker.Sprite = state == State.StageNew ? UnExploredSprite : ExploredSprite;
        Lock.GameObject.SetActive(state == State.StageUnlockable);
        AllStars.SetActive(state == State.StagePlayed);
        Animator.SetBool(NewStageAnimation, state == State.StageNew);
        // With two stars collected the first two sprites turn gold and the others grey; they are
        // seen only where AllStars is active.
        for (int i = 0; i < Stars.Count; i++)
            Stars[i].Sprite = i < data.StarsCollectedInStage ? StarGoldSprite : StarGreySprite;

        if (state == State.StageUnlockable)
        {
            TextRequiredStars.Value = string.Format(BackSlashText, data.PlayerStars, data.PlayerStarsRequired);
            // In this state the requirement is above zero and not yet met, so the division is
            // defined and stays below 1: 12 of 30 stars fill 0.4. Without the cast, integer
            // division would give 0.
            ProgressBar.SetProgress((float)data.PlayerStars / data.PlayerStarsRequired);
        }

        if (Badge.Exists())
            ShowBadge(Badge, state);
    }

    /// <summary>
    /// The order decides: a camp ignores stars altogether, and a missing requirement outranks
    /// earlier visits. A visit without any star is enough for StagePlayed.
    /// </summary>
    public State GetState()
    {
        if (_data.StageType == Proto.StageDefinition.Type.CAMP)
            return State.Camp;
        if (IsUnlockable() && !IsUnlocked())
            return State.StageUnlockable;
        return _data.StarsCollectedInStage > 0 || _data.HasBeenVisited ? State.StagePlayed : State.StageNew;
    }

    /// <summary>
    /// A requirement of zero means that the stage has no lock at all.
    /// </summary>
    public bool IsUnlockable() => _data.PlayerStarsRequired > 0;

    public bool IsUnlocked() => _data.PlayerStars >= _data.PlayerStarsRequired;

    private void ShowBadge(IslandMapStageMarkerBadge badge, State state)
    {
        badge.BadgeText.Value = _data.NewTranslation;
        // For a new stage this alone shows the badge; for the camp, Init then lets the news decide
        // about icon and text.
        badge.GameObject.SetActive(state is State.StageNew or State.Camp);
        if (state == State.Camp)
            badge.Init(_data.Tier);
    }

    /// <summary>What a marker needs to know of its stage and of the player.</summary>
    public readonly record struct StageMarkerData(
        bool IsExplored,
        int StarsCollectedInStage,
        int PlayerStarsRequired,
        int PlayerStars,
        Proto.StageDefinition.Type StageType,
        string NewTranslation,
        bool HasBeenVisited,
        int Tier);
}
