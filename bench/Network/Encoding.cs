/*
 * Times a round trip, writing a message and reading it back, once through Wire and once through
 * code written by hand. Run makes two samples, a large record with texts and arrays and a small
 * one of fixed size, and Compare prints the ratio of their best times. The buffers are static and
 * used again by each pass, so the passes must not overlap.
 */
using System.Buffers.Binary;
using System.Diagnostics;
using System.Numerics;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.Bench;

/// <summary>The generated wire code against the same fields written by hand into a span.</summary>
static class Encoding
{
    /// <summary>
    /// Holds the output of the versions by hand; a sample that needs more than this makes them
    /// throw.
    /// </summary>
    static readonly byte[] bytes = new byte[4096];
    static readonly NetworkWriter writer = new();
    static readonly NetworkReader reader = new();

    public static void Run()
    {
        var player = new CreatePlayerMessage
        {
            IsRealPlayer = true,
            PlayerID = "100200300",
            RoleName = "玩家一号",
            HeadImg = "head_12",
            PlayerSessionID = "psess-0123456789abcdef",
            RoundId = "round-77",
            TeamId = "team-3",
            avatartProjectData = [.. Enumerable.Range(0, 4).Select(static i => new AvatartProjectData { index = i, avatarIDArr = [1, 2, 3, 4, 5, 6], status = 1 })],
            CardSkillArr = [1, 2, 3],
            CardPropertyArr = [4, 5, 6],
            InitiativeSkillLevelIds = [7],
            MotionShowArr = [8, 9],
            WeaponSkinArray = [10, 11, 12],
        };
        var shot = new Shot(new Vector3(1, 2, 3), Vector3.UnitX, 300, 10103001);
        // The inner Write runs first, as its result is the length of the span that Read gets.
        Compare("CreatePlayerMessage", () => Generated(player), () => ByHand.Read(bytes.AsSpan(0, ByHand.Write(bytes, player))));
        Compare("a shot", () => Generated(shot), () => ReadShot(bytes.AsSpan(0, WriteShot(bytes, shot))));
    }

    /// <summary>
    /// The reader is set on the writer's own buffer, so the value must be read before the writer is
    /// cleared again. The result is dropped, as only the time matters.
    /// </summary>
    static void Generated<T>(T value)
    {
        writer.Clear();
        Wire<T>.Write(writer, value);
        reader.Set(writer.Buffer, 0, writer.Length);
        Wire<T>.Read(reader);
    }

    /// <summary>
    /// Takes turns, so that a slow spell of the machine hits both, and keeps the smallest of 40
    /// rounds, which leaves out the early ones before the code is fully compiled and those that
    /// were interrupted.
    /// </summary>
    static void Compare(string what, Action generated, Action byHand)
    {
        var (own, hand) = (double.MaxValue, double.MaxValue);
        for (var round = 0; round < 40; round++)
        {
            own = Math.Min(own, Time(generated));
            hand = Math.Min(hand, Time(byHand));
        }
        Console.WriteLine($"{$"there and back: {what}",-40}{own,8:0} ns, by hand {hand:0} ns: {own / hand:0.00} times (goal: at most 2.5)");
    }

    /// <summary>
    /// Gives nanoseconds for one call, averaged over 20,000, because a single one is too short for
    /// the clock. The cost of calling the delegate is included on both sides.
    /// </summary>
    static double Time(Action action)
    {
        const int count = 20_000;
        var start = Stopwatch.GetTimestamp();
        for (var i = 0; i < count; i++) action();
        return Stopwatch.GetElapsedTime(start).TotalNanoseconds / count;
    }

    /// <summary>
    /// Seven floats and an int at fixed offsets make 7 * 4 + 4 = 32 bytes; ReadShot relies on the
    /// same offsets.
    /// </summary>
    static int WriteShot(Span<byte> to, in Shot shot)
    {
        BinaryPrimitives.WriteSingleLittleEndian(to, shot.origin.X);
        BinaryPrimitives.WriteSingleLittleEndian(to[4..], shot.origin.Y);
        BinaryPrimitives.WriteSingleLittleEndian(to[8..], shot.origin.Z);
        BinaryPrimitives.WriteSingleLittleEndian(to[12..], shot.dir.X);
        BinaryPrimitives.WriteSingleLittleEndian(to[16..], shot.dir.Y);
        BinaryPrimitives.WriteSingleLittleEndian(to[20..], shot.dir.Z);
        BinaryPrimitives.WriteSingleLittleEndian(to[24..], shot.fireRange);
        BinaryPrimitives.WriteInt32LittleEndian(to[28..], shot.weaponId);
        return 32;
    }

    static Shot ReadShot(ReadOnlySpan<byte> from) => new(
        new Vector3(BinaryPrimitives.ReadSingleLittleEndian(from), BinaryPrimitives.ReadSingleLittleEndian(from[4..]), BinaryPrimitives.ReadSingleLittleEndian(from[8..])),
        new Vector3(BinaryPrimitives.ReadSingleLittleEndian(from[12..]), BinaryPrimitives.ReadSingleLittleEndian(from[16..]), BinaryPrimitives.ReadSingleLittleEndian(from[20..])),
        BinaryPrimitives.ReadSingleLittleEndian(from[24..]), BinaryPrimitives.ReadInt32LittleEndian(from[28..]));
}
