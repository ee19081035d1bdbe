using Raylib_cs;

namespace Tavrin.Engine.Desktop;

/// <summary>Saves what the window shows.</summary>
static unsafe class Screenshot
{
    public static void Save(string file)
    {
        var (width, height) = (Screen.Width, Screen.Height);
        var pixels = new byte[width * height * 4];
        fixed (byte* start = pixels)
        {
            Gl.BindFramebuffer(Gl.Framebuffer, 0);
            Gl.ReadPixels(0, 0, width, height, Gl.Rgba, Gl.UnsignedByte, start);
            // Nothing shines through a window.
            for (var i = 3; i < pixels.Length; i += 4) pixels[i] = 255;
            var image = new Raylib_cs.Image { Data = start, Width = width, Height = height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8 };
            var upright = Raylib.ImageCopy(image);
            Raylib.ImageFlipVertical(ref upright);
            Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
            if (!Raylib.ExportImage(upright, file)) EngineLog.Error($"The picture {file} could not be saved.");
            Raylib.UnloadImage(upright);
        }
    }
}
