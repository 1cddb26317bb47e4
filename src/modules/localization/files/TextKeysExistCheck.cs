/*
 * Looks up the keys that designers typed into marked fields. Check pools the keys of all
 * languages, then KeysIn walks the fields of each component and asset, going down into nested
 * records. A key that only some languages have passes here and is left to LanguagesAgreeCheck.
 */
using System.Collections;
using System.Reflection;

namespace Com.Quillmoor.Core.Localization.LocaTool;

/// <summary>Every key in a <see cref="TextKeyAttribute"/> field of a component or record has a text.</summary>
public sealed class TextKeysExistCheck : IAssetCheck
{
    public IEnumerable<AssetProblem> Check(AssetSurvey assets)
    {
        var known = assets.Assets<LocalizationDataCollection>()
            .SelectMany(language => language.DataItems, (_, item) => item.Key)
            .ToHashSet();
        return from owner in assets.Components<Component>().Concat<EngineObject>(assets.Assets<Asset>())
               from key in KeysIn(owner)
               where !known.Contains(key)
               select new AssetProblem(owner.Source, $"There is no text '{key}'.");
    }

    private static IEnumerable<string> KeysIn(object owner)
    {
        foreach (var field in DesignerField.Of(owner.GetType()))
        {
            var mark = field.Member.GetCustomAttribute<TextKeyAttribute>();
            foreach (object? value in ValuesOf(field.Get(owner)))
            {
                // An empty field yields no key and so no problem.
                if (mark is not null && value is string { Length: > 0 } key)
                {
                    yield return mark.Prefix + key;
                }
                else if (value is not null && DesignerField.IsRecord(value.GetType()))
                {
                    // Nested fields need marks of their own; the outer field's prefix is not
                    // handed down.
                    foreach (string inner in KeysIn(value))
                        yield return inner;
                }
            }
        }
    }

    /// <summary>
    /// A string is no IList, so it is wrapped as a single value; null becomes one null element,
    /// which KeysIn passes over.
    /// </summary>
    private static IEnumerable ValuesOf(object? content) => content as IList ?? new[] { content };
}
