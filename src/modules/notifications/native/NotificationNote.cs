namespace Com.Quillmoor.Core.Engine.Notifications.Native;

/// <summary>A notification at the top of the window, which goes when it is tapped or has been there long enough.</summary>
public sealed class NotificationNote : Component
{
    private const string Template = "templates/NotificationNote";

    public Text Title = null!;
    public Text Message = null!;

    /// <summary>In real seconds.</summary>
    public float Lifetime = 6;

    public event Action? Opened;

    public static NotificationNote Show(Transform parent, string title, string message)
    {
        var note = World.Current.Resources.Require<NotificationNote>(Template).Instantiate(parent);
        note.Title.Value = title;
        note.Message.Value = message;
        return note;
    }

    public void Open()
    {
        Opened?.Invoke();
        GameObject.Destroy();
    }

    protected override void Update()
    {
        Lifetime -= World.Clock.RealDeltaTime;
        if (Lifetime <= 0)
            GameObject.Destroy();
    }
}
