using System.Text;

namespace Tavrin.Engine;

/// <summary>A file that the game reads itself.</summary>
public sealed class TextAsset(byte[] bytes) : Asset
{
    public byte[] Bytes { get; } = bytes;
    public string Text => field ??= Encoding.UTF8.GetString(Bytes);
}
