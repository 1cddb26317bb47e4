namespace ORV.Ui;

/// <summary>Leads from a screen to the name of its scene, and back.</summary>
public static class ScreenTypeExtension
{
    public static IReadOnlyList<ScreenType> Values { get; } = Enum.GetValues<ScreenType>();

    public static string GetResourceName(this ScreenType screenType) => screenType.ToString();

    public static ScreenType GetByResourceName(string name)
    {
        if (Enum.IsDefined(typeof(ScreenType), name))
            return Enum.Parse<ScreenType>(name);

        LoggingService.LogError($"No screentype found for resource {name}");
        return ScreenType.None;
    }
}
