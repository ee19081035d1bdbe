/*
 * Packs script values into a byte string and unpacks them again, led by a format that StructFormat
 * walks through item by item. Pack and Unpack ask it for the padding before an item, counted from
 * the start of the string, and then move the item's own bytes. Numbers travel as a ulong of raw
 * bits, which Add and Read lay out in the byte order that holds at that item. GetSize makes the
 * same walk without data. Each entry returns how many values it leaves on the script stack.
 */
using System.Buffers;

namespace Tavrin.Scripting;

/// <summary>The module "struct": packs values into a string by a format, and unpacks them.</summary>
static class StructLibrary
{
    public static readonly Dictionary<string, Func<ScriptState, int>> Functions = new()
    {
        ["pack"] = Pack,
        ["unpack"] = Unpack,
        ["size"] = GetSize,
    };

    static int Pack(ScriptState state)
    {
        var output = new ArrayBufferWriter<byte>();
        var argument = 1;
        var format = new StructFormat(state.Read<string>(1));
        while (format.Next())
        {
            // With "!4bi" the b fills byte 0, one byte is written, and the i gets (4 - 1 % 4) % 4
            // = 3 empty bytes, so that it begins at byte 4.
            Add(output, format.GetPadding(output.WrittenCount));
            switch (format.Kind)
            {
                case 'x':
                    Add(output, 1);
                    break;
                case 's' or 'c':
                    var text = state.Read<byte[]>(++argument) ?? throw new ScriptException("string expected, got nil");
                    if (format.Size > text.Length) throw new ScriptException("string too short");
                    // Only c0 and s have size 0 and write the whole text. c0 adds neither a length
                    // nor an end, so a script has to pack the length in front for Unpack to find
                    // it.
                    output.Write(format.Size > 0 ? text.AsSpan(0, format.Size) : text);
                    if (format.Kind == 's') Add(output, 1);
                    break;
                case 'f':
                    Add(output, BitConverter.SingleToUInt32Bits(state.Read<float>(++argument)), format);
                    break;
                case 'd':
                    Add(output, BitConverter.DoubleToUInt64Bits(state.Read<double>(++argument)), format);
                    break;
                default:
                    // All integer letters end here. Add keeps only the low bytes, so 300 packed as
                    // b becomes 44.
                    Add(output, IsUnsigned(format) ? ReadUnsigned(state, ++argument) : (ulong)state.Read<long>(++argument), format);
                    break;
            }
        }
        Lua.PushBytes(state.Stack, output.WrittenSpan);
        return 1;
    }

    /// <summary>Gives the values, then the place where the next begins. A size of c0 is the number read before it.</summary>
    static int Unpack(ScriptState state)
    {
        // The span points into the machine's own string, which argument 2 keeps alive while
        // results are pushed above it.
        var data = Lua.GetBytes(state.Stack, CheckText(state, 2));
        // Scripts count places from 1, the span from 0.
        var position = Lua.IsMissing(state.Stack, 3) ? 0 : state.Read<int>(3) - 1;
        var results = 0;
        var format = new StructFormat(state.Read<string>(1));
        while (format.Next())
        {
            if (Lua.CheckStack(state.Stack, 3) == 0) throw new ScriptException("too many results");
            position += format.GetPadding(position);
            if (format.Kind == 's')
            {
                // A place outside the data counts as "no zero found", so the slice cannot throw an
                // exception of its own.
                var length = position < 0 || position > data.Length ? -1 : data[position..].IndexOf((byte)0);
                if (length < 0) throw new ScriptException("unfinished string in data");
                Lua.PushBytes(state.Stack, data.Slice(position, length));
                position += length + 1;
                results++;
                continue;
            }

            var size = format.Size;
            if (format.Kind == 'c' && size == 0)
            {
                if (results == 0) throw new ScriptException("format 'c0' needs a previous size");
                // The size is taken back from the results: "bc0" on the bytes 3, a, b, c gives
                // "abc" and the next place 5, but not the 3.
                size = state.Read<int>(-1);
                Lua.Pop(state.Stack);
                results--;
            }
            // Subtracting instead of adding keeps a huge size from overflowing, and a position
            // past the end gives a negative remainder, which fails too.
            if (position < 0 || size < 0 || size > data.Length - position) throw new ScriptException("data string too short");
            var bytes = data.Slice(position, size);
            position += size;
            if (format.Kind == 'x') continue;
            results++;
            if (format.Kind == 'c') Lua.PushBytes(state.Stack, bytes);
            else PushNumber(state, format, Read(bytes, format.IsBigEndian));
        }
        // Counted from 1 again, so a script can hand it back as the third argument to go on from
        // there.
        state.Push(position + 1);
        return results + 1;
    }

    static int GetSize(ScriptState state)
    {
        var size = 0;
        var format = new StructFormat(state.Read<string>(1));
        while (format.Next())
        {
            // Only s and c0 have size 0; their length depends on the data.
            if (format.Size == 0) throw new ScriptException("variable-size format");
            size += format.GetPadding(size) + format.Size;
        }
        state.Push(size);
        return 1;
    }

    /// <summary>
    /// For signed integers the item's top bit is shifted up to bit 63, and the signed shift back
    /// down fills the upper bits with it: the single byte 255 moves by 56 both ways and becomes -1.
    /// </summary>
    static void PushNumber(ScriptState state, in StructFormat format, ulong bits)
    {
        if (format.Kind == 'f') state.Push(BitConverter.UInt32BitsToSingle((uint)bits));
        else if (format.Kind == 'd') state.Push(BitConverter.UInt64BitsToDouble(bits));
        else if (IsUnsigned(format)) state.Push(bits);
        else state.Push((long)(bits << (64 - format.Size * 8)) >> (64 - format.Size * 8));
    }

    static bool IsUnsigned(in StructFormat format) => char.IsUpper(format.Kind);

    /// <summary>A negative number is packed by its bits, as in the signed format.</summary>
    static ulong ReadUnsigned(ScriptState state, int index) =>
        Lua.TypeOf(state.Stack, index) == ELuaType.Number && Lua.ToNumber(state.Stack, index) < 0 ? (ulong)state.Read<long>(index) : state.Read<ulong>(index);

    /// <summary>
    /// Numbers are refused as well, since reading their bytes would turn them into texts on the
    /// stack. Returning the index lets the check stand inside another call.
    /// </summary>
    static int CheckText(ScriptState state, int index) =>
        Lua.TypeOf(state.Stack, index) == ELuaType.String ? index : throw new ScriptException($"string expected, got {state.Describe(index)}");

    /// <summary>
    /// The writer does not promise empty memory, hence the Clear. Zero is a valid count and adds
    /// nothing.
    /// </summary>
    static void Add(ArrayBufferWriter<byte> output, int zeros)
    {
        output.GetSpan(zeros)[..zeros].Clear();
        output.Advance(zeros);
    }

    /// <summary>
    /// Byte i holds bits 8i and up, placed from the front or, for big endian, from the back: 258 as
    /// h is 2, 1 or 1, 2.
    /// </summary>
    static void Add(ArrayBufferWriter<byte> output, ulong bits, in StructFormat format)
    {
        var bytes = output.GetSpan(format.Size)[..format.Size];
        for (var i = 0; i < bytes.Length; i++) bytes[format.IsBigEndian ? ^(i + 1) : i] = (byte)(bits >> (8 * i));
        output.Advance(bytes.Length);
    }

    /// <summary>
    /// The reverse of Add. Bits above a short item stay zero; PushNumber extends the sign.
    /// </summary>
    static ulong Read(ReadOnlySpan<byte> bytes, bool isBigEndian)
    {
        var bits = 0UL;
        for (var i = 0; i < bytes.Length; i++) bits |= (ulong)bytes[isBigEndian ? ^(i + 1) : i] << (8 * i);
        return bits;
    }
}
