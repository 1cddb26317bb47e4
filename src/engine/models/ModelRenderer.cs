namespace SceneEngine;

/// <summary>Shows a model at rest, with its own materials unless others are given.</summary>
public class ModelRenderer : MeshRenderer
{
    public Model? Model
    {
        get;
        set
        {
            field = value;
            ForgetBox();
        }
    }

    /// <summary>Takes the place of the shader in the model's own materials.</summary>
    public Shader? Shader { get; set; }

    public override Mesh ShownMesh => Model.Exists() ? Model.Mesh : base.ShownMesh;

    internal override bool IsAtRest => GameObject.IsStatic && Model.Exists();

    protected override void Created()
    {
        for (int i = 0; Shader.Exists() && i < MaterialCount; i++)
            GetOwnMaterial(i).Shader = Shader;
    }

    private protected override Material GetUsualMaterial(int index) =>
        Model.Exists() && index < Model.Materials.Count ? Model.Materials[index] : base.GetUsualMaterial(index);
}
