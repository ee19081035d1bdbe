using System.Buffers.Binary;
using System.Text.Json;

namespace Tavrin.Lobby;

/// <summary>One frame of the lobby link: a header of 16 bytes and a body.</summary>
public sealed class BasePackage
{
    public const string TAG = "SP";
    public const int minPackageSize = 16;
    public const int expandSize = 10;

    const int LengthAt = 2, ExpandAt = 6;

    public static ReadOnlySpan<byte> Tag => "SP"u8;
    public uint Length { get; private set; }

    /// <summary>Spare bytes: zero in what we send, kept as they came in what we read.</summary>
    public byte[] Expand { get; } = new byte[expandSize];

    /// <summary>Null when the length is 0 or the body hasn't been read yet.</summary>
    public byte[]? Body { get; internal set; }

    public BasePackage() { }

    public BasePackage(byte[] body)
    {
        if (body.Length > 0) SetBody(body);
    }

    public BasePackage(string base64) : this(Convert.FromBase64String(base64)) { }

    public void SetBody(byte[] body)
    {
        Body = body;
        Length = (uint)body.Length;
    }

    public byte[] Marshal()
    {
        var data = new byte[checked((int)Length + minPackageSize)];
        Tag.CopyTo(data);
        BinaryPrimitives.WriteUInt32LittleEndian(data.AsSpan(LengthAt), Length);
        Expand.CopyTo(data, ExpandAt);
        if (Length > 0) Body.AsSpan(0, (int)Length).CopyTo(data.AsSpan(minPackageSize));
        return data;
    }

    /// <summary>Reads a header; the body stays null.</summary>
    public static BasePackage UnmarshalHead(ReadOnlySpan<byte> data)
    {
        if (data.Length < minPackageSize) throw new InvalidDataException("Invalid base package");
        if (!data.StartsWith(Tag)) throw new InvalidDataException("Invalid base package with tag");

        var package = new BasePackage { Length = BinaryPrimitives.ReadUInt32LittleEndian(data[LengthAt..]) };
        data[ExpandAt..minPackageSize].CopyTo(package.Expand);
        return package;
    }

    /// <summary>Reads a header and, when all of it is there, the body.</summary>
    public static BasePackage Unmarshal(ReadOnlySpan<byte> data)
    {
        var package = UnmarshalHead(data);
        var body = data[minPackageSize..];
        if (package.Length > 0 && package.Length <= body.Length) package.Body = body[..(int)package.Length].ToArray();
        return package;
    }

    /// <summary>The fields as JSON, for a look at a frame while debugging.</summary>
    public string Dump() => JsonSerializer.Serialize(new { Tag = TAG, Length, Expand, Body });
}
