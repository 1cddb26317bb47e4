namespace SceneEngine;

/// <summary>Shows its object to the cameras while it is switched on.</summary>
public abstract class Renderer : Component
{
    private readonly List<Material> _copies = [];

    /// <summary>
    /// One for each part of the mesh, shared with whoever else uses them. Missing ones are the renderer's usual.
    /// </summary>
    public List<Material?> Materials { get; set; } = [];

    /// <summary>The first of <see cref="Materials"/>.</summary>
    [Designer]
    public Material? Material
    {
        get => Materials is [var first, ..] ? first : null;
        set => SetMaterial(0, value);
    }

    /// <summary>The first material, for changing this object alone.</summary>
    public Material OwnMaterial => GetOwnMaterial(0);

    public virtual int MaterialCount => 1;

    public bool CastsShadows { get; set; } = true;

    /// <summary>Within a render queue, higher orders are drawn over lower ones, whatever their distance.</summary>
    public int SortingOrder { get; set; }

    /// <summary>The box in the world around what is drawn.</summary>
    public abstract Bounds Bounds { get; }

    /// <summary>Its place in <see cref="RendererList"/>; below 0 while it is switched off.</summary>
    internal int Slot { get; set; } = -1;

    /// <summary>Whether <see cref="Bounds"/> will never change.</summary>
    internal virtual bool IsAtRest => false;

    /// <summary>What a part is drawn with. A change to it shows on all that share it.</summary>
    public Material GetMaterial(int index) =>
        index < Materials.Count && Materials[index] is { } material && material.Exists() ? material : GetUsualMaterial(index);

    public void SetMaterial(int index, Material? material)
    {
        while (Materials.Count <= index)
            Materials.Add(null);
        Materials[index] = material;
    }

    /// <summary>Swaps a shared material for a copy the first time it is asked for.</summary>
    public Material GetOwnMaterial(int index)
    {
        var material = GetMaterial(index);
        if (_copies.Contains(material))
            return material;

        var copy = material.Copy();
        _copies.Add(copy);
        SetMaterial(index, copy);
        return copy;
    }

    /// <summary>Adds what it shows; called only when its bounds are in view.</summary>
    internal abstract void Draw(RenderList list);

    protected override void Enabled() => World.Rendering.Renderers.Add(this);

    protected override void Disabled() => World.Rendering.Renderers.Remove(this);

    /// <summary>To be called when something else is shown than before.</summary>
    private protected void ForgetBox()
    {
        if (Slot >= 0)
            World.Rendering.Renderers.Slots[Slot].RestingBox = null;
    }

    private protected virtual Material GetUsualMaterial(int index) => World.Rendering.GetPlainMaterial(Shader.SpritePath);
}
