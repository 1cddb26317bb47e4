namespace ORV.Views;

/// <summary>Shrinks the button on its object while it is pressed.</summary>
public sealed class UiButtonClickScaler : Component, IPointerDownHandler, IPointerUpHandler
{
    public float ClickScale = 0.9f;

    private Vector3? _restingScale;

    public void OnPointerDown(PointerEvent pointer)
    {
        if (GetComponent<Button>() is not { Interactable: true })
            return;

        _restingScale ??= Transform.LocalScale;
        Transform.LocalScale = new Vector3(ClickScale, ClickScale, 1);
    }

    public void OnPointerUp(PointerEvent pointer) => Rest();

    protected override void Disabled() => Rest();

    /// <summary>Also for a button that was disabled under the finger, which would stay small otherwise.</summary>
    private void Rest()
    {
        Transform.LocalScale = _restingScale ?? Transform.LocalScale;
        _restingScale = null;
    }
}
