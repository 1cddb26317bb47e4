namespace ORV.Services;

/// <summary>The switches and actions that testers find behind F1, and whether they are on display.</summary>
public sealed class DeveloperConsole
{
    private readonly List<ConsoleVariable> _variables = [];
    private readonly OrderedDictionary<string, Action> _actions = [];

    public event Action? Changed;

    public bool IsVisible { get; private set; }

    public IReadOnlyList<ConsoleVariable> Variables => _variables;

    /// <summary>By label, in the order of their registration.</summary>
    public IReadOnlyDictionary<string, Action> Actions => _actions;

    /// <summary>What the last action had to say.</summary>
    public string Output { get; private set; } = "";

    public void RegisterVariable(ConsoleVariable variable) => Change(() => _variables.Add(variable));

    public void RegisterAction(string label, Action action) => Change(() => _actions[label] = action);

    public void UnregisterAction(string label) => Change(() => _actions.Remove(label));

    public void Print(string text)
    {
        Log.Info(text);
        Change(() => Output = text);
    }

    public void Show() => Change(() => IsVisible = true);

    public void Hide() => Change(() => IsVisible = false);

    private void Change(Action change)
    {
        change();
        Changed?.Invoke();
    }
}

/// <summary>A switch of the console; its value lives wherever the two functions keep it.</summary>
public sealed record ConsoleVariable(string Name, Func<bool> Get, Action<bool> Set);
