namespace ORV.Views;

/// <summary>Gives a marker its pressed look and its click.</summary>
public class IslandMapButtonClickScaler : Component
{
    private static readonly int ButtonPressedAnimation = Animator.IdOf("ButtonPressed");

    /// <summary>Shows while the mouse rests on it.</summary>
    public GameObject? Highlight;

    public Action? Event { get; set; }

    public void SetPressed(bool isPressed) => GetComponent<Animator>()?.SetBool(ButtonPressedAnimation, isPressed);

    public void SetHovered(bool isHovered) => Highlight.OrNull()?.SetActive(isHovered);

    public void OnPointerUp()
    {
        SetPressed(false);
        Event?.Invoke();
    }
}
