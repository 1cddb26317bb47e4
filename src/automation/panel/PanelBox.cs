/*
 * Fills a place in the panel with widgets made from templates. The adding methods go through Add,
 * which instantiates a template under the wrapped transform and names it; Row and Scroll wrap the
 * new place in another PanelBox, so layouts can nest.
 */
namespace UIAutomation.Engine3d.AutomationDebug;

/// <summary>A row or column of the debug panel, which is filled from top to bottom with the templates of the panel.</summary>
public sealed class PanelBox(Transform place)
{
    private const string Templates = "templates/automation/";

    public GameObject GameObject => place.GameObject;

    public PanelBox Row() => new(Add("row").Transform);

    /// <summary>Takes the room that is left, and scrolls what is put into it.</summary>
    public PanelBox Scroll() => new(Add("scroll").RequireComponent<ScrollArea>().Content!);

    public Text Label(string text = "") => Caption(Add("label"), text);

    /// <summary>
    /// The caption also becomes the name of the game object.
    /// </summary>
    public void Button(string caption, Action clicked)
    {
        var button = Add("button", caption);
        Caption(button, caption);
        button.RequireComponent<Button>().OnClick.AddListener(clicked);
    }

    public Toggle CheckBox(string caption, Action<bool>? changed = null)
    {
        var box = Add("check_box", caption);
        Caption(box, caption);
        var toggle = box.RequireComponent<Toggle>();
        if (changed is not null)
            toggle.OnValueChanged.AddListener(changed);
        return toggle;
    }

    public InputField Field(string name, string value, Action<string> changed)
    {
        var field = Add("field", name).RequireComponent<InputField>();
        // The value is set before the listener is added, so the starting value does not reach the
        // callback.
        field.Value = value;
        field.OnValueChanged.AddListener(changed);
        return field;
    }

    public void Clear()
    {
        // The loop ends only because DestroyNow lowers ChildCount at once; with a delayed
        // destruction it would run forever.
        while (place.ChildCount > 0)
            place.GetChild(place.ChildCount - 1).GameObject.DestroyNow();
    }

    private static Text Caption(GameObject widget, string text)
    {
        var label = widget.GetComponentInChildren<Text>(includeInactive: true)!;
        label.Value = text;
        return label;
    }

    private GameObject Add(string template, string? name = null)
    {
        var widget = place.World.Resources.Require<GameObject>(Templates + template).Instantiate(place);
        widget.Name = name ?? template;
        return widget;
    }
}
