namespace ProtoGen;

/// <summary>A line of the schema that is wrong, or that asks for more than the generator can do.</summary>
internal sealed class SchemaException(int line, string message) : Exception(message)
{
    public int Line => line;
}
