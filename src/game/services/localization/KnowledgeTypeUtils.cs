namespace ORV.Utils;

/// <summary>The text keys of the kinds of knowledge.</summary>
public static class KnowledgeTypeUtils
{
    public static string GetLocaKey(Proto.KnowledgeType type) => $"Knowledge.{type}";
}
