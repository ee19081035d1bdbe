namespace Tavrin.Network.Tests;

/// <summary>What the objects of a test tell of themselves. A client process prints it.</summary>
static class Trace
{
    public static readonly List<string> Lines = [];

    public static event Action<string>? Written;

    public static void Write(string line)
    {
        Lines.Add(line);
        Written?.Invoke(line);
    }
}
