namespace ORV.Flow;

/// <summary>Closes all screens and popups; dialog, hand, mask and bubble stay.</summary>
public static class Flow_HideAllScreensAndPopups
{
    public static void In() => FlowService.Get().UiService.HideAllScreensAndPopups();
}

/// <summary>Whether the object is a button that can be used.</summary>
public static class Flow_GetButtonState
{
    public static bool In(GameObject? button) => button.OrNull()?.GetComponent<Button>() is { Interactable: true };
}

/// <summary>Enables or disables those of the objects that are buttons.</summary>
public static class Flow_SetButtonState
{
    public static void In(IEnumerable<GameObject?> buttons, bool setInteractable)
    {
        foreach (var button in buttons)
            button.OrNull()?.GetComponent<Button>()?.Interactable = setInteractable;
    }
}

/// <summary>What is published under a key right now.</summary>
public static class Flow_RetrieveReferenceFromService
{
    public static GameObject? In([Names(NameKind.Key)] string key) => FlowService.Get().GetReference(key);
}
