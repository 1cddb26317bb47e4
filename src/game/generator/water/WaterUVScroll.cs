namespace ORV.StageGenerator.Modules.Water;

/// <summary>Moves the two patterns that make the water glint where they meet.</summary>
public class WaterUVScroll() : CounterScroll(0.05f)
{
    public float offset = 0.5f;
    [ShaderInput] public string textureSparkle1 = "_Sparkle1";
    [ShaderInput] public string textureSparkle2 = "_Sparkle2";

    protected override void Show(float distance, Vector2 firstOffset, Vector2 secondOffset)
    {
        Material.SetTextureOffset(textureSparkle1, firstOffset + new Vector2(offset, 0));
        Material.SetTextureOffset(textureSparkle2, secondOffset + new Vector2(offset + 0.1f, 0.1f));
    }
}
