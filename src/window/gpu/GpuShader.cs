namespace SceneEngine.Window;

/// <summary>The two programs of a shader, for rigid and for skinned meshes, each compiled when first needed.</summary>
internal sealed class GpuShader : IDisposable
{
    private GpuProgram? _rigid;
    private GpuProgram? _skinned;

    public GpuProgram GetProgram(Shader shader, bool isSkinned) =>
        isSkinned ? _skinned ??= new GpuProgram(shader, "#define SKINNED\n") : _rigid ??= new GpuProgram(shader, "");

    public void Dispose()
    {
        _rigid?.Dispose();
        _skinned?.Dispose();
    }
}
