/*
 * Shows a summon in two steps. ShowPet fills the popup as if the price were still unpaid and has a
 * copy of the pet drawn into PetImage; the MidExplosion animation event then plays the sounds,
 * drops the bar to what is left and makes the pet cheer. Both steps ask the render texture service
 * for the same type and rank, so they reach one cached copy, which OnScreenHide gives back.
 */
namespace ORV.Views;

/// <summary>Celebrates a summon: the shards, which are paid already, burst, and the pet stands in their place.</summary>
public sealed class SummonPetPopupView() : PetCelebrationView<PetDefinitionPopupData>(ScreenType.SummonPet)
{
    private const string ExplosionEvent = "MidExplosion";
    private const int ShownRank = 0;

    public Text ItemName = null!;
    public Slider ShardsSlider = null!;
    public Image PetShardIcon = null!;
    public GameObject PetRankUpPossibleIcon = null!;
    public LivePortrait PetImage = null!;

    [Inject] private readonly PetRenderTextureService _petRenderTextureService = null!;

    public override void OnScreenHide()
    {
        // The callback is static and would go on calling this view after it is hidden.
        AnimationClipCallbackHelper.AnimationEventTriggerCallback = null;
        _petRenderTextureService.CleanRenderTexture(Definition.Type, ShownRank);
        PetImage.Clear();
    }

    protected override void ShowPet()
    {
        AnimationClipCallbackHelper.AnimationEventTriggerCallback = OnAnimationEvent;
        LockedPetEntry.Init(Definition, onClick: null, Link, pet: null);

        // With its last shards spent, the badge would take the pet for one that nobody has heard of.
        LockedPetEntry.PetIcon.Sprite = Link?.GetPetIcon(ShownRank);
        PetImage.Transform.LocalScale = Link?.GetRenderTextureScale() ?? Vector3.One;
        _petRenderTextureService.RenderPetOnTexture(Definition.Type, ShownRank, PetImage.Target);
        ItemName.Value = PetName;
        // The price is already gone from Shards, so it is added back until the burst: with a price
        // of 10 and 3 left, this shows 13, and OnAnimationEvent later shows 3, a bar at 0.3.
        ShowShards(Definition.ShardUnlockAmount + Shards);
        bool canRankUp = Shards >= PetService.GetShardsForNextRank(Definition.UnlockRank);
        PetShardIcon.Sprite = LockedPetEntry.PetShardIcon.Sprite;
        PetShardIcon.GameObject.SetActive(!canRankUp);
        PetRankUpPossibleIcon.SetActive(canRankUp);
    }

    private void ShowShards(int shards)
    {
        ShowProgress(shards, Definition.ShardUnlockAmount);
        ShardsSlider.Value = Maths.InverseLerp(0, Definition.ShardUnlockAmount, shards);
    }

    private void OnAnimationEvent(string eventId)
    {
        if (eventId != ExplosionEvent)
            return;

        PlayUnlockSounds();
        ShowShards(Shards);
        _petRenderTextureService.GetProfileCameraProxy(Definition.Type, ShownRank).Cheer();
    }
}
