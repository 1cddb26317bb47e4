/*
 * Answers for a widget from the components on its object: Text, Image, Scrollbar, Dropdown,
 * InputField and Canvas. Position, size and visibility come from AutomationHelper and are measured
 * on each call. SceneElement merges the attributes given here with those of the extensions.
 */
namespace UIAutomation.Engine3d;

/// <summary>A widget as an element.</summary>
public sealed class UiObjectImpl(GameObject go, string id, string name) : SceneElement(go, id, name), IInteractiveObjectUI
{
    protected override IEnumerable<KeyValuePair<string, string>> OwnAttributes
    {
        get
        {
            // A missing component fails the pattern just as a disabled one does, so its attributes
            // are absent rather than empty.
            if (GetGo().GetComponent<Text>() is { IsEnabled: true } text)
                yield return new("UI_Text_Color", StringUtils.HexString(text.Color, includeAlpha: true));
            if (GetGo().GetComponent<Image>() is { IsEnabled: true } image)
            {
                yield return new("UI_Image_Color", StringUtils.HexString(image.Color, includeAlpha: true));
                // An image without a sprite still gets the attribute, with an empty value.
                yield return new("UI_Image_Source_Image", image.Sprite.OrNull()?.Name ?? "");
            }
            if (GetGo().GetComponent<Scrollbar>() is { IsEnabled: true } scrollbar)
                yield return new("UI_Scrollbar_Value", Wire.Number(scrollbar.Value));
            if (GetGo().GetComponent<Dropdown>() is { IsEnabled: true } dropdown)
                yield return new("UI_Dropdown_Value", dropdown.SelectedOption);
        }
    }

    protected override IEnumerable<KeyValuePair<string, string>> CustomAttributes =>
        CustomFeaturesHelper.Instance.GetPropertiesListUiPool()
            .SelectMany(source => source.GetPropertiesForUiObject(GetGo()));

    /// <summary>
    /// A root canvas begins the tree even if its object has a parent in the scene; that parent may
    /// not be among the widgets, and the whole canvas would then be missing from the XML.
    /// </summary>
    public override string GetParentObjectInstanceEngineId() =>
        GetGo().GetComponent<Canvas>() is { IsRoot: true } ? "" : base.GetParentObjectInstanceEngineId();

    public override Vector2 GetScreenCoordinatesForCenterPosition() =>
        AutomationHelper.GetCenterScreenCoordinatesForUiObject(GetGo());

    public Vector2 GetUiElementRect() => AutomationHelper.GetUiElementBoundingRectangleParameters(GetGo()).GetSize();

    public override bool IsEnabled() => AutomationHelper.IsEnabledUi(GetGo());

    /// <summary>
    /// The centre is measured first, since visibility depends on where the widget lies as well as
    /// on its object.
    /// </summary>
    public override bool IsDisplayed() => AutomationHelper.IsDisplayedUi(GetGo(), GetScreenCoordinatesForCenterPosition());

    /// <summary>Its own text, or else all the texts inside it in one.</summary>
    public string GetText() => GetGo().GetComponent<Text>() is { IsEnabled: true } own
        ? own.Value
        : string.Concat(GetGo().GetComponentsInChildren<Text>().Where(text => text.IsEnabled).Select(text => text.Value));

    public bool SendKeys(string text)
    {
        // The input field must sit on this very object; one on a child is not looked for.
        if (GetGo().GetComponent<InputField>() is not { IsEnabled: true } input)
            return false;

        // Replaces what the field held: "ab" sent to a field with "xy" leaves "ab".
        input.Value = text;
        return true;
    }
}
