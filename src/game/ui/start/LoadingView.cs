using static ORV.Services.SystemService;

namespace ORV.Views;

/// <summary>Covers every switch of the game's state, with a hint to read and a bar.</summary>
public sealed class LoadingView : BaseView
{
    private const string LoadingLoca = "LoadingScreen.Loading";
    private const string HintCountLoca = "LoadingScreen.HintCount";
    private const string HintPrefixLoca = "LoadingScreen.HintText";

    public Text HintText = null!;
    public Text LoadingText = null!;
    public Text ProgressText = null!;
    public Slider ProgresSlider = null!;
    public Image Curtain = null!;

    private int _hint;

    public override void OnScreenShow()
    {
        LoadingText.Value = Translate(LoadingLoca);
        _hint = PickHint();
        HintText.Value = Translate(HintPrefixLoca + _hint);
        ProgressText.Value = "";
        ProgresSlider.Value = 0;
        Curtain.Color = UiService.Curtain ?? Color.Clear;
        Listen<LoadingProgressMessage>(OnLoadingProgressUpdateText);
    }

    protected override void Enabled() => World.Rendering.IsCovered = true;

    protected override void Disabled() => World.Rendering.IsCovered = false;

    /// <summary>Never the last one again. The count in the texts is one more than there are hints.</summary>
    private int PickHint()
    {
        if (!int.TryParse(Translate(HintCountLoca), out int count) || count <= 2)
            return 1;

        int hint;
        do
            hint = Random.Shared.Next(1, count);
        while (hint == _hint);
        return hint;
    }

    private void OnLoadingProgressUpdateText(LoadingProgressMessage progress)
    {
        ProgressText.Value = progress.Message;
        ProgresSlider.Value += progress.Progress;
    }
}
