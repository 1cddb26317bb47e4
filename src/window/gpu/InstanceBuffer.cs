using Raylib_cs;

namespace SceneEngine.Window;

/// <summary>The matrices and tints of everything in one picture, on the graphics card.</summary>
internal sealed unsafe class InstanceBuffer : IDisposable
{
    private const uint FirstLocation = 6;

    private static readonly int[] Layout = [4, 4, 4, 4, 4, 4];

    private uint _buffer;
    private int _capacity;

    public void Upload(ReadOnlySpan<Instance> instances)
    {
        if (instances.Length > _capacity)
        {
            Dispose();
            _capacity = instances.Length * 2;
            _buffer = Rlgl.LoadVertexBuffer(null, _capacity * sizeof(Instance), true);
        }
        fixed (Instance* data = instances)
            Rlgl.UpdateVertexBuffer(_buffer, data, instances.Length * sizeof(Instance), 0);
    }

    /// <summary>Makes the bound vertex array read its instances from the given one on.</summary>
    public void Attach(int first)
    {
        Rlgl.EnableVertexBuffer(_buffer);
        GpuMesh.Describe(FirstLocation, Layout, sizeof(Instance), first * sizeof(Instance), divisor: 1);
    }

    public void Dispose() => Rlgl.UnloadVertexBuffer(_buffer);
}
