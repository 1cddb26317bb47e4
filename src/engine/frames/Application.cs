namespace SceneEngine;

/// <summary>The running program as the game sees it: its facts, and whether it is paused, in front, or about to end.</summary>
public sealed class Application
{
    private readonly World _world;

    internal Application(World world) => _world = world;

    /// <summary>A text is to be on the system's clipboard.</summary>
    public event Action<string>? TextCopied;

    public string ProductName => _world.Settings.ProductName;

    public string Version => _world.Settings.Version;

    public string DataDirectory => _world.Settings.DataDirectory;

    public string SystemLanguage => _world.Settings.SystemLanguage;

    /// <summary>Pictures a second that the window aims at, 60 at the most; -1 means 60. Frames keep their pace.</summary>
    public int TargetFrameRate { get; set; } = -1;

    /// <summary>
    /// How many times faster than the wall clock frames run in a window. Whoever plays by program need not wait.
    /// </summary>
    public int Pace
    {
        get;
        set
        {
            ArgumentOutOfRangeException.ThrowIfLessThan(value, 1, nameof(Pace));
            field = value;
        }
    } = 1;

    /// <summary>True while the window is minimised.</summary>
    public bool IsPaused { get; private set; }

    public bool HasFocus { get; private set; } = true;

    public bool IsQuitting { get; private set; }

    public void CopyText(string text) => TextCopied?.Invoke(text);

    /// <summary>Set by whoever must finish something when the program quits. Frames go on, unseen, while it gives true.</summary>
    public Func<bool>? LastWork { get; set; }

    /// <summary>Asked when the player closes the window. True keeps it open until somebody calls <see cref="Quit"/>.</summary>
    public Func<bool>? HoldsWindowOpen { get; set; }

    public void SetPaused(bool paused)
    {
        if (IsPaused == paused)
            return;
        IsPaused = paused;
        Announce(Callback.ApplicationPaused, paused);
    }

    public void SetFocus(bool focused)
    {
        if (HasFocus == focused)
            return;
        HasFocus = focused;
        Announce(Callback.ApplicationFocused, focused);
    }

    /// <summary>The player closes the window. Whatever else ends the program does so by <see cref="Quit"/>.</summary>
    public void CloseWindow()
    {
        if (HoldsWindowOpen?.Invoke() != true)
            Quit();
    }

    /// <summary>Tells all components on active objects. The frames end with this one, or with <see cref="LastWork"/>.</summary>
    public void Quit()
    {
        if (IsQuitting)
            return;
        IsQuitting = true;
        Announce(Callback.ApplicationQuitting, true);
    }

    private void Announce(Callback callback, bool flag)
    {
        foreach (var component in _world.Scenes.FindComponents<Component>())
        {
            if (component.Exists())
                component.Call(callback, flag);
        }
    }
}
