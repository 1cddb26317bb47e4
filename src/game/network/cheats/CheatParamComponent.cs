namespace ORV.Utils;

/// <summary>One parameter of the cheat that is chosen on the server-cheat screen.</summary>
public sealed class CheatParamComponent : Component
{
    public Text ParameterName = null!;

    /// <summary>Shown in the field for as long as nothing is typed.</summary>
    public Text ParameterInputFieldText = null!;
    public InputField ParameterInputField = null!;

    public void Initialize(string name, string value, Action<string> onEndEdit)
    {
        ParameterName.Value = name;
        ParameterInputFieldText.Value = value;
        ParameterInputField.OnEndEdit.AddListener(onEndEdit);
    }
}
