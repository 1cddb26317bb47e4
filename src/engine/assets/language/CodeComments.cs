using System.Reflection;
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace SceneEngine;

/// <summary>The summaries above classes and members, from the files that the compiler writes beside each assembly.</summary>
internal sealed partial class CodeComments
{
    private readonly Dictionary<Assembly, Dictionary<string, string>> _known = [];

    /// <summary>Empty for a member without one.</summary>
    public string Of(MemberInfo member)
    {
        string owner = (member as Type ?? member.DeclaringType!).FullName!.Replace('+', '.');
        string id = member switch
        {
            Type => $"T:{owner}",
            FieldInfo => $"F:{owner}.{member.Name}",
            _ => $"P:{owner}.{member.Name}",
        };
        return In(member.Module.Assembly).GetValueOrDefault(id, "");
    }

    private Dictionary<string, string> In(Assembly assembly)
    {
        if (_known.TryGetValue(assembly, out var summaries))
            return summaries;

        string file = Path.Combine(AppContext.BaseDirectory, assembly.GetName().Name + ".xml");
        return _known[assembly] = !File.Exists(file) ? [] : XmlFile.Load(file).Descendants("member")
            .Where(member => member.Element("summary") is not null)
            .ToDictionary(member => member.Attribute("name")!.Value, member => Flatten(member.Element("summary")!));
    }

    /// <summary>A reference to other code becomes the last part of its name.</summary>
    private static string Flatten(XElement summary)
    {
        foreach (var reference in summary.Descendants().Where(inner => inner.IsEmpty).ToList())
            reference.ReplaceWith((reference.FirstAttribute?.Value ?? "").Split('(')[0].Split('.', ':')[^1]);
        return Blanks().Replace(summary.Value, " ").Trim();
    }

    [GeneratedRegex(@"\s+")]
    private static partial Regex Blanks();
}
