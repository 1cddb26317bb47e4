/*
 * Drives the material of a wave from curves over one repeating round. The base class advances the
 * round and both scroll offsets, and calls Show in each late update while the renderer is enabled.
 */
namespace ORV.StageGenerator.Modules.Water;

/// <summary>Runs a wave up the shore and back, and lets its foam come and go.</summary>
public class WaveScript() : CounterScroll(0.1f)
{
    public const int WaveScriptRenderQueue = 3510;

    [ShaderInput] private const string WaveAlphaAnimatorKey = "_WaveAlpha";
    [ShaderInput] private const string GroundAlphaName = "_GroundAlpha";

    [ShaderInput] public string textureName = "_MainTex";
    [ShaderInput] public string textureName2 = "_SecondTex";
    [ShaderInput] public string vertexName = "_VertexPos";
    public Curve vertexPos = new();
    public Curve waveAlphaCurve = new();
    public float groundAlpha = 1;

    protected override void Started()
    {
        // Has to come first: the base finds the renderer through which Material is reached.
        base.Started();
        // Written only here, so a later change of groundAlpha does not reach the material.
        Material.SetFloat(GroundAlphaName, groundAlpha);
    }

    protected override void Show(float distance, Vector2 firstOffset, Vector2 secondOffset)
    {
        var material = Material;
        material.RenderQueue = WaveScriptRenderQueue;
        material.SetFloat(vertexName, vertexPos.Evaluate(distance));
        material.SetTextureOffset(textureName, firstOffset);
        material.SetTextureOffset(textureName2, secondOffset);
        material.SetFloat(WaveAlphaAnimatorKey, waveAlphaCurve.Evaluate(distance));
    }
}
