namespace SceneEngine;

/// <summary>Pictures, texts, controls and layouts need a rectangle, which only a widget has.</summary>
internal sealed class WidgetPlacementCheck : IAssetCheck
{
    public IEnumerable<AssetProblem> Check(AssetSurvey assets) => assets.Components<WidgetComponent>()
        .Where(component => component.Transform is not RectTransform)
        .Select(component => new AssetProblem(component.Source, $"{component} needs a <widget>, not an <object>."));
}
