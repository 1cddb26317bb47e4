/*
 * Shows a perk's name and icon when a PerkTriggeredEvent arrives and hides them again a few
 * seconds later. OnPerkTriggered fills the banner while it is transparent, switches the object on
 * and starts ShowBanner, which fades it in, holds it and switches it off. The object's own active
 * state is the busy flag, so OnScreenShow has to switch it off before the first perk can show.
 */
namespace ORV.Views;

/// <summary>The banner that names a perk for a moment when it has fired. Others that fire meanwhile get none.</summary>
public sealed class PerkFeedback : Listener
{
    private const string NamePrefix = "Perks.Type_";
    private const float Delay = 1;
    private const float ShownSeconds = 2;
    private const float FadeSpeed = 1.5f;
    private const float SpinSpeed = 20;

    public CanvasGroup CanvasGroup = null!;
    public Text PerkName = null!;
    public Image Spinner = null!;
    public Image Icon = null!;

    [Inject] private readonly ResourceLinkingService _links = null!;
    [Inject] private readonly LocalizationService _localizationService = null!;

    public void OnScreenShow()
    {
        Listen<PerkTriggeredEvent>(OnPerkTriggered);
        GameObject.SetActive(false);
    }

    public void OnScreenHide() => StopListening();

    protected override void Update() => Spinner.Transform.Rotate(new Vector3(0, 0, -SpinSpeed * World.Clock.DeltaTime));

    private void OnPerkTriggered(PerkTriggeredEvent perk)
    {
        if (GameObject.ActiveSelf)
            return;

        CanvasGroup.Alpha = 0;
        PerkName.Value = _localizationService.GetTranslation(NamePrefix + perk.PerkType);
        Icon.Sprite = _links.Get<PerkResourceLink>(perk.PerkType.ToString())?.PerkIcon;
        GameObject.SetActive(true);
        StartRoutine(ShowBanner());
    }

    private IEnumerator<Wait> ShowBanner()
    {
        // FadeSpeed is a rate, so the tween gets its inverse: 1 / 1.5, about 0.67, for either
        // fade.
        var fade = new Tween(1 / FadeSpeed);
        yield return Wait.Seconds(Delay);
        yield return Wait.For(fade.Play(0, 1, alpha => CanvasGroup.Alpha = alpha));
        yield return Wait.Seconds(ShownSeconds);
        yield return Wait.For(fade.Play(1, 0, alpha => CanvasGroup.Alpha = alpha));
        GameObject.SetActive(false);
    }
}
