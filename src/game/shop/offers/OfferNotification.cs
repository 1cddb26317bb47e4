using ORV.Helpers;

namespace ORV.Views;

/// <summary>A note beside the offers' buttons that pops up once, and goes after a few seconds or at the next click.</summary>
public abstract class OfferNotification : Component
{
    private const string PopTrigger = "pop";

    public float TimeOut = 5;
    public GameObject NotificationContent = null!;

    [Animates(PopTrigger)]
    public Animator NotificationAnimator = null!;

    private float _elapsedTime;

    public void Enable()
    {
        GameObject.SetActive(true);
        NotificationContent.SetActive(true);
        NotificationAnimator.SetTrigger(PopTrigger);
    }

    public void Disable() => GameObject.SetActive(false);

    protected override void Update()
    {
        _elapsedTime += World.Clock.DeltaTime;
        if (_elapsedTime >= TimeOut || TouchHelper.IsMouseOrTouchDown())
            Disable();
    }
}
