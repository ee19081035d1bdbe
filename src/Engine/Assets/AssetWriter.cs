using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;

namespace Tavrin.Engine;

/// <summary>Writes the built form of an asset: the paths that it names, its texts, then its values.</summary>
public sealed class AssetWriter
{
    /// <summary>The first bytes of every built asset.</summary>
    internal const uint Mark = 0x31564154;

    readonly MemoryStream body = new();
    readonly List<string> references = [];
    readonly List<string> texts = [];
    readonly Dictionary<string, int> textIndices = [];

    public void Byte(byte value) => body.WriteByte(value);

    public void Bool(bool value) => body.WriteByte(value ? (byte)1 : (byte)0);

    /// <summary>Small numbers take fewer bytes.</summary>
    public void Int(int value)
    {
        var rest = (uint)(value << 1 ^ value >> 31);
        for (; rest >= 0x80; rest >>= 7) body.WriteByte((byte)(rest | 0x80));
        body.WriteByte((byte)rest);
    }

    public void Float(float value) => Value(value);
    public void Vector(Vector2 value) => Value(value);
    public void Vector(Vector3 value) => Value(value);
    public void Vector(Vector4 value) => Value(value);
    public void Rotation(Quaternion value) => Value(value);
    public void Color(Color value) => Value(value);

    /// <summary>A number or a struct of numbers as it lies in memory.</summary>
    public void Value<T>(T value) where T : unmanaged => body.Write(MemoryMarshal.AsBytes(new ReadOnlySpan<T>(in value)));

    public void Array<T>(ReadOnlySpan<T> values) where T : unmanaged
    {
        Int(values.Length);
        body.Write(MemoryMarshal.AsBytes(values));
    }

    /// <summary>A text; equal ones are stored once.</summary>
    public void Text(string? value)
    {
        if (value == null)
        {
            Int(-1);
            return;
        }
        if (!textIndices.TryGetValue(value, out var index))
        {
            textIndices[value] = index = texts.Count;
            texts.Add(value);
        }
        Int(index);
    }

    /// <summary>Names another asset by its path; null for none.</summary>
    public void Reference(string? path)
    {
        var index = string.IsNullOrEmpty(path) ? -1 : references.IndexOf(path);
        if (index < 0 && !string.IsNullOrEmpty(path))
        {
            index = references.Count;
            references.Add(path);
        }
        Int(index);
    }

    public void Reference(Asset? asset) => Reference(asset?.Path);

    /// <summary>Bytes without a length in front: they reach to the end.</summary>
    public void Rest(ReadOnlySpan<byte> bytes) => body.Write(bytes);

    /// <summary>A part that a reader can skip.</summary>
    public void Block(Action write)
    {
        var start = (int)body.Position;
        Value(0);
        write();
        var end = body.Position;
        body.Position = start;
        Value((int)end - start - sizeof(int));
        body.Position = end;
    }

    internal byte[] Body() => body.ToArray();

    internal byte[] ToBytes()
    {
        var head = new AssetWriter();
        head.Value(Mark);
        head.Strings(references);
        head.Strings(texts);
        head.Rest(body.GetBuffer().AsSpan(0, (int)body.Length));
        return head.Body();
    }

    void Strings(List<string> strings)
    {
        Int(strings.Count);
        foreach (var text in strings) Array<byte>(Encoding.UTF8.GetBytes(text));
    }
}
