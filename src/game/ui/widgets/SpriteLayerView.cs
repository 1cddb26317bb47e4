namespace ORV.Views;

/// <summary>The clear sheet over the game on which loot flies and texts float.</summary>
public sealed class SpriteLayerView : BaseView
{
    private static readonly Vector3 TextStart = new(0, 175, 0);

    public ObjectPool LootItemPool = null!;
    public ActionResultDisplayText FloatingText = null!;
    public PerkFeedback PerkFeedback = null!;
    public BlimpComponent BlimpComponent = null!;
    public GameObject LootNotes = null!;
    public LootNote LootNote = null!;

    [Inject] private readonly InstantiationService _instantiationService = null!;

    public override void OnScreenShow()
    {
        BlimpComponent.OnScreenShow();
        PerkFeedback.OnScreenShow();
    }

    public override void OnScreenHide()
    {
        BlimpComponent.OnScreenHide();
        PerkFeedback.OnScreenHide();
    }

    public void DisplayText(string text, TextBlock.ColorType type, Sprite? icon = null)
    {
        var copy = _instantiationService.InstantiatePrefabAsChild(FloatingText.GameObject, GameObject);
        copy.Transform.LocalPosition = TextStart;
        copy.RequireComponent<ActionResultDisplayText>().Init(new TextBlock(text, type, icon, TextBlock.FontSize.Large));
    }

    /// <summary>
    /// One note for all of a kind: in a shop, they would pile up until it closes. None while a script has taken the notes away.
    /// </summary>
    public void TellOfLoot(Sprite? icon, int amount, string place)
    {
        if (!LootNotes.ActiveSelf)
            return;

        var note = LootNotes.GetComponentsInChildren<LootNote>().Find(old => old.Place.Value == place && old.Icon.Sprite == icon)
            ?? _instantiationService.InstantiatePrefabAsChild(LootNote.GameObject, LootNotes).RequireComponent<LootNote>();
        note.Add(icon, amount, place);
    }
}
