/*
 * Reads the pixels of the window's own framebuffer, makes them opaque and writes them as a PNG; a
 * failed write is logged instead of thrown.
 */
namespace Tavrin.Engine.Desktop;

/// <summary>Saves what the window shows.</summary>
static unsafe class Screenshot
{
    public static void Save(string file)
    {
        var (width, height) = (Screen.Width, Screen.Height);
        var pixels = new byte[width * height * 4];
        Gl.BindFramebuffer(Gl.Framebuffer, 0);
        fixed (byte* start = pixels) Gl.ReadPixels(0, 0, width, height, Gl.Rgba, Gl.UnsignedByte, start);
        // Nothing shines through a window.
        for (var i = 3; i < pixels.Length; i += 4) pixels[i] = 255;
        try
        {
            // The full path gives even a bare file name a folder, and a folder that exists already
            // is left alone.
            Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
            File.WriteAllBytes(file, Png.Encode(width, height, pixels));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error($"The picture {file} could not be saved: {error.Message}");
        }
    }
}
