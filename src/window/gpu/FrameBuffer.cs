using System.Runtime.InteropServices;
using Raylib_cs;

namespace SceneEngine.Window;

/// <summary>Lets drawing go into a texture; it adds the depth buffer, and does not own the texture.</summary>
internal sealed class FrameBuffer : IDisposable
{
    private readonly Texture2D _color;
    private readonly uint _id = Rlgl.LoadFramebuffer();

    public FrameBuffer(Texture2D color)
    {
        _color = color;
        uint depth = Rlgl.LoadTextureDepth(color.Width, color.Height, true);
        Rlgl.FramebufferAttach(_id, color.Id, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        Rlgl.FramebufferAttach(_id, depth, FramebufferAttachType.Depth, FramebufferAttachTextureType.Renderbuffer, 0);
    }

    public static void BindWindow() => Bind(0, Raylib.GetRenderWidth(), Raylib.GetRenderHeight());

    public static void Bind(uint id, int width, int height)
    {
        SoftwareDriver.StartPainting();
        Rlgl.EnableFramebuffer(id);
        Rlgl.Viewport(0, 0, width, height);
    }

    /// <summary>Asked for the window's pixels, the software renderer gives one sample of each; a copy gets their mean.</summary>
    public static Raylib_cs.Image ReadWindowResolved()
    {
        const uint ReadTarget = 0x8CA8, DrawTarget = 0x8CA9;
        const int ColorBuffer = 0x4000;
        var (width, height) = (Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        var copy = Raylib.LoadRenderTexture(width, height);
        Rlgl.BindFramebuffer(DrawTarget, copy.Id);
        Blit(0, 0, width, height, 0, 0, width, height, ColorBuffer);
        Rlgl.BindFramebuffer(ReadTarget, copy.Id);
        var image = Raylib.LoadImageFromScreen();
        BindWindow();
        Raylib.UnloadRenderTexture(copy);
        return image;
    }

    public void Bind() => Bind(_id, _color.Width, _color.Height);

    /// <summary>Raylib frees the depth buffer with it.</summary>
    public void Dispose() => Rlgl.UnloadFramebuffer(_id);

    /// <summary>The binding declares this function without its arguments.</summary>
    [DllImport(Raylib.NativeLibName, EntryPoint = "rlBlitFramebuffer")]
    private static extern void Blit(
        int x, int y, int width, int height, int toX, int toY, int toWidth, int toHeight, int buffers);
}
