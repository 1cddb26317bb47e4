/*
 * Regenerates the code beside a schema and prints the changed paths; it exits with 0 on success, 1
 * on a schema error and 2 on wrong arguments or a missing schema.
 */
using ProtoGen;

string schemaPath = args is [var path] ? path : "src/protocol/orv.proto";
if (args.Length > 1 || !File.Exists(schemaPath))
{
    Console.Error.WriteLine("Usage, from the root of the repository: dotnet run --project tools/ProtoGen [schema.proto]");
    return 2;
}

try
{
    var changed = new GeneratedFolder(schemaPath).Update();
    Console.WriteLine(changed.Count == 0 ? "Everything was up to date." : string.Join('\n', changed));
    return 0;
}
catch (SchemaException error)
{
    Console.Error.WriteLine($"{schemaPath}({error.Line}): {error.Message}");
    return 1;
}
