using ORV.Models.Embedded;

namespace ORV.Views;

/// <summary>The one tooltip and speech bubble of the game. Only its data exists so far.</summary>
public class TooltipView : Component
{
    /// <summary>What a tooltip says, and where and how.</summary>
    public class TooltipViewData
    {
        public string? Title;
        public string? Description;
        public Vector2 Position;
        public Transform? Target;
        public float InputDelay;
        public float CloseDelay;
        public bool HideBackground;
        public Color TextColor;
        public Vector3 FollowTargetHeightOffset;
        public Modifier? Modifiers;
        public Camera? TargetCamera;
        public bool PreferBelowPositioning;
    }
}
