/*
 * Holds a framebuffer whose colour is a texture that shaders can sample. With samples there is a
 * second framebuffer made of renderbuffers: Bind directs drawing to it, and Resolve averages its
 * colour into the texture. CopyTo, Show and ReadPixels resolve by themselves, but whoever samples
 * Color directly must call Resolve first. Copies change the framebuffer bindings and don't restore
 * them, so Bind has to come again before further drawing.
 */
namespace Tavrin.Engine.Desktop;

/// <summary>A picture to draw into, with depth. With several samples a pixel it is drawn apart and then averaged.</summary>
sealed unsafe class GpuTarget
{
    readonly uint framebuffer = Gl.NewFramebuffer();
    /// <summary>
    /// Stays 0 with samples, just as the three sampled names stay 0 without them.
    /// </summary>
    readonly uint depth;
    readonly uint sampledFramebuffer, sampledColor, sampledDepth;

    public GpuTarget(int width, int height, int samples)
    {
        (Width, Height, Samples) = (width, height, samples);
        Color = Gl.NewTexture();
        Gl.BindTexture(Gl.Texture2D, Color);
        Gl.TexImage2D(Gl.Texture2D, 0, Gl.Rgba8, width, height, 0, Gl.Rgba, Gl.UnsignedByte, null);
        Gl.TexParameter(Gl.Texture2D, Gl.MagFilter, Gl.Linear);
        Gl.TexParameter(Gl.Texture2D, Gl.MinFilter, Gl.Linear);
        Gl.TexParameter(Gl.Texture2D, Gl.WrapS, Gl.ClampToEdge);
        Gl.TexParameter(Gl.Texture2D, Gl.WrapT, Gl.ClampToEdge);
        Gl.BindFramebuffer(Gl.Framebuffer, framebuffer);
        Gl.FramebufferTexture2D(Gl.Framebuffer, Gl.ColorAttachment, Gl.Texture2D, Color, 0);
        // With samples the texture's framebuffer gets no depth, since it only receives finished
        // colours. AddRenderbuffer attaches to the framebuffer bound at that moment, so the
        // binding has to come first.
        if (samples == 0)
        {
            depth = AddRenderbuffer(Gl.DepthComponent24, Gl.DepthAttachment);
            return;
        }
        sampledFramebuffer = Gl.NewFramebuffer();
        Gl.BindFramebuffer(Gl.Framebuffer, sampledFramebuffer);
        sampledColor = AddRenderbuffer(Gl.Rgba8, Gl.ColorAttachment);
        sampledDepth = AddRenderbuffer(Gl.DepthComponent24, Gl.DepthAttachment);
    }

    public int Width { get; }
    public int Height { get; }
    public int Samples { get; }
    /// <summary>The texture that holds the picture, after <see cref="Resolve"/>.</summary>
    public uint Color { get; }

    public void Bind()
    {
        Gl.BindFramebuffer(Gl.Framebuffer, Samples > 0 ? sampledFramebuffer : framebuffer);
        Gl.Viewport(0, 0, Width, Height);
    }

    /// <summary>Makes what was drawn readable as a texture.</summary>
    public void Resolve()
    {
        // Without samples, Bind has already sent the drawing into the texture's framebuffer.
        if (Samples == 0) return;
        Gl.BindFramebuffer(Gl.ReadFramebuffer, sampledFramebuffer);
        Gl.BindFramebuffer(Gl.DrawFramebuffer, framebuffer);
        Gl.BlitFramebuffer(0, 0, Width, Height, 0, 0, Width, Height, Gl.ColorBit, Gl.Nearest);
    }

    /// <summary>Into a target of the same size and without samples. Where no graphics card draws, this is far cheaper than drawing it there.</summary>
    public void CopyTo(GpuTarget target)
    {
        Resolve();
        Gl.BindFramebuffer(Gl.ReadFramebuffer, framebuffer);
        Gl.BindFramebuffer(Gl.DrawFramebuffer, target.framebuffer);
        Gl.BlitFramebuffer(0, 0, Width, Height, 0, 0, Width, Height, Gl.ColorBit, Gl.Nearest);
    }

    /// <summary>Takes over what the window shows, which has its size.</summary>
    public void CopyWindow()
    {
        Gl.BindFramebuffer(Gl.ReadFramebuffer, 0);
        Gl.BindFramebuffer(Gl.DrawFramebuffer, framebuffer);
        Gl.BlitFramebuffer(0, 0, Width, Height, 0, 0, Width, Height, Gl.ColorBit, Gl.Nearest);
    }

    /// <summary>Copies the picture into the window.</summary>
    public void Show(int width, int height)
    {
        Resolve();
        Gl.BindFramebuffer(Gl.ReadFramebuffer, framebuffer);
        Gl.BindFramebuffer(Gl.DrawFramebuffer, 0);
        // A scaled target is stretched here: 960×540 shown in 1920×1080 goes through the linear
        // filter, while equal sizes are copied pixel for pixel. OpenGL can't stretch a
        // multisampled source, so Resolve must come before.
        Gl.BlitFramebuffer(0, 0, Width, Height, 0, 0, width, height, Gl.ColorBit, width == Width && height == Height ? Gl.Nearest : Gl.Linear);
    }

    public void ReadPixels(byte[] pixels)
    {
        Resolve();
        Gl.BindFramebuffer(Gl.Framebuffer, framebuffer);
        // The array needs at least Width * Height * 4 bytes, which is not checked here. OpenGL
        // delivers the bottom row first.
        fixed (byte* start = pixels) Gl.ReadPixels(0, 0, Width, Height, Gl.Rgba, Gl.UnsignedByte, start);
    }

    public void Free()
    {
        var color = Color;
        var buffers = stackalloc uint[] { depth, sampledColor, sampledDepth };
        // Names that were never made are 0, which OpenGL skips on deletion, so both kinds of
        // target can pass the full lists.
        var framebuffers = stackalloc uint[] { framebuffer, sampledFramebuffer };
        Gl.DeleteTextures(1, &color);
        Gl.DeleteRenderbuffers(3, buffers);
        Gl.DeleteFramebuffers(2, framebuffers);
    }

    uint AddRenderbuffer(int format, int attachment)
    {
        uint id;
        Gl.GenRenderbuffers(1, &id);
        Gl.BindRenderbuffer(Gl.Renderbuffer, id);
        // Zero samples gives ordinary storage, so one call serves both kinds. It reads Samples,
        // Width and Height, which the constructor must therefore set first.
        Gl.RenderbufferStorageMultisample(Gl.Renderbuffer, Samples, format, Width, Height);
        Gl.FramebufferRenderbuffer(Gl.Framebuffer, attachment, Gl.Renderbuffer, id);
        return id;
    }
}
