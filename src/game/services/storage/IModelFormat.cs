namespace ORV.Services;

/// <summary>One of the forms in which a model is saved.</summary>
internal interface IModelFormat
{
    string Name { get; }

    /// <summary>What follows the model's full type name in the name of its file.</summary>
    string Extension { get; }

    void Write(Stream stream, object model);

    /// <summary>Throws when the content is damaged. <paramref name="heldClearPassword"/> asks for a new save.</summary>
    object Read(Stream stream, Type type, out bool heldClearPassword);
}
