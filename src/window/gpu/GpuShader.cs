namespace SceneEngine.Window;

/// <summary>The programs of a shader, with and without bones and lamps, each compiled when it is first needed.</summary>
internal sealed class GpuShader(Shader source) : IDisposable
{
    /// <summary>Lamps light what the sun lights. All else would get a second program just like the first.</summary>
    private readonly bool _isLit = source.Text.Contains("sunshine(");

    private readonly Dictionary<(bool IsSkinned, bool HasLamps), GpuProgram> _programs = [];

    public GpuProgram GetProgram(Shader shader, bool isSkinned, bool hasLamps)
    {
        hasLamps &= _isLit;
        if (!_programs.TryGetValue((isSkinned, hasLamps), out var program))
        {
            string defines = (isSkinned ? "#define SKINNED\n" : "") + (hasLamps ? "#define LAMPS\n" : "")
                + (Desktop.HasGraphicsCard ? "#define GRAPHICS_CARD\n" : "");
            _programs[(isSkinned, hasLamps)] = program = new GpuProgram(shader, defines);
        }
        return program;
    }

    public void Dispose()
    {
        foreach (var program in _programs.Values)
            program.Dispose();
    }
}
