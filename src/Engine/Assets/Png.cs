/*
 * Turns PNG files into plain RGBA bytes and back. Decode walks the chunks, joins and inflates the
 * IDAT data, then takes row after row through Unfilter, which needs the restored row above, and
 * Header.Unpack, which widens any supported kind to four bytes a pixel. Encode writes just one
 * form, 8-bit RGBA with rows stored as differences. Files hold the top row first and pixel arrays
 * the bottom one, so both directions flip the picture.
 */
using System.Buffers.Binary;
using System.IO.Compression;

namespace Tavrin.Engine;

/// <summary>Reads and writes pictures in the PNG form. Pixels are four bytes (red, green, blue, alpha), the bottom row first.</summary>
public static class Png
{
    /// <summary>
    /// Also keeps the array sizes in Decode within an int: 8192 × 8192 pixels of 8 bytes, plus a
    /// filter byte a row, make about 537 million.
    /// </summary>
    const int MaxSize = 8192;
    static readonly byte[] signature = [137, 80, 78, 71, 13, 10, 26, 10];
    static readonly uint[] crcTable = MakeCrcTable();

    /// <summary>What its first part, the header, says.</summary>
    public static (int Width, int Height) SizeOf(ReadOnlySpan<byte> file)
    {
        // The signature takes 8 bytes, the chunk's length and name 4 each; the standard puts the
        // header chunk first.
        const int headerAt = 16;
        if (!file.StartsWith(signature) || file.Length < headerAt) throw new InvalidDataException("This is no PNG picture.");
        var header = Header.Read(file[headerAt..]);
        return (header.Width, header.Height);
    }

    /// <summary>Bytes that are no picture, or an interlaced one, throw <see cref="InvalidDataException"/>.</summary>
    public static (int Width, int Height, byte[] Pixels) Decode(ReadOnlySpan<byte> file)
    {
        if (!file.StartsWith(signature)) throw new InvalidDataException("This is no PNG picture.");
        var header = default(Header);
        ReadOnlySpan<byte> palette = default, transparency = default;
        using var packed = new MemoryStream();
        // A chunk without data still has 12 bytes: length, name and checksum.
        for (var rest = file[signature.Length..]; rest.Length >= 12;)
        {
            var length = BinaryPrimitives.ReadInt32BigEndian(rest);
            // A chunk that claims more than is left ends the walk without an error; if something
            // needed is lost with it, the checks below throw.
            if (length < 0 || length > rest.Length - 12) break;
            var data = rest.Slice(8, length);
            // Chunks of other names are skipped. IDAT chunks are pieces of one compressed stream,
            // cut anywhere, so they are joined before unpacking.
            switch (BinaryPrimitives.ReadUInt32BigEndian(rest[4..]))
            {
                case 0x49484452: header = Header.Read(data); break;  // IHDR
                case 0x504C5445: palette = data; break;              // PLTE
                case 0x74524E53: transparency = data; break;         // tRNS
                case 0x49444154: packed.Write(data); break;          // IDAT
            }
            rest = rest[(length + 12)..];
        }
        // Header.Read refuses a width of 0, so 0 means that no header chunk came.
        if (header.Width == 0) throw new InvalidDataException("The picture has no header.");

        // Each row has one byte in front that names its filter.
        var rows = new byte[header.Height * (header.RowLength + 1)];
        packed.Position = 0;
        using (var unpacker = new ZLibStream(packed, CompressionMode.Decompress))
            if (unpacker.ReadAtLeast(rows, rows.Length, throwOnEndOfStream: false) < rows.Length) throw new InvalidDataException("The picture is cut short.");

        var pixels = new byte[header.Width * header.Height * 4];
        // The top row has none above it; filters then count with zeros.
        ReadOnlySpan<byte> above = new byte[header.RowLength];
        for (var y = 0; y < header.Height; y++)
        {
            var start = y * (header.RowLength + 1);
            var row = rows.AsSpan(start + 1, header.RowLength);
            // Works in place, so the row can serve as the one above for the next.
            Unfilter(rows[start], row, above, header.PixelLength);
            // With a height of 3, row 0 of the file goes to row 2 of the pixels.
            header.Unpack(row, palette, transparency, pixels.AsSpan((header.Height - 1 - y) * header.Width * 4, header.Width * 4));
            above = row;
        }
        return (header.Width, header.Height, pixels);
    }

    public static byte[] Encode(int width, int height, ReadOnlySpan<byte> pixels)
    {
        var file = new MemoryStream();
        file.Write(signature);
        Span<byte> header = stackalloc byte[13];
        BinaryPrimitives.WriteInt32BigEndian(header, width);
        BinaryPrimitives.WriteInt32BigEndian(header[4..], height);
        // Eight bits a channel, and below it kind 6, which is Rgba in Header.
        header[8] = 8;
        header[9] = 6;
        WriteChunk(file, "IHDR"u8, header);

        var packed = new MemoryStream();
        // Disposing the packer writes the end of the stream, so this block must close before the
        // bytes are used; leaveOpen keeps them readable.
        using (var packer = new ZLibStream(packed, CompressionLevel.Optimal, leaveOpen: true))
        {
            // Each row as its difference from the one above, which packs flat colours and gradients well.
            const byte up = 2;
            var length = width * 4;
            var row = new byte[length + 1];
            row[0] = up;
            for (var y = height - 1; y >= 0; y--)
            {
                var own = pixels.Slice(y * length, length);
                // The row above in the picture is y + 1 here. Differences wrap around: 10 under
                // 250 is stored as 16, and 16 + 250 gives 10 again when read.
                for (var i = 0; i < length; i++) row[i + 1] = y == height - 1 ? own[i] : (byte)(own[i] - pixels[(y + 1) * length + i]);
                packer.Write(row);
            }
        }
        WriteChunk(file, "IDAT"u8, packed.GetBuffer().AsSpan(0, (int)packed.Length));
        WriteChunk(file, "IEND"u8, default);
        return file.ToArray();
    }

    /// <summary>
    /// Adds back what the filter predicted from left, above and corner. Each loop must run
    /// forwards, since the byte one pixel to the left has to be restored already.
    /// </summary>
    static void Unfilter(byte filter, Span<byte> row, ReadOnlySpan<byte> above, int pixel)
    {
        switch (filter)
        {
            case 0:
                return;
            case 1:
                for (var i = pixel; i < row.Length; i++) row[i] += row[i - pixel];
                return;
            case 2:
                for (var i = 0; i < row.Length; i++) row[i] += above[i];
                return;
            case 3:
                // The sum is an int, so 200 and 100 average to 150 without wrapping.
                for (var i = 0; i < row.Length; i++) row[i] += (byte)(((i < pixel ? 0 : row[i - pixel]) + above[i]) / 2);
                return;
            case 4:
                // The first pixel has neither left nor corner; with both zero, Nearest would give
                // the one above anyway.
                for (var i = 0; i < row.Length; i++) row[i] += i < pixel ? above[i] : Nearest(row[i - pixel], above[i], above[i - pixel]);
                return;
            default:
                throw new InvalidDataException("A row of the picture is damaged.");
        }
    }

    /// <summary>Whichever of left, up and corner lies nearest to left + up - corner.</summary>
    static byte Nearest(int left, int up, int corner)
    {
        // The estimate minus left is just up - corner, and so on. For left 10, up 20, corner 12
        // the estimate is 18 and the distances are 8, 2 and 6, so up wins. Ties must go to left,
        // then up, or other programs' files decode wrongly.
        int toLeft = Math.Abs(up - corner), toUp = Math.Abs(left - corner), toCorner = Math.Abs(left + up - 2 * corner);
        return (byte)(toLeft <= toUp && toLeft <= toCorner ? left : toUp <= toCorner ? up : corner);
    }

    static void WriteChunk(MemoryStream file, ReadOnlySpan<byte> name, ReadOnlySpan<byte> data)
    {
        Span<byte> number = stackalloc byte[4];
        BinaryPrimitives.WriteInt32BigEndian(number, data.Length);
        file.Write(number);
        file.Write(name);
        file.Write(data);
        // The checksum covers name and data but not the length. It starts with all bits set, runs
        // on from one call to the next, and is inverted at the end.
        BinaryPrimitives.WriteUInt32BigEndian(number, ~Crc(Crc(uint.MaxValue, name), data));
        file.Write(number);
    }

    static uint Crc(uint crc, ReadOnlySpan<byte> data)
    {
        foreach (var value in data) crc = crcTable[(byte)(crc ^ value)] ^ crc >> 8;
        return crc;
    }

    static uint[] MakeCrcTable()
    {
        var table = new uint[256];
        for (uint i = 0; i < 256; i++)
        {
            var crc = i;
            // Divides by the CRC-32 polynomial, lowest bit first, so that Crc can take a byte at a
            // time.
            for (var bit = 0; bit < 8; bit++) crc = (crc & 1) != 0 ? 0xEDB88320 ^ crc >> 1 : crc >> 1;
            table[i] = crc;
        }
        return table;
    }

    readonly record struct Header(int Width, int Height, int Depth, int Kind)
    {
        const int Gray = 0, Rgb = 2, Indexed = 3, GrayAlpha = 4, Rgba = 6;

        int Channels => Kind switch { Gray or Indexed => 1, GrayAlpha => 2, Rgb => 3, _ => 4 };
        /// <summary>
        /// How far back filters look for the pixel to the left: 6 bytes for 16-bit Rgb, and 1 where
        /// several pixels share a byte.
        /// </summary>
        public int PixelLength => Math.Max(1, Channels * Depth / 8);
        /// <summary>
        /// Rounded up to whole bytes: 10 pixels of 1 bit take 2.
        /// </summary>
        public int RowLength => (Width * Channels * Depth + 7) / 8;

        public static Header Read(ReadOnlySpan<byte> data)
        {
            if (data.Length < 13) throw new InvalidDataException("The picture's header is cut short.");
            var header = new Header(BinaryPrimitives.ReadInt32BigEndian(data), BinaryPrimitives.ReadInt32BigEndian(data[4..]), data[8], data[9]);
            if (header is not { Width: > 0 and <= MaxSize, Height: > 0 and <= MaxSize })
                throw new InvalidDataException($"A picture of {header.Width} × {header.Height} pixels is not possible.");
            var isKnown = header.Kind switch
            {
                Gray => header.Depth is 1 or 2 or 4 or 8 or 16,
                Indexed => header.Depth is 1 or 2 or 4 or 8,
                Rgb or GrayAlpha or Rgba => header.Depth is 8 or 16,
                _ => false,
            };
            if (!isKnown) throw new InvalidDataException($"There are no pictures of kind {header.Kind} with {header.Depth} bits.");
            return data[12] == 0 ? header : throw new InvalidDataException("Interlaced pictures are not supported.");
        }

        public void Unpack(ReadOnlySpan<byte> row, ReadOnlySpan<byte> palette, ReadOnlySpan<byte> transparency, Span<byte> pixels)
        {
            if (Kind == Rgba && Depth == 8)
            {
                row.CopyTo(pixels);
                return;
            }
            for (var x = 0; x < Width; x++)
            {
                var pixel = pixels.Slice(x * 4, 4);
                pixel[3] = 255;
                if (Kind == Indexed)
                {
                    var index = Sample(row, x);
                    // A missing palette has length 0 and so fails here too.
                    if (index * 3 + 3 > palette.Length) throw new InvalidDataException($"The picture has no colour {index}.");
                    palette.Slice(index * 3, 3).CopyTo(pixel);
                    // The list may be shorter than the palette; colours beyond it stay opaque.
                    if (index < transparency.Length) pixel[3] = transparency[index];
                    continue;
                }
                var first = x * Channels;
                if (Kind is Gray or GrayAlpha)
                {
                    pixel[..3].Fill(Level(row, first));
                    if (Kind == GrayAlpha) pixel[3] = Level(row, first + 1);
                }
                else
                {
                    // With four channels this also replaces the 255 set as alpha above.
                    for (var i = 0; i < Channels; i++) pixel[i] = Level(row, first + i);
                }
                // The key holds two bytes a channel and is compared with samples as stored, since
                // scaling to 8 bits would make different 16-bit colours equal.
                if (transparency.Length >= Channels * 2 && IsKey(row, first, transparency)) pixel[3] = 0;
            }
        }

        /// <summary>One colour of a picture without alpha may stand for nothing.</summary>
        bool IsKey(ReadOnlySpan<byte> row, int first, ReadOnlySpan<byte> key)
        {
            for (var i = 0; i < Channels; i++)
                if (Sample(row, first + i) != BinaryPrimitives.ReadUInt16BigEndian(key[(i * 2)..])) return false;
            return Kind is Gray or Rgb;
        }

        /// <summary>
        /// Scales to 0..255, adding half the divisor to round to the nearest: a 2-bit sample of 1
        /// gives (255 + 1) / 3 = 85, and 3 gives 255.
        /// </summary>
        byte Level(ReadOnlySpan<byte> row, int index) =>
            Depth == 8 ? row[index] : (byte)((Sample(row, index) * 255 + (1 << Depth - 1) - 1) / ((1 << Depth) - 1));

        /// <summary>
        /// The index counts samples, not pixels. Small ones fill a byte from its high end: at 2
        /// bits, sample 5 starts at bit 10, so byte 1 is shifted right by 4 and masked with 3.
        /// </summary>
        int Sample(ReadOnlySpan<byte> row, int index)
        {
            if (Depth == 16) return BinaryPrimitives.ReadUInt16BigEndian(row[(index * 2)..]);
            if (Depth == 8) return row[index];
            var bit = index * Depth;
            return row[bit / 8] >> 8 - Depth - bit % 8 & (1 << Depth) - 1;
        }
    }
}
