using Com.Quillmoor.Core.Localization.LocaTool;

namespace ORV.Views;

/// <summary>The parrot behind a counter: each visit, and each click on him, brings another pose and another line.</summary>
public sealed class Salesman : Component
{
    public Image Bird = null!;
    public Text Line = null!;

    /// <summary>Switched off and on, so that it pops up anew.</summary>
    public GameObject Bubble = null!;
    public Button Button = null!;
    public List<Sprite> Poses = [];
    [TextKey(LocalizationService.KeyPrefix)] public List<string> Lines = [];

    [Inject] private readonly LocalizationService _localizationService = null!;

    private int _next;

    public void Greet()
    {
        Button.OnClick.SetListener(Speak);
        Speak();
    }

    private void Speak()
    {
        Bird.Sprite = Poses[_next % Poses.Count];
        Line.Value = _localizationService.GetTranslation(Lines[_next % Lines.Count]);
        Bubble.SetActive(false);
        Bubble.SetActive(true);
        _next++;
    }
}
