namespace UIAutomation.Engine3d;

/// <summary>A widget as an element.</summary>
public sealed class UiObjectImpl(GameObject go, string id, string name) : SceneElement(go, id, name), IInteractiveObjectUI
{
    public override string ParentInstanceId => Go.GetComponent<Canvas>() is { IsRoot: true } ? "" : base.ParentInstanceId;

    public override Vector2 Centre => BoundingRectangle.OfWidget(Go).Centre;

    public override Vector2 Size => BoundingRectangle.OfWidget(Go).Size;

    protected override IEnumerable<KeyValuePair<string, string>> OwnAttributes
    {
        get
        {
            if (Go.GetComponent<Text>() is { IsEnabled: true } text)
                yield return new("UI_Text_Color", StringUtils.HexString(text.Color));
            if (Go.GetComponent<Image>() is { IsEnabled: true } image)
            {
                yield return new("UI_Image_Color", StringUtils.HexString(image.Color));
                yield return new("UI_Image_Source_Image", image.Sprite.OrNull()?.Name ?? "");
            }
            if (Go.GetComponent<Scrollbar>() is { IsEnabled: true } scrollbar)
                yield return new("UI_Scrollbar_Value", Wire.Number(scrollbar.Value));
            if (Go.GetComponent<Dropdown>() is { IsEnabled: true } dropdown)
                yield return new("UI_Dropdown_Value", dropdown.SelectedOption);
        }
    }

    protected override IEnumerable<KeyValuePair<string, string>> CustomAttributes =>
        CustomFeaturesHelper.Instance.UiProperties.SelectMany(source => source.GetPropertiesForUiObject(Go));

    public override bool IsEnabled() => AutomationHelper.IsEnabledUi(Go);

    public override bool IsDisplayed() => AutomationHelper.IsDisplayedUi(Go, Centre);

    /// <summary>Its own text, or else all the texts inside it in one.</summary>
    public string GetText() => Go.GetComponent<Text>() is { IsEnabled: true } own
        ? own.Value
        : string.Concat(Go.GetComponentsInChildren<Text>().Where(text => text.IsEnabled).Select(text => text.Value));

    public bool SendKeys(string text)
    {
        if (Go.GetComponent<InputField>() is not { IsEnabled: true } input)
            return false;

        input.Value = text;
        return true;
    }
}
