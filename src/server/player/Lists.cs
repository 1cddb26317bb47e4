namespace ORV.Server;

/// <summary>The look-ups that the player's lists and the data's tables need again and again.</summary>
internal static class Lists
{
    public static T FindOrAdd<T>(this List<T> list, Predicate<T> matches, Func<T> create) where T : class
    {
        if (list.Find(matches) is { } found)
            return found;

        list.Add(create());
        return list[^1];
    }

    public static void AddOnce(this List<string> list, string entry)
    {
        if (!list.Contains(entry))
            list.Add(entry);
    }

    /// <summary>The entry that a request names, or else the request is refused with the code.</summary>
    public static T Require<T>(this IEnumerable<T> entries, Func<T, bool> matches, string code) where T : class =>
        entries.FirstOrDefault(matches) ?? throw new Refusal(code);

    /// <summary>The definition that a request names; one that the data lacks means that the client's data is stale.</summary>
    public static T Require<T>(this IReadOnlyDictionary<string, T> definitions, string? type) where T : class =>
        definitions.GetValueOrDefault(type ?? "") ?? throw new Refusal(ErrorCodes.DefinitionNotFound);

    public static T Pick<T>(this Random random, IReadOnlyList<T> choices) => choices[random.Next(choices.Count)];
}
