/*
 * Checks the codec against protoc in both directions, using filled messages from SampleMessages.
 * TextLines turns an object into protobuf's text format, which is the common ground: protoc prints
 * it when decoding and reads it when encoding. RunProtoc starts the compiler for one conversion
 * and passes the data through its standard streams.
 */
using System.Collections;
using System.Diagnostics;
using System.Globalization;
using System.Text;
using static ORV.Proto.Tests.Wire;

namespace ORV.Proto.Tests;

/// <summary>The standard compiler, which shares no code with ours, must agree on the name and value of every field.</summary>
public class ProtocWitnessTests
{
    /// <summary>The messages that no other one holds: the envelope and the request bodies. They reach all the rest.</summary>
    public static TheoryData<Type> Roots()
    {
        var messages = typeof(GodMessage).Assembly.GetTypes().Where(type => type.BaseType == typeof(Extensible)).ToList();
        // A list property counts as its element type, any other as its own type; what no property
        // mentions is a root.
        var held = messages.SelectMany(type => type.GetProperties())
            .Select(property => property.PropertyType.GenericTypeArguments.FirstOrDefault(property.PropertyType));
        return [.. messages.Except(held)];
    }

    [Theory]
    [MemberData(nameof(Roots))]
    public async Task ProtocReadsWhatWeWrite(Type type)
    {
        object message = new SampleMessages(_ => 2).Make(type);

        // The type's full name, namespace included, serves as the message name, so the namespace
        // has to equal the schema's package.
        string text = Encoding.UTF8.GetString(await RunProtoc($"--decode={type}", Codec.Serialize(message)));

        // Protoc prints by field number and we by declaration; the order is settled by the bytes in the test below.
        Assert.Equal(TextLines(message).Order(), text.TrimEnd().Split('\n', StringSplitOptions.TrimEntries).Order());
    }

    [Theory]
    [MemberData(nameof(Roots))]
    public async Task WeReadAndWriteWhatProtocWrites(Type type)
    {
        object message = new SampleMessages(_ => 2).Make(type);

        byte[] bytes = await RunProtoc($"--encode={type}", Encoding.UTF8.GetBytes(string.Join('\n', TextLines(message))));

        Assert.Equal(TextLines(message), TextLines(Codec.Deserialize(bytes, null, type)));
        // Equal bytes also prove that our fields come in protoc's order.
        Assert.Equal(bytes, Codec.Serialize(message));
    }

    private static IEnumerable<string> TextLines(object message) =>
        message.GetType().GetProperties().SelectMany(property => TextLines(property.Name, property.GetValue(message)));

    /// <summary>
    /// Recursion flattens sub-messages into an opening line, their fields and a closing brace.
    /// Enums reach the last case and print their constant's name, as the text format expects.
    /// </summary>
    private static IEnumerable<string> TextLines(string name, object? value) => value switch
    {
        IList list => list.Cast<object>().SelectMany(element => TextLines(name, element)),
        Extensible => [$"{name} {{", .. TextLines(value), "}"],
        string text => [$"{name}: \"{string.Concat(Encoding.UTF8.GetBytes(text).Select(Escape))}\""],
        bool flag => [$"{name}: {(flag ? "true" : "false")}"],
        _ => [string.Create(CultureInfo.InvariantCulture, $"{name}: {value}")],
    };

    /// <summary>
    /// Bytes beyond ASCII become octal: ß is C3 9F and gives \303\237. Quotes and backslashes pass
    /// unescaped, so sample texts must not contain them.
    /// </summary>
    private static string Escape(byte value) => value < 0x80 ? $"{(char)value}" : $"\\{Convert.ToString(value, 8)}";

    private static async Task<byte[]> RunProtoc(string mode, byte[] input)
    {
        using var process = Process.Start(new ProcessStartInfo(BuildPaths.Protoc, [mode, Path.GetFileName(BuildPaths.Schema)])
        {
            WorkingDirectory = Path.GetDirectoryName(BuildPaths.Schema),
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        using var output = new MemoryStream();
        // Both outputs are read before the input is written; otherwise a full pipe could leave the
        // two processes waiting for each other.
        var copying = process.StandardOutput.BaseStream.CopyToAsync(output);
        var complaints = process.StandardError.ReadToEndAsync();
        await process.StandardInput.BaseStream.WriteAsync(input);
        // Protoc reads until its input ends, so without this it would never finish.
        process.StandardInput.Close();
        await Task.WhenAll(copying, process.WaitForExitAsync());

        Assert.Equal("", await complaints);
        Assert.Equal(0, process.ExitCode);
        return output.ToArray();
    }
}
