/*
 * Gathers the input names of all surveyed shaders into one set, then reports names from marked
 * static fields, marked component fields and material values that are missing from it. A name
 * passes if any shader declares it, even one that the material does not use.
 */
using System.Reflection;

namespace SceneEngine;

/// <summary>Each name that code or a material sets is an input of a shader: a value that nothing reads moves nothing.</summary>
internal sealed class ShaderInputCheck : IAssetCheck
{
    private const BindingFlags Any = BindingFlags.Public | BindingFlags.NonPublic;

    public IEnumerable<AssetProblem> Check(AssetSurvey assets)
    {
        var known = assets.Assets<Shader>().SelectMany(shader => shader.Inputs).Select(input => input.Name).ToHashSet();
        // Without shaders to compare with, every name would count as unknown, so nothing is
        // reported.
        if (known.Count == 0)
            return [];
        // Static fields belong to no asset, so they need no instance to read and get a general
        // source in place of a file's own.
        var constants =
            from type in TypeCatalogue.All
            from field in Marked(type, BindingFlags.Static | BindingFlags.DeclaredOnly)
            select (Name: field.GetValue(null), Owner: type.Name, Source: new SourceLocation("shaders", 0));
        var fields =
            from component in assets.Components<Component>()
            from field in Marked(component.GetType(), BindingFlags.Instance)
            select (Name: field.GetValue(component), Owner: component.GetType().Name, component.Source);
        var values =
            from material in assets.Assets<Material>()
            from value in material.Values
            select (Name: (object?)value.Name, Owner: nameof(Material), material.Source);
        // The type test drops fields that hold null; the queries run only as the caller
        // enumerates.
        return constants.Concat(fields).Concat(values)
            .Where(use => use.Name is string name && !known.Contains(name))
            .Select(use => new AssetProblem(use.Source, $"{use.Owner} sets '{use.Name}', which no shader has."));
    }

    private static IEnumerable<FieldInfo> Marked(Type type, BindingFlags kind) =>
        type.GetFields(Any | kind).Where(
            field => field.FieldType == typeof(string) && field.IsDefined(typeof(ShaderInputAttribute)));
}
