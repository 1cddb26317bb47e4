namespace SceneEngine;

/// <summary>The window as the engine sees it: something that can turn what is drawn into pixels.</summary>
internal interface IPhotographer
{
    void Photograph(Camera camera, Texture target);

    Texture CaptureScreen();

    /// <summary>Has another thread join what a shader chooses among, so that the first picture need not.</summary>
    void PrepareLayers(ReadOnlySpan<Texture> layers);

    /// <summary>What the driver has against a shader; none if it compiles.</summary>
    string? Compile(Shader shader);
}
