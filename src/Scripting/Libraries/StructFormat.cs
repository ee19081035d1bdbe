namespace Tavrin.Scripting;

/// <summary>
/// Walks through a format such as "&lt;i4hs": byte order &lt; &gt; =, alignment !n, padding x, integers b h i l (capital:
/// unsigned, i with its size), numbers f d, texts s (up to a zero) and cn (n bytes).
/// </summary>
ref struct StructFormat(ReadOnlySpan<char> format)
{
    ReadOnlySpan<char> rest = format;
    int alignment = 1;

    /// <summary>The letter of the current item.</summary>
    public char Kind { get; private set; }

    /// <summary>Its bytes; 0 for texts that tell their own length.</summary>
    public int Size { get; private set; }

    public bool IsBigEndian { get; private set; } = !BitConverter.IsLittleEndian;

    public bool Next()
    {
        while (rest.Length > 0)
        {
            Kind = rest[0];
            rest = rest[1..];
            switch (Kind)
            {
                case ' ': continue;
                case '<': IsBigEndian = false; continue;
                case '>': IsBigEndian = true; continue;
                case '=': IsBigEndian = !BitConverter.IsLittleEndian; continue;
                case '!': alignment = ReadNumber(8); continue;
            }
            Size = Kind switch
            {
                'x' or 'b' or 'B' => 1,
                'h' or 'H' => 2,
                'f' => 4,
                'd' or 'l' or 'L' or 'T' => 8,
                'i' or 'I' => ReadNumber(4),
                'c' => ReadNumber(1),
                's' => 0,
                _ => throw new ScriptException($"invalid format option '{Kind}'"),
            };
            if (Kind is 'i' or 'I' && Size is < 1 or > 8) throw new ScriptException($"integral size {Size} is out of limits [1,8]");
            return true;
        }
        return false;
    }

    /// <summary>The empty bytes that bring an item to its place.</summary>
    public readonly int GetPadding(int position)
    {
        var unit = Math.Min(Size, alignment);
        return Kind is 'x' or 'c' or 's' || unit <= 1 ? 0 : (unit - position % unit) % unit;
    }

    int ReadNumber(int standard)
    {
        var length = 0;
        while (length < rest.Length && char.IsAsciiDigit(rest[length])) length++;
        if (length == 0) return standard;
        if (!int.TryParse(rest[..length], out var number)) throw new ScriptException("integral size overflow");
        rest = rest[length..];
        return number;
    }
}
