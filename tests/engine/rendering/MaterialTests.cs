/*
 * Checks that a renderer can change its own material without touching its siblings, and that a
 * missing asset is replaced instead of failing the load. Both tests first ship small files and
 * then load them as resources, so the values pass through the real reading of shaders, materials
 * and objects.
 */
namespace SceneEngine.Tests;

public sealed class MaterialTests : EngineTest
{
    [Fact]
    public void ARenderersOwnMaterialIsACopyMadeOnce()
    {
        Ship(
            ("shaders/common/values.inc", "uniform vec4 _Tint = vec4(0.5, 1, 0, 1);\nuniform float _Amount = 2.0;"),
            ("shaders/test.glsl", "#include \"values.inc\""),
            ("wet.xml", "<Material Shader='shaders/test'><Values><ShaderValue Name='_Amount' Number='3' /></Values></Material>"),
            ("rock.xml", "<object><MeshRenderer Material='wet' /></object>"));
        var template = World.Resources.Require<MeshRenderer>("rock");
        // Both instances share one material until OwnMaterial is read. The shader's default of 2
        // is overridden by the file's 3, so 3 in the untouched instance proves that the copy alone
        // became 4.
        var (changed, other) = (template.Instantiate(), template.Instantiate());

        changed.OwnMaterial.SetFloat("_Amount", 4);

        Assert.Same(changed.OwnMaterial, changed.OwnMaterial);
        Assert.Equal((4, 3), (changed.Material!.GetFloat("_Amount"), other.Material!.GetFloat("_Amount")));
        Assert.Equal(new Color(0.5f, 1, 0), changed.Material.GetColor("_Tint"));
        Assert.Equal((true, false), (changed.Material.HasProperty("_Tint"), changed.Material.HasProperty("_Other")));
    }

    [Theory]
    [InlineData("<ModelRenderer Model='gone' />")]
    [InlineData("<AudioSource Clip='gone' />")]
    public void WhatIsMissingGetsAPlaceholderAndOneLine(string component)
    {
        Ship(("thing.xml", $"<object>{component}</object>"));

        var thing = World.Resources.Require<GameObject>("thing").Instantiate();

        var placeholder = (Asset?)thing.GetComponent<ModelRenderer>()?.Model ?? thing.GetComponent<AudioSource>()?.Clip;
        Assert.StartsWith("Missing", placeholder?.Name);
        Assert.Contains("'gone'", Assert.Single(TakeErrors()));
    }
}
