using System.Globalization;
using System.Runtime.CompilerServices;

namespace ORV.Tests;

internal static class NoCulture
{
    /// <summary>As the game does. Else numbers would look as they do in the country of whoever runs the tests.</summary>
    [ModuleInitializer]
    internal static void Choose() =>
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
}
