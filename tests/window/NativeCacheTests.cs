/*
 * Fills a cache for three meshes, one kept, one destroyed and one left to the collector, and
 * checks which streams are disposed.
 */
using System.Runtime.CompilerServices;

namespace SceneEngine.Window.Tests;

public sealed class NativeCacheTests
{
    [Fact]
    public void FreesWhatWasDestroyedOrCollectedAndNothingElse()
    {
        using var cache = new NativeCache<Mesh, MemoryStream>(_ => new MemoryStream());
        var (kept, destroyed) = (new Mesh(), new Mesh());
        // CanRead turns false once a MemoryStream is disposed.
        MemoryStream[] natives = [cache[kept], cache[destroyed], OfAForgottenMesh(cache)];

        destroyed.DestroyNow();
        GC.Collect();
        cache.ReleaseUnused();

        Assert.Equal([true, false, false], natives.Select(native => native.CanRead));
        Assert.Same(natives[0], cache[kept]);
        // Keeps the mesh reachable during the collection, so that only its destruction can explain
        // the release.
        GC.KeepAlive(destroyed);
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    private static MemoryStream OfAForgottenMesh(NativeCache<Mesh, MemoryStream> cache) => cache[new Mesh()];
}
