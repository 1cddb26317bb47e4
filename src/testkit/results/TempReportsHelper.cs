/*
 * Stores one XML file per test in a temp folder under the application's data directory, named
 * after the test's id. CreateTempFolder has to come before the first save; RemoveResult drops one
 * report and RemoveTempFolder all of them. Saving a test again replaces its earlier report.
 */
using System.Xml.Linq;
using UIAutomation.Engine3d;

namespace UIAutomation.TestModule.Core;

/// <summary>Keeps a small report of each test in the data folder, by the test's id.</summary>
public static class TempReportsHelper
{
    /// <summary>
    /// Worked out anew at each use, so it follows the current world, which must exist.
    /// </summary>
    public static string TempFolderPath => Path.Combine(World.Current.Application.DataDirectory, "temp");

    public static void CreateTempFolder() => Directory.CreateDirectory(TempFolderPath);

    public static void RemoveTempFolder()
    {
        // Directory.Delete throws on a missing folder, so the check lets this be called when
        // nothing was saved.
        if (Directory.Exists(TempFolderPath))
            Directory.Delete(TempFolderPath, recursive: true);
    }

    public static void RemoveResult(string id)
    {
        if (File.Exists(PathOf(id)))
            File.Delete(PathOf(id));
    }

    /// <summary>The folder must be there.</summary>
    public static void SaveTempResultsToXmlFile(AutomationUnitTestResult result)
    {
        var test = result.Test;
        (string Name, object? Value)[] values =
        [
            ("ID", test.Id), ("Name", test.MethodName), ("FullName", test.FullName), ("Executed", result.Executed),
            ("Duration", $"{result.Duration:##0.###}"), ("Message", result.Message), ("StackTrace", result.StackTrace),
            ("IsIgnored", result.IsIgnored), ("Logs", result.Logs), ("Outdated", result.Outdated),
            ("ResultState", result.ResultState), ("ParamName", test.ParamName), ("MethodName", test.MethodName),
            ("FullMethodName", test.FullMethodName), ("ClassName", test.ClassName), ("FullClassName", test.FullClassName),
            ("Namespace", test.Namespace), ("Info_FullName", test.FullName), ("Categories", string.Join(',', test.Categories)),
            ("AssemblyPath", test.AssemblyPath), ("Info_ID", test.Id), ("Info_IsIgnored", test.IsIgnored),
        ];
        // A null value becomes an empty element, so all the names are present in each report.
        // Without formatting, no indentation is added between elements.
        new XElement("results", values.Select(value => new XElement(value.Name, StringUtils.XmlText($"{value.Value}"))))
            .Save(PathOf(test.Id), SaveOptions.DisableFormatting);
    }

    /// <summary>
    /// GetFileName drops any directory part: the id "a/b" gives "b.xml", directly in the folder.
    /// </summary>
    private static string PathOf(string id) => Path.Combine(TempFolderPath, Path.GetFileName($"{id}.xml"));
}
