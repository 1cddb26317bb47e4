/*
 * Compares what scripts ask for with what the assets offer. Check reads the wanted names from the
 * assembly's ScriptName attributes, gathers (kind, name) pairs for each root and for the localized
 * texts, and looks up the names of each host's graph in the sets within its reach. It also reports
 * graph fields left null against their declared type, and stage start events in scenes that lack a
 * loader. As an iterator it does nothing until the caller enumerates it.
 */
using System.Reflection;
using Com.Quillmoor.Core.Localization.LocaTool;
using ORV.StoryStage;
using static ORV.Objectives.StageObjective;

namespace ORV.Flow;

/// <summary>Every name that a graph uses is in its stage, the screens or the templates, and its variables are set.</summary>
public sealed class ScriptNamesCheck : IAssetCheck
{
    private const string ObjectiveTitlePrefix = $"Objectives.Title_{nameof(ObjectiveType.ManualObjective)}_";

    private readonly NullabilityInfoContext _nullability = new();

    public IEnumerable<AssetProblem> Check(AssetSurvey assets)
    {
        var used = typeof(FlowGraph).Assembly.GetCustomAttributes<ScriptNameAttribute>().ToList();
        var texts = TextsOf(assets).ToHashSet();
        // Gathered once for each root, since many hosts share roots and differ only in which of
        // them they reach.
        var offered = assets.Roots.ToDictionary(root => root, root => NamesIn(root).ToHashSet());
        foreach (var host in assets.Components<FlowHost>())
        {
            var inReach = InReachOf(host, assets).Select(root => offered[root]).Append(texts).ToList();
            // A name recorded for a base graph is also checked for hosts of derived graphs: one in
            // ParrotLesson counts for Trigger_Tutorial_AutoTrash.
            foreach (var name in used.Where(name => name.Graph.IsInstanceOfType(host.Graph)))
            {
                // A text is looked up without the line breaks of its key.
                string sought = name.Kind == NameKind.TextKey ? name.Name.Replace("\n", "") : name.Name;
                if (!inReach.Exists(names => names.Contains((name.Kind, sought))))
                    yield return new AssetProblem(name.Where, $"{Describe(name.Kind)} '{name.Name}' for {host.Source.File}.");
            }

            foreach (var field in DesignerField.Of(host.Graph.GetType()).Where(field => IsLeftOut(field, host.Graph)))
                yield return new AssetProblem(host.Source, $"{host.Graph.GetType().Name}.{field.Name} must be set.");
        }

        // In a template the battle sets the loader.
        foreach (var start in assets.Scenes.Values.SelectMany(roots => roots)
                     .SelectMany(root => root.GetComponentsInChildren<Flow_StageLoadedEvent>(includeInactive: true))
                     .Where(start => !start.StageLoader.Exists()))
        {
            yield return new AssetProblem(start.Source, "Without a StageLoader this event never comes.");
        }
    }

    private static string Describe(NameKind kind) => kind switch
    {
        NameKind.Key => "Nothing is published as",
        NameKind.Message => "Nothing sends the message",
        NameKind.ObjectName => "No object is named",
        NameKind.Animation => "No animator knows",
        NameKind.Objective => "There is no title of the objective",
        _ => "There is no text",
    };

    /// <summary>The script of a stage cannot reach into other stages; any other may play anywhere.</summary>
    private static IEnumerable<GameObject> InReachOf(FlowHost host, AssetSurvey assets)
    {
        var stages = assets.Scenes.Where(scene => scene.Value.Any(root => root.GetComponent<AbstractStageLoader>().Exists()));
        // The key is null when no stage scene has the host's root, as for a template or a screen;
        // such a host reaches all roots.
        if (stages.FirstOrDefault(scene => scene.Value.Contains(host.Transform.Root.GameObject)).Key is not { } own)
            return assets.Roots;

        // Scenes named by one StageResourceLink count as one stage. The host's own scene is
        // appended so that a stage without a link still reaches itself.
        var sameStage = assets.Assets<StageResourceLink>().Where(link => link.Scenes.Contains(own))
            .SelectMany(link => link.Scenes).Append(own).ToHashSet();
        // Takes away only the roots of other stages, so whatever belongs to no stage stays in
        // reach.
        return assets.Roots.Except(stages.Where(scene => !sameStage.Contains(scene.Key)).SelectMany(scene => scene.Value));
    }

    private static IEnumerable<(NameKind, string)> TextsOf(AssetSurvey assets)
    {
        // Offered to each graph, because no publisher in the assets needs to carry this key.
        yield return (NameKind.Key, FlowService.CameraKey);
        foreach (var item in assets.Assets<LocalizationDataCollection>().SelectMany(language => language.DataItems))
        {
            // Cuts the common prefix by its length; Min keeps a shorter key from throwing and
            // leaves it empty.
            string key = item.Key[Math.Min(item.Key.Length, LocalizationService.KeyPrefix.Length)..];
            yield return (NameKind.TextKey, key);
            // Such a key is offered twice: "Objectives.Title_ManualObjective_Boat" as that text
            // key, and as the objective "Boat".
            if (key.StartsWith(ObjectiveTitlePrefix, StringComparison.Ordinal))
                yield return (NameKind.Objective, key[ObjectiveTitlePrefix.Length..]);
        }
    }

    private static IEnumerable<(NameKind, string)> NamesIn(GameObject root) => RequiredFieldsCheck.WithTemplates([root])
        .SelectMany(tree => tree.GetComponentsInChildren<Component>(includeInactive: true))
        .SelectMany(NamesOf);

    /// <summary>
    /// The first matching case wins, and an Animator without a graph falls to the last. That one
    /// takes string fields whose names start with "Flow" as messages, such as FlowClickEventName of
    /// FlowButtonListener, so renaming such a field hides its message from the check.
    /// </summary>
    private static IEnumerable<(NameKind, string)> NamesOf(Component component) => component switch
    {
        Transform place => [(NameKind.ObjectName, place.Name), (NameKind.ObjectName, place.Name + "(Clone)")],
        FlowReferencePublisher publisher => [(NameKind.Key, publisher.Key)],
        StoryStagePoiPosition marker => [(NameKind.Key, marker.FlowReferenceKey)],
        Animator { Graph: { } graph } => graph.Parameters.Select(parameter => parameter.Name)
            .Concat(graph.AllStates.Select(state => state.Name)).Select(name => (NameKind.Animation, name)),
        _ => DesignerField.Of(component.GetType())
            .Where(field => field.Type == typeof(string) && field.Name.StartsWith("Flow", StringComparison.Ordinal))
            .Select(field => (NameKind.Message, (string?)field.Get(component) ?? "")),
    };

    /// <summary>
    /// A field declared as Texture with null! counts as left out while it is null; one declared as
    /// Texture? may stay empty.
    /// </summary>
    private bool IsLeftOut(DesignerField field, FlowGraph graph) =>
        field.Member is FieldInfo member && field.Get(graph) is null
        && _nullability.Create(member).ReadState == NullabilityState.NotNull;
}
