namespace SceneEngine;

/// <summary>Shows a model at rest, with its own materials unless others are given.</summary>
public class ModelRenderer : MeshRenderer
{
    public Model? Model { get; set; }

    public override Mesh ShownMesh => Model.Exists() ? Model.Mesh : base.ShownMesh;

    private protected override Material GetUsualMaterial(int index) =>
        Model.Exists() && index < Model.Materials.Count ? Model.Materials[index] : base.GetUsualMaterial(index);
}
