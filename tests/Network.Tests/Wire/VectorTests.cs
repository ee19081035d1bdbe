/*
 * Holds a table of values with the exact bytes each must have on the wire, and tries every entry
 * in both directions. The static constructor fills it through Add, Names hands the keys to the
 * theory, and Travels_as_agreed looks the entry up again. A changed byte here means that two
 * builds no longer understand each other. The remaining tests cover the limits of reading and
 * writing: broken or overlong texts, unknown kinds of equipment and counts that exceed the data.
 */
using System.Numerics;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Items;
using Tavrin.Net;
using Tavrin.Skills;
using Tavrin.World;

namespace Tavrin.Network.Tests;

/// <summary>What the types of the battle look like on the wire, byte for byte.</summary>
public class VectorTests
{
    /// <summary>
    /// The two functions hide the type of the value, so that one theory can serve them all. The
    /// initializer runs before the body of the static constructor, which needs the dictionary.
    /// </summary>
    static readonly Dictionary<string, (Func<byte[]> Write, Func<byte[], byte[]> ReadAndWrite, string Bytes)> vectors = [];

    static VectorTests()
    {
        Add("byte", (byte)7, "07");
        Add("bool", true, "01");
        // 513 is 0x0201, and the low byte goes first.
        Add("ushort", (ushort)513, "01 02");
        Add("int", -2, "FE FF FF FF");
        Add("uint", 0x01020304u, "04 03 02 01");
        Add("ulong", 1UL << 56, "00 00 00 00 00 00 00 01");
        Add("float", 1f, "00 00 80 3F");
        Add("vector2", new Vector2(1, 2), "00 00 80 3F 00 00 00 40");
        Add("vector3", new Vector3(1, 2, 0), "00 00 80 3F 00 00 00 40 00 00 00 00");
        Add("quaternion", Quaternion.Identity, "00 00 00 00 00 00 00 00 00 00 00 00 00 00 80 3F");
        // The length of a text is sent plus one, which leaves zero for null: empty is 1 and "abc"
        // is 4.
        Add("absent text", (string?)null, "00 00");
        Add("empty text", "", "01 00");
        Add("text", "abc", "04 00 61 62 63");
        // The length counts UTF-8 bytes and not characters: three for this one, plus one.
        Add("Chinese text", "战", "04 00 E6 88 98");
        // Arrays and lists have a count of four bytes, with -1 for null, so that null and empty
        // stay apart.
        Add("absent array", (int[]?)null, "FF FF FF FF");
        Add("empty array", Array.Empty<uint>(), "00 00 00 00");
        Add("array", new[] { 5, -1 }, "02 00 00 00 05 00 00 00 FF FF FF FF");
        Add("absent list", (List<int>?)null, "FF FF FF FF");
        Add("list of records", new List<ClothesItemData> { new() { NetId = 1, ConfigId = 2 } }, "01 00 00 00 01 01 00 00 00 02 00 00 00");
        Add("negative enum", EPlayMode.None, "FF FF FF FF");
        // A value that the enum does not define passes unchanged.
        Add("unknown enum", (ItemType)42, "2A 00 00 00");
        Add("absent record", (TeamData?)null, "00");
        // The leading 01 says that the record is there. Members that are not set are sent as well:
        // two zero bytes stand before Num and two before PersonNumber.
        Add("record", new TeamData { NetId = 3, PlayerID = "p", Num = 1, PersonNumber = 2 }, "01 03 00 00 00 02 00 70 00 00 01 00 00 00 00 00 02 00 00 00");
        Add("array of records, one absent", new AvatartProjectData?[] { new() { index = 1, avatarIDArr = [9], status = 2 }, null },
            "02 00 00 00 01 01 00 00 00 01 00 00 00 09 00 00 00 02 00 00 00 00");
        // This type has no leading byte for presence, unlike the records above; its first member
        // comes at once.
        Add("character state", new CharStateModel { CurStateType = EStateType.Alive, CurSubStateType = ESubStateType.Normal, SubStateIsSuccess = true },
            "EB 03 00 00 69 00 00 00 01");
        Add("display", new DisplayData(0, 7), "00 00 00 00 07 00 00 00");
        Add("skill", new SkillExpressionData(1, 2, 3, 4, 5), "01 00 00 00 02 00 00 00 03 00 00 00 04 00 00 00 05 00 00 00");
        // The aim lies in place between the fourth and the fifth number, with no mark of its own.
        Add("aim inside a skill entity", new CreateSkillEntityData(1, SkillEntityType.MOVE, 3, 4, new SkillConjureAimData(1, 0, 0, 1, 0, 0, 2, 1), 5, 6),
            "01 00 00 00 02 00 00 00 03 00 00 00 04 00 00 00 01 00 00 00 00 00 00 00 00 00 00 00 00 00 80 3F "
            + "00 00 00 00 00 00 00 00 00 00 00 40 00 00 80 3F 05 00 00 00 06 00 00 00");
        Add("hot zone", new HotZonePosition { Id = "a", Position = Vector3.Zero, Radius = 1 }, "02 00 61 00 00 00 00 00 00 00 00 00 00 00 00 00 00 80 3F");
        Add("box content", new BoxData(1, new Vector3(0, 1, 0), 2), "01 00 00 00 00 00 00 00 00 00 80 3F 00 00 00 00 02 00 00 00");
        // The type argument is given because the compiler would otherwise infer the derived class
        // for armour and gun. Written as the base, the first byte tells the kind: 1 plain, 2
        // armour, 3 gun. EqpType and IType take one byte each here.
        Add<CharEqpItemBase>("equipment", new CharEqpItemBase { Count = 2, EqpType = CharEqpItemType.Bag, ItemID = 4, IType = ItemType.Equipment, NetID = 5, OwnerNetID = 6 },
            "01 02 00 00 00 03 04 00 00 00 03 05 00 00 00 06 00 00 00");
        // Count is not set but travels as 1. Durability follows it as a float, -1 being 00 00 80
        // BF.
        Add<CharEqpItemBase>("armour", new CharEqpItemArmor { Durability = -1, EqpType = CharEqpItemType.Armor, ItemID = 4, IType = ItemType.Equipment, NetID = 5, OwnerNetID = 6 },
            "02 01 00 00 00 00 00 80 BF 02 04 00 00 00 03 05 00 00 00 06 00 00 00");
        Add<CharEqpItemBase>("gun", new CharEqpItemGun { Bullet = 30, EqpType = CharEqpItemType.WeaponMain1, isActive = true, ItemID = 10103001, IType = ItemType.Weapon, MainWeaponPos = BagNoWeaponType.WEAPON_LEFT, NetID = 77, OwnerNetID = 5 },
            "03 1E 00 00 00 01 00 00 00 0E 01 D9 28 9A 00 01 FF FF FF FF 4D 00 00 00 05 00 00 00 00 00 00 00");
        // Here the item type takes four bytes, not one as in equipment.
        Add("bag entry", new CharItemBase { NetID = 1, ItemID = 2, IType = ItemType.Drug }, "01 01 00 00 00 00 00 00 00 02 00 00 00 04 00 00 00 01 00 00 00");
        Add("message", new PlayerConnectMessage(ServerErrorCode.ReConnect, 1, 2, 3, true, null, "t"),
            "04 00 00 00 01 00 00 00 02 00 00 00 03 00 00 00 01 00 00 02 00 74");
        // The runs stand for unset members: 28 zero bytes, then six absent arrays of four FF bytes
        // each.
        Add("player of a client", new CreatePlayerMessage { PlayerID = "u", joinTime = 1, isOnBattle = true },
            "00 02 00 75" + new string('0', 2 * 28) + "01 00 00 00 00 00 00 00" + new string('F', 2 * 6 * 4) + "00 00 00 01 00 00 00 00");
    }

    public static TheoryData<string> Names => [.. vectors.Keys];

    [Theory, MemberData(nameof(Names))]
    public void Travels_as_agreed(string name)
    {
        var (write, readAndWrite, text) = vectors[name];
        var bytes = Convert.FromHexString(text.Replace(" ", ""));
        Assert.Equal(Convert.ToHexString(bytes), Convert.ToHexString(write()));
        // Writing again what was read checks the reader without needing equality on the types. Hex
        // text keeps a failure readable.
        Assert.Equal(Convert.ToHexString(bytes), Convert.ToHexString(readAndWrite(bytes)));
    }

    [Fact]
    public void Any_byte_but_zero_is_true() => Assert.True(new NetworkReader([2]).ReadBool());

    [Fact]
    public void Equipment_of_an_unknown_kind_is_plain()
    {
        // Nineteen bytes are just what plain equipment takes: 1 + 4 + 1 + 4 + 1 + 4 + 4. So only
        // the unknown kind, 7, is tried, not a shortage of bytes.
        var bytes = new byte[19];
        bytes[0] = 7;
        Assert.Equal(typeof(CharEqpItemBase), new NetworkReader(bytes).ReadCharEqpItemBase().GetType());
    }

    [Fact]
    public void A_text_has_a_longest_length()
    {
        var writer = new NetworkWriter();
        writer.WriteText(new string('x', 32767));
        Assert.Equal(32767, new NetworkReader(writer.Written.ToArray()).ReadText()!.Length);
        writer.Clear();
        // The limit is in bytes: 10923 characters of three bytes make 32769, over the 32767
        // allowed.
        foreach (var tooLong in new[] { new string('x', 32768), new string('战', 10923) })
        {
            Assert.Contains($"{System.Text.Encoding.UTF8.GetByteCount(tooLong)} bytes", Assert.Throws<WireException>(() => writer.WriteText(tooLong)).Message);
            // A refused text must leave nothing in the writer, or whatever is written next would
            // follow half a text.
            Assert.Equal(0, writer.Length);
        }
        // 0x8001 is 32769, which announces 32768 bytes. The array is long enough to hold them, so
        // the limit alone is the reason for the refusal.
        var bytes = new byte[40000];
        (bytes[0], bytes[1]) = (0x01, 0x80);
        Assert.Contains("32768", Assert.Throws<WireException>(() => new NetworkReader(bytes).ReadText()).Message);
    }

    /// <summary>
    /// In turn: FF, which never occurs in UTF-8; a text of four bytes with one present; and a
    /// length field cut in half.
    /// </summary>
    [Theory]
    [InlineData("02 00 FF", "not valid")]
    [InlineData("05 00 61", "1 are left")]
    [InlineData("09", "1 are left")]
    public void A_broken_text_is_refused(string bytes, string reason) =>
        Assert.Contains(reason, Assert.Throws<WireException>(() => new NetworkReader(Convert.FromHexString(bytes.Replace(" ", ""))).ReadText()).Message);

    /// <summary>
    /// A lone surrogate has no form in UTF-8.
    /// </summary>
    [Fact]
    public void Half_a_character_cannot_be_sent() => Assert.Throws<WireException>(() => new NetworkWriter().WriteText("a\ud800"));

    [Fact]
    public void An_array_never_claims_more_than_there_is()
    {
        // The count says 200, and three bytes follow. An array is refused for the count itself.
        byte[] bytes = [200, 0, 0, 0, 1, 1, 1];
        Assert.Contains("200 elements", Assert.Throws<WireException>(() => Wire<int[]?>.Read(new NetworkReader(bytes))).Message);
        Assert.Contains("200 elements", Assert.Throws<WireException>(() => Wire<BoxData[]?>.Read(new NetworkReader(bytes))).Message);
        // A list is read until the bytes run out.
        Assert.Contains("only 3 are left", Assert.Throws<WireException>(() => Wire<List<int>?>.Read(new NetworkReader(bytes))).Message);
    }

    static void Add<T>(string name, T value, string bytes) => vectors.Add(name, (
        () => Write(value),
        received =>
        {
            var reader = new NetworkReader(received);
            var read = Wire<T>.Read(reader);
            // A reader that stops early would misplace whatever follows in a message, so nothing
            // may be left over.
            Assert.Equal(0, reader.Remaining);
            return Write(read);
        },
        bytes));

    static byte[] Write<T>(T value)
    {
        var writer = new NetworkWriter();
        Wire<T>.Write(writer, value);
        return writer.Written.ToArray();
    }
}
