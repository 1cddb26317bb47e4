/*
 * Fetches the server's cheats each time the screen is shown and sends the one the tester picks.
 * The dropdown's index points into _cheats, and the parameter rows are rebuilt from the cheat at
 * that index, so the three must change together, which ShowCheats sees to. The button and the
 * Enter key both end in ExecuteCheat, which takes the typed line if there is one and the filled-in
 * form otherwise. Either way the values reach the request in the order of the cheat's parameters.
 */
using ORV.Utils;

namespace ORV.Views;

/// <summary>The testers' screen for the server's cheats: chosen from a list and filled in, or typed as one line.</summary>
public sealed class ServerCheatView : BaseView
{
    public CheatParamComponent ParameterRow = null!;
    public Dropdown CheatList = null!;
    public Text CheatDescription = null!;
    public GameObject CheatParameters = null!;
    public Button ExecuteCheatBtn = null!;
    public Button CloseBtn = null!;
    public InputField CheatConsole = null!;
    public Text ErrorText = null!;

    [Inject] private readonly InstantiationService _instantiationService = null!;

    private List<Cheat> _cheats = [];

    public override void OnScreenPrepare()
    {
        ExecuteCheatBtn.OnClick.AddListener(ExecuteCheat);
        CloseBtn.OnClick.AddListener(() => UiService.Hide(ScreenType.ServerCheat));
        CheatConsole.OnEndEdit.AddListener(OnEndEdit);
        CheatList.OnValueChanged.AddListener(DisplayCheat);
    }

    public override void OnScreenShow()
    {
        // Empties the form until the answer arrives, so that no cheat of an earlier visit can be
        // sent meanwhile.
        ShowCheats([]);
        // Listens before asking, so that the answer cannot come too early to be heard.
        Listen<Proto.CheatList>(OnCheatsLoaded);
        MessageBroker.Pub(RequestMapping.cheatList());
        MessageBroker.Pub(new ServerCheatOpen());
    }

    public override void OnScreenHide() => MessageBroker.Pub(new ServerCheatClose());

    private void OnCheatsLoaded(Proto.CheatList list)
    {
        // An empty answer leaves the form as it is. The sorted list becomes _cheats itself, so
        // dropdown positions and list indexes agree.
        if (list.cheats.Count > 0)
            ShowCheats([.. list.cheats.Select(wire => new Cheat(wire)).OrderBy(cheat => cheat.Name, StringComparer.Ordinal)]);
    }

    private void ShowCheats(List<Cheat> cheats)
    {
        // Assigned first, because DisplayCheat looks the index up here, whether called below or by
        // the dropdown's event.
        _cheats = cheats;
        CheatList.SetOptions(cheats.Select(cheat => cheat.NameText));
        CheatList.Value = 0;
        ExecuteCheatBtn.GameObject.SetActive(cheats.Count > 0);
        // Called directly, so that description and rows are renewed even if the index was 0
        // before.
        DisplayCheat(0);
    }

    private void DisplayCheat(int index)
    {
        // Null for an empty list, which clears the description and leaves no rows.
        var cheat = _cheats.ElementAtOrDefault(index);
        CheatDescription.Value = cheat?.Description;
        ErrorText.Value = "";
        _instantiationService.DestroyAllChildren(CheatParameters);
        foreach (var parameter in cheat?.Params ?? [])
        {
            var row = _instantiationService.InstantiatePrefabAsChild(ParameterRow.GameObject, CheatParameters)
                .RequireComponent<CheatParamComponent>();
            row.Initialize(parameter.Name, parameter.Value, OnEndEdit);
            row.ParameterInputField.Value = parameter.Value;
        }
    }

    /// <summary>Leaving a field in any other way sends nothing.</summary>
    private void OnEndEdit(string text)
    {
        if (World.Input.WasPressed(Key.Enter))
            ExecuteCheat();
    }

    private void ExecuteCheat()
    {
        // The guard also protects the lookup by index in SendChosen. A null result, meaning sent,
        // wipes the previous error.
        if (_cheats.Count > 0)
            ErrorText.Value = CheatConsole.Value.Length == 0 ? SendChosen() : SendTyped();
    }

    /// <summary>Gives what is wrong, if nothing could be sent.</summary>
    private string? SendChosen()
    {
        var cheat = _cheats[CheatList.Value];
        var values = CheatParameters.GetComponentsInChildren<InputField>().ConvertAll(field => field.Value);
        // Only the first empty field is reported: with values "a", "", "" the index is 1, so
        // Params[1] is named. This relies on the rows standing in the order of Params.
        if (values.Contains(""))
            return $"Missing value for parameter: {cheat.Params[values.IndexOf("")].Name}";

        Send(cheat, values);
        return null;
    }

    /// <inheritdoc cref="SendChosen"/>
    private string? SendTyped()
    {
        string[] words = CheatConsole.Value.Split(' ', StringSplitOptions.TrimEntries);
        string name = words[0].ToLowerInvariant();
        if (_cheats.Find(known => known.NameText == name || known.Alias.Contains(name)) is not { } cheat)
            return $"Wrong cheat: {name}";
        // The first word is the name and does not count: three words provide two values. Surplus
        // words pass this test and go along with the rest.
        if (words.Length - 1 < cheat.Params.Count)
            return $"Not enough parameters (required: {cheat.Params.Count}, provided: {words.Length - 1})";

        // Cleared only on success, so a rejected line stays for correction; an empty line also
        // hands the next execution back to the form.
        CheatConsole.Value = "";
        Send(cheat, words[1..]);
        return null;
    }

    private void Send(Cheat cheat, IEnumerable<string> values) =>
        MessageBroker.Pub(RequestMapping.cheatExecute(cheat.CreateRequest(values)));
}
