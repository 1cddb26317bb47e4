/*
 * Checks the size of sliced sprites in the world and what a material keeps when its list of values
 * is replaced.
 */
namespace SceneEngine.Tests;

public sealed class WorldSpriteTests : EngineTest
{
    [Fact]
    public void ASlicedSpriteFollowsItsSize()
    {
        var pill = new Sprite(new Texture(40, 40)) { Border = new Edges(10, 10, 10, 10) };
        var renderer = new GameObject().AddComponent(new SpriteRenderer { Sprite = pill });
        Near.Equal(new Vector3(0.4f, 0.4f, 0), renderer.Bounds.Size);

        foreach (float width in new[] { 300, 120 })
        {
            // The size is given in pixels, 100 to a unit, so 300 by 50 becomes 3 by 0.5. Going on
            // to 120 shows that bounds follow a second change too.
            renderer.Size = new Vector2(width, 50);
            Near.Equal(new Vector3(width / 100, 0.5f, 0), renderer.Bounds.Size);
        }
    }

    [Fact]
    public void AListOfValuesKeepsTheTextureThatWasSetBeforeIt()
    {
        var material = new Material { MainTexture = Texture.White, Color = Color.Black };

        // The new list holds a colour but no texture, so only the colour may change.
        material.Values = new Material { Color = Color.Magenta }.Values;

        Assert.Equal((Texture.White, Color.Magenta), (material.MainTexture, material.Color));
    }
}
