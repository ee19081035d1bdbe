/*
 * Writes and reads a CreatePlayerMessage with plain span operations, as the yardstick for the
 * generated code in Encoding. Nothing in the bytes names a field, so Write and Read must go
 * through the fields in exactly the same order and widths. Both move a position, passed by
 * reference through the helpers, which each advance it by what they used. Numbers are little
 * endian, and null stays distinct from empty for arrays and texts.
 */
using System.Buffers.Binary;
using Tavrin.Net;

namespace Tavrin.Bench;

/// <summary>A player's record, field by field, as somebody would write it who had the time.</summary>
static class ByHand
{
    /// <summary>
    /// Returns the number of bytes used, which the caller needs to cut the span for Read. The span
    /// has to be large enough, as a write past its end throws.
    /// </summary>
    public static int Write(Span<byte> to, in CreatePlayerMessage m)
    {
        var at = 0;
        to[at++] = m.IsRealPlayer ? (byte)1 : (byte)0;
        Text(to, ref at, m.PlayerID);
        Text(to, ref at, m.RoleName);
        Int(to, ref at, m.Sex);
        Int(to, ref at, m.Level);
        Text(to, ref at, m.HeadImg);
        Int(to, ref at, m.LvRankId);
        Int(to, ref at, m.CompleteRoundNum);
        Text(to, ref at, m.PlayerSessionID);
        Text(to, ref at, m.RoundId);
        Text(to, ref at, m.TeamId);
        Text(to, ref at, m.CustomTeamId);
        Int(to, ref at, m.joinTime);
        Int(to, ref at, m.curUseIndex);
        // A length of -1 stands for a null array, and the loop below then runs over an empty one.
        // Each plan is led by a byte that tells whether it is there, since single entries may be
        // null too.
        Int(to, ref at, m.avatartProjectData?.Length ?? -1);
        foreach (var plan in m.avatartProjectData ?? [])
        {
            to[at++] = plan != null ? (byte)1 : (byte)0;
            if (plan == null) continue;
            Int(to, ref at, plan.index);
            Ints(to, ref at, plan.avatarIDArr);
            Int(to, ref at, plan.status);
        }
        Ints(to, ref at, m.CardSkillArr);
        Ints(to, ref at, m.CardPropertyArr);
        Ints(to, ref at, m.InitiativeSkillLevelIds);
        Ints(to, ref at, m.MotionShowArr);
        Ints(to, ref at, m.WeaponSkinArray);
        to[at++] = m.canBeWatchBattle ? (byte)1 : (byte)0;
        to[at++] = m.showRankOnWatchBattle ? (byte)1 : (byte)0;
        to[at++] = m.showAvatarWatchBattle ? (byte)1 : (byte)0;
        to[at++] = m.isOnBattle ? (byte)1 : (byte)0;
        Int(to, ref at, m.playerType);
        return at;
    }

    public static CreatePlayerMessage Read(ReadOnlySpan<byte> from)
    {
        var at = 0;
        // An object initializer assigns in written order, so these reads follow the order of
        // Write; rearranging them would shift every later field.
        var m = new CreatePlayerMessage { IsRealPlayer = from[at++] != 0, PlayerID = Text(from, ref at), RoleName = Text(from, ref at), Sex = Int(from, ref at), Level = Int(from, ref at) };
        m.HeadImg = Text(from, ref at);
        m.LvRankId = Int(from, ref at);
        m.CompleteRoundNum = Int(from, ref at);
        m.PlayerSessionID = Text(from, ref at);
        m.RoundId = Text(from, ref at);
        m.TeamId = Text(from, ref at);
        m.CustomTeamId = Text(from, ref at);
        m.joinTime = Int(from, ref at);
        m.curUseIndex = Int(from, ref at);
        var count = Int(from, ref at);
        // For -1 the array stays null and the loop doesn't run. An entry whose byte is 0 keeps the
        // null of the new array and takes no further bytes.
        if (count >= 0) m.avatartProjectData = new AvatartProjectData?[count];
        for (var i = 0; i < count; i++)
            if (from[at++] != 0) m.avatartProjectData![i] = new AvatartProjectData { index = Int(from, ref at), avatarIDArr = Ints(from, ref at), status = Int(from, ref at) };
        m.CardSkillArr = Ints(from, ref at);
        m.CardPropertyArr = Ints(from, ref at);
        m.InitiativeSkillLevelIds = Ints(from, ref at);
        m.MotionShowArr = Ints(from, ref at);
        m.WeaponSkinArray = Ints(from, ref at);
        m.canBeWatchBattle = from[at++] != 0;
        m.showRankOnWatchBattle = from[at++] != 0;
        m.showAvatarWatchBattle = from[at++] != 0;
        m.isOnBattle = from[at++] != 0;
        m.playerType = Int(from, ref at);
        return m;
    }

    static void Int(Span<byte> to, ref int at, int value)
    {
        BinaryPrimitives.WriteInt32LittleEndian(to[at..], value);
        at += 4;
    }

    static int Int(ReadOnlySpan<byte> from, ref int at)
    {
        // Moves on first because the return ends the method, and so reads four bytes back.
        at += 4;
        return BinaryPrimitives.ReadInt32LittleEndian(from[(at - 4)..]);
    }

    /// <summary>
    /// Null becomes -1 and an empty array 0, each in four bytes; [7] takes eight, the count 1 and
    /// the value.
    /// </summary>
    static void Ints(Span<byte> to, ref int at, int[]? values)
    {
        Int(to, ref at, values?.Length ?? -1);
        foreach (var value in values ?? []) Int(to, ref at, value);
    }

    static int[]? Ints(ReadOnlySpan<byte> from, ref int at)
    {
        var count = Int(from, ref at);
        if (count < 0) return null;
        var values = new int[count];
        for (var i = 0; i < count; i++) values[i] = Int(from, ref at);
        return values;
    }

    /// <summary>
    /// Encodes the text behind the room for its length, then writes the length plus one: null gives
    /// 0, an empty text 1, and "abc" 4 in five bytes altogether. The prefix has 16 bits, so a text
    /// may take up to 65534 bytes. System.Text is spelled out because this namespace has an
    /// Encoding of its own.
    /// </summary>
    static void Text(Span<byte> to, ref int at, string? value)
    {
        var count = value == null ? -1 : System.Text.Encoding.UTF8.GetBytes(value, to[(at + 2)..]);
        BinaryPrimitives.WriteUInt16LittleEndian(to[at..], (ushort)(count + 1));
        at += 2 + Math.Max(count, 0);
    }

    static string? Text(ReadOnlySpan<byte> from, ref int at)
    {
        // Undoes the plus one, so a stored 0 becomes -1 and thus null, and 1 an empty text.
        var count = BinaryPrimitives.ReadUInt16LittleEndian(from[at..]) - 1;
        at += 2;
        if (count < 0) return null;
        at += count;
        return System.Text.Encoding.UTF8.GetString(from[(at - count)..at]);
    }
}
