/*
 * Adds up draw calls and triangles while a frame is drawn; EndFrame publishes the sums and starts
 * again from zero.
 */
namespace Tavrin.Engine.Desktop;

/// <summary>What the last frame cost the graphics card.</summary>
public sealed class DrawCounts
{
    int calls, triangles;

    public int Calls { get; private set; }
    public int Triangles { get; private set; }

    internal void Add(int count)
    {
        calls++;
        triangles += count;
    }

    internal void EndFrame()
    {
        (Calls, Triangles) = (calls, triangles);
        calls = triangles = 0;
    }
}
