/*
 * Pins the lobby's framing: a 16-byte header with the tag SP, a 4-byte length and 10 spare bytes,
 * then the body. BasePackage writes and reads single frames, while ByteBuffer collects bytes as
 * they arrive and cuts whole frames from them. Broken headers throw in BasePackage, but
 * ReadBasePackage logs the error and returns null.
 */
using Tavrin.Lobby;

namespace Tavrin.Game.Tests.Lobby;

public class FrameTests
{
    static readonly byte[] Spare = new byte[10];

    [Fact]
    public void A_frame_is_a_header_and_its_body()
    {
        byte[] packet = [0x0A, 0x05, 0x08, 0x94, 0x4E, 0x18, 0x01];
        Assert.Equal([.. "SP"u8, 7, 0, 0, 0, .. Spare, .. packet], new BasePackage(packet).Marshal());
        // 300 is 0x012C and the length goes low byte first, hence 2C 01 00 00.
        Assert.Equal([.. "SP"u8, 0x2C, 1, 0, 0, .. Spare, .. new byte[300]], new BasePackage(new byte[300]).Marshal());
        Assert.Equal([.. "SP"u8, 0, 0, 0, 0, .. Spare], new BasePackage([]).Marshal());
        // A string given to the constructor is taken as Base64 of the body.
        Assert.Equal(packet, BasePackage.Unmarshal(new BasePackage(Convert.ToBase64String(packet)).Marshal()).Body);
    }

    [Fact]
    public void A_header_is_checked_but_not_its_spare_bytes()
    {
        Assert.Equal("Invalid base package", Assert.Throws<InvalidDataException>(() => BasePackage.UnmarshalHead(new byte[15])).Message);
        byte[] wrong = [.. "SQ"u8, .. new byte[14]];
        Assert.Equal("Invalid base package with tag", Assert.Throws<InvalidDataException>(() => BasePackage.UnmarshalHead(wrong)).Message);

        byte[] spare = [.. Enumerable.Repeat((byte)0xFF, 10)];
        Assert.Equal(spare, BasePackage.UnmarshalHead([.. "SP"u8, 0, 0, 0, 0, .. spare]).Expand);
    }

    /// <summary>
    /// Only 5 body bytes follow the header. With uint.MaxValue, header plus length would wrap to 15
    /// in 32 bits, less than the 21 bytes given, and the body would seem complete.
    /// </summary>
    [Theory]
    [InlineData(10u)]
    [InlineData(uint.MaxValue)]
    public void A_body_that_is_not_all_there_is_left_out(uint length)
    {
        var package = BasePackage.Unmarshal([.. "SP"u8, .. BitConverter.GetBytes(length), .. Spare, 1, 2, 3, 4, 5]);
        Assert.Equal(length, package.Length);
        Assert.Null(package.Body);
    }

    [Fact]
    public void The_buffer_cuts_whole_frames()
    {
        var buffer = new ByteBuffer(64);
        byte[] first = new BasePackage([1, 2, 3]).Marshal(), second = new BasePackage([4, 5]).Marshal();
        // The frames take 19 and 18 bytes; the last byte is held back, so 19 + 17 = 36 are
        // written.
        Assert.Equal(36, buffer.Write([.. first, .. second[..17]]));
        Assert.Equal([1, 2, 3], buffer.ReadBasePackage()!.Body!);
        // An unfinished frame gives null and stays in the buffer until the rest comes.
        Assert.Null(buffer.ReadBasePackage());
        Assert.Equal(17, buffer.Length());

        buffer.Write(second[17..]);
        Assert.Equal([4, 5], buffer.ReadBasePackage()!.Body!);
        buffer.Write(new BasePackage().Marshal());
        Assert.Equal([], buffer.ReadBasePackage()!.Body!);
        Assert.Equal(0, buffer.Length());
    }

    [Fact]
    public void The_buffer_refuses_what_it_cannot_do()
    {
        var buffer = new ByteBuffer(20);
        buffer.Write([1, 2, 3]);
        // 3 + 18 = 21 bytes would go over the capacity of 20.
        Assert.Throws<InvalidOperationException>(() => buffer.Write(new byte[18]));
        Assert.Equal("read len can not less then 0", Assert.Throws<ArgumentException>(() => buffer.Read(0)).Message);
        Assert.Equal("buf is too less", Assert.Throws<InvalidOperationException>(() => buffer.Read(4)).Message);
        Assert.Equal([1, 2], buffer.Read(2));

        // One byte is left, so 19 more fill the buffer exactly, which needs the room of the two
        // bytes already read.
        buffer.Write(new byte[19]);
        // The data now starts with 3 and 0 instead of SP, so the whole content is dropped.
        Assert.Null(buffer.ReadBasePackage());
        Assert.Equal(["ReadBasePackage Err: Invalid base package with tag"], GameWorld.TakeErrors());
        Assert.Equal(0, buffer.Length());
    }
}
