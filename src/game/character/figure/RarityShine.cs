/*
 * Prepares a weapon's material once and then animates it for as long as the renderer exists. The
 * constructor writes the rarity's textures and colours into the material; ShinyWpn must then be
 * run as a coroutine, and its tween feeds SetAmount. Shader properties are found by name, and one
 * the material lacks is skipped.
 */
namespace ORV.Controller;

/// <summary>Sends a gleam in the colours of its rarity over a weapon every few real seconds.</summary>
internal sealed class RarityShine
{
    private const float MinSpeed = 0.2f;
    private const float MaxSpeed = 1;
    private const float FirstPause = 0.5f;
    private const int ShortestPause = 4;
    private const int LongestPause = 9;

    private readonly MeshRenderer _renderer;
    private readonly Material _material;

    public RarityShine(MeshRenderer renderer, ItemRarityResourceLink look)
    {
        _renderer = renderer;
        _material = renderer.OwnMaterial;
        Set("_DissolveMap", look.DissolveMap, _material.SetTexture);
        // A ramp takes the place of the three single colours, which are then left as the material
        // has them.
        if (look.ColorRamp.Exists())
        {
            Set("_UseEdgeColorRamp", 1f, _material.SetFloat);
            Set("_EdgeColorRamp", look.ColorRamp, _material.SetTexture);
            return;
        }

        Set("_GlowColor", look.Color, _material.SetColor);
        Set("_OuterEdgeColor", look.OuterColor, _material.SetColor);
        Set("_InnerEdgeColor", look.InnerColor, _material.SetColor);
    }

    public IEnumerator<Wait> ShinyWpn()
    {
        yield return Wait.RealSeconds(FirstPause);
        while (_renderer.Exists())
        {
            // The speed is drawn between 0.2 and 1 and turned into a length: 1 / 0.2 gives 5, 1 /
            // 1 gives 1.
            var sweep = new Tween(1 / RandomStream.Shared.Range(MinSpeed, MaxSpeed)) { UseRealTime = true };
            yield return Wait.For(sweep.Play(SetAmount));
            // Counted from the end of the sweep, so it comes on top of the sweep's own length.
            yield return Wait.RealSeconds(RandomStream.Shared.Range(ShortestPause, LongestPause + 1));
        }
    }

    private void SetAmount(float amount)
    {
        if (_material.HasProperty("_DissolveAmount"))
            _material.SetFloat("_DissolveAmount", amount);
    }

    private void Set<T>(string property, T value, Action<string, T> set)
    {
        if (_material.HasProperty(property))
            set(property, value);
    }
}
