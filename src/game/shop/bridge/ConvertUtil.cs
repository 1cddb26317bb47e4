/*
 * Copies between the game's lists and foreign arrays one element at a time. On the way out each
 * value gets a new proxy that fills itself by Init; on the way back Walk hands out each element as
 * an Object, from which the record or text is made.
 */
namespace RuntimeSDK;

/// <summary>Turns the game's lists into foreign ones and back, in the same order.</summary>
public static class ConvertUtil
{
    public static Array Convert<TInput, T>(List<TInput> values)
        where T : Object, IEngine<TInput>, new()
    {
        var array = new Array();
        foreach (var value in values)
        {
            var proxy = new T();
            proxy.Init(value);
            array.Add(proxy);
        }

        return array;
    }

    public static List<T> Convert<T>(Array array)
        where T : INative, new()
    {
        List<T> records = [];
        foreach (var proxy in Walk(array))
        {
            records.Add(new T());
            records[^1].Init(proxy);
        }

        return records;
    }

    public static List<string> Convert(Array array) => [.. Walk(array).Select(proxy => new String(proxy).ToSceneType())];

    public static IEnumerable<Object> Walk(Array array)
    {
        // Runs only as the caller enumerates, and asks the foreign list for its size again before
        // each step.
        for (int index = 0; index < array.GetCount(); index++)
            yield return array.Get(index);
    }
}
