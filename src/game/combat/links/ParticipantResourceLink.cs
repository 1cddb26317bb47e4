/*
 * Holds a fighter's looks as plain data beside the battle sounds inherited from SoundSfxBase. The
 * status bar sprite also serves as icon and category icon, so SetIcon changes all three.
 */
using ORV.ResourceLinking.Interfaces;
using ORV.StageGenerator;

namespace ORV.ResourceLinking;

/// <summary>How a fighter looks and sounds, and where effects sit on it.</summary>
public class ParticipantResourceLink : SoundSfxBase, IIconContainer
{
    public string Type = "";
    public Sprite BattleStatusBarSprite = null!;
    public GameObject? MoveDustPrefab;
    public Vector3 BuffFxScale = Vector3.One;
    public Vector3 BuffFxOffset = new(0f, 0.55f, 0f);
    public Vector3 SelectionFxScale = Vector3.One;
    public GameObject? ChargeFx;
    public Vector3 ChargeScale = Vector3.One;
    public Vector3 ChargeOffset = Vector3.UnitY;
    public GameObject? RageFx;
    public Vector3 RageScale = Vector3.One;
    public Vector3 RageOffset = Vector3.UnitY;
    public PointOfInterest? SpawnedPrefab;

    public Sprite? GetIcon() => BattleStatusBarSprite;

    /// <summary>
    /// A null is stored as it is, after which both getters return null.
    /// </summary>
    public void SetIcon(Sprite? icon) => BattleStatusBarSprite = icon!;

    public Sprite? GetCategoryIcon() => BattleStatusBarSprite;
}
