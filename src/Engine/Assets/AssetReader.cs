using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace Tavrin.Engine;

/// <summary>Reads what an <see cref="AssetWriter"/> wrote. Damaged bytes throw <see cref="InvalidDataException"/>, wherever the damage lies.</summary>
public sealed class AssetReader
{
    readonly ReadOnlyMemory<byte> bytes;
    readonly string[] texts = [];
    int position;

    internal AssetReader(string path, ReadOnlyMemory<byte> bytes, bool isRaw)
    {
        Path = path;
        this.bytes = bytes;
        if (isRaw) return;
        if (Value<uint>() != AssetWriter.Mark) throw new InvalidDataException("This is no built asset.");
        References = Strings();
        texts = Strings();
    }

    /// <summary>The path of the asset that is being read.</summary>
    public string Path { get; }

    /// <summary>The paths of all assets that this one names.</summary>
    public IReadOnlyList<string> References { get; } = [];

    int Left => bytes.Length - position;

    public byte Byte() => Take(1)[0];

    public bool Bool() => Byte() != 0;

    public int Int()
    {
        uint value = 0;
        for (var shift = 0; shift < 35; shift += 7)
        {
            var part = Byte();
            value |= (uint)(part & 0x7F) << shift;
            if (part < 0x80) return (int)(value >> 1) ^ -(int)(value & 1);
        }
        throw new InvalidDataException("A number is too long.");
    }

    /// <summary>How many elements follow, each of at least one byte.</summary>
    public int Count()
    {
        var count = Int();
        return count >= 0 && count <= Left ? count : throw new InvalidDataException($"{count} elements cannot follow.");
    }

    public float Float() => Value<float>();
    public Vector2 Vector2() => Value<Vector2>();
    public Vector3 Vector3() => Value<Vector3>();
    public Vector4 Vector4() => Value<Vector4>();
    public Quaternion Rotation() => Value<Quaternion>();
    public Color Color() => Value<Color>();

    public T Value<T>() where T : unmanaged => MemoryMarshal.Read<T>(Take(Unsafe.SizeOf<T>()));

    public T[] Array<T>() where T : unmanaged
    {
        var count = Count();
        return MemoryMarshal.Cast<byte, T>(Take((long)count * Unsafe.SizeOf<T>())).ToArray();
    }

    public string? Text()
    {
        var index = Int();
        if (index == -1) return null;
        return (uint)index < texts.Length ? texts[index] : throw new InvalidDataException($"There is no text {index}.");
    }

    /// <summary>The path of an asset that this one names; null for none.</summary>
    public string? ReferencedPath()
    {
        var index = Int();
        if (index == -1) return null;
        return (uint)index < References.Count ? References[index] : throw new InvalidDataException($"There is no reference {index}.");
    }

    /// <summary>An asset that this one names. Where it is missing, a magenta stand-in, or null for a kind that cannot be seen.</summary>
    public T? Reference<T>() where T : class => (T?)Reference(typeof(T));

    public object? Reference(Type type) => ReferencedPath() is { } path ? Assets.LoadReferenced(path, type, Path) : null;

    public ReadOnlySpan<byte> Span(int count) => Take(count);

    public ReadOnlySpan<byte> Rest() => Take(Left);

    /// <summary>Enters a part that can be skipped; gives the position behind it.</summary>
    public int BlockEnd()
    {
        var length = Value<int>();
        return length >= 0 && length <= Left ? position + length : throw new InvalidDataException("A part is cut short.");
    }

    public void Skip(int to) => position = to;

    ReadOnlySpan<byte> Take(long count)
    {
        if (count > Left) throw new InvalidDataException("The file is cut short.");
        var span = bytes.Span.Slice(position, (int)count);
        position += (int)count;
        return span;
    }

    string[] Strings()
    {
        var strings = new string[Count()];
        for (var i = 0; i < strings.Length; i++) strings[i] = Encoding.UTF8.GetString(Span(Count()));
        return strings;
    }
}
