namespace ORV.Controller;

/// <summary>Shows what is built in the region that the stage lies in. Where none is named, the model stays as it is.</summary>
public sealed class RegionalModel : Component
{
    private const string Folder = "models/places/";

    /// <summary>Only the one that is shown gets loaded.</summary>
    public List<Style> Styles = [];

    [Inject] private readonly StageService _stageService = null!;

    [Inject]
    public void AfterInject()
    {
        string? region = _stageService.GetCurrentStageDefinition()?.Region;
        if (Styles.Find(style => style.Region == region) is { } style)
            RequireComponent<ModelRenderer>().Model = World.Resources.Require<Model>(Folder + style.Model);
    }

    /// <summary>A region, and the name of its model among the places.</summary>
    [Inline]
    public sealed class Style
    {
        public string Region = "";
        public string Model = "";
    }
}
