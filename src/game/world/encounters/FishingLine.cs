namespace ORV.Controller;

/// <summary>The line of a rod in the player's hand. An animator casts its float onto the water and pulls it in.</summary>
[Order(AfterTheHands)]
public sealed class FishingLine : Component
{
    private const int AfterTheHands = 100;

    /// <summary>In metres: how far the float hangs below the tip, and how high it flies.</summary>
    private const float Drop = 0.4f;
    private const float Arc = 0.6f;

    /// <summary>The float's middle above the place.</summary>
    private const float Surface = 0.1f;

    public Transform Tip = null!;
    public Transform Float = null!;

    /// <summary>A metre long, along its z.</summary>
    public Transform Line = null!;

    /// <summary>0 while the float hangs from the tip, 1 when it lies on the water.</summary>
    public float Cast { get; set; }

    /// <summary>Metres that the float has been pulled below the water.</summary>
    public float Depth { get; set; }

    protected override void LateUpdate()
    {
        if (GetComponentInParent<Handiwork>()?.Place is not { } water)
            return;

        var tip = Tip.Position;
        var bite = water.Position + Vector3.Up * (Surface - Depth);
        Float.Position = Vector3.Lerp(tip + Vector3.Down * Drop, bite, Cast) + Vector3.Up * Arc * MathF.Sin(Cast * MathF.PI);
        Float.Rotation = Quaternion.Identity;

        var line = Float.Position - tip;
        Line.Position = tip + line / 2;
        Line.Rotation = Quaternion.LookRotation(line);
        Line.LocalScale = Line.LocalScale with { Z = line.Length() / Transform.WorldScale.Z };
    }
}
