/*
 * Pins the exact wire bytes of the lobby's messages, for the C# classes and for the Lua pb module
 * alike. BothWays holds messages with the bytes they must be written as and read from; OneWay
 * holds other byte forms that must read as the same message but are never written. The same two
 * tables feed the C# theories and the script test, so a new row is checked on both sides. Further
 * tests cover unknown fields, doubles, merging and refused input.
 */
using Google.Protobuf;
using Md;
using Tavrin.Scripting;
using TcpSocket.Proto;

namespace Tavrin.Game.Tests.Lobby;

public class MessageBytesTests
{
    /// <summary>
    /// A negative integer is widened to 64 bits before it is written as a varint of 7 bits per
    /// byte: nine bytes of FF carry 63 bits, and the last 01 carries the 64th.
    /// </summary>
    const string MinusOne = "FF FF FF FF FF FF FF FF FF 01";

    /// <summary>
    /// A field starts with its number times 8 plus its wire type, low 7 bits first: field 1 as a
    /// varint is 08, field 2 with a length is 12, and field 16 with a length needs two bytes, 82
    /// 01. Values go the same way: 300 is AC 02, as 0x2C + 2 * 128 = 300. Zero values are left out,
    /// but a submessage that is set is written even when empty, as in 12 00. Repeated numbers are
    /// packed behind one length, and enum numbers without a name are kept.
    /// </summary>
    public static readonly TheoryData<IMessage, string> BothWays = new()
    {
        // The packet
        { new PkgHead { Cmd = (uint)GAME_CMD.Login, Serial = 1 }, "08 90 4E 18 01" },
        { new PkgHead { TransType = TRANS_TYPE.Response, Options = { ["a"] = "b" } }, "10 01 32 06 0A 01 61 12 01 62" },
        { new CmdPacket { Head = new PkgHead { Cmd = (uint)GAME_CMD.Getrole, Serial = 1 } }, "0A 05 08 94 4E 18 01" },
        // Login and role
        { new LoginRsp { UseInfo = new UserInfo() }, "12 00" },
        { new Heartbeat { Counter = -1 }, "08 " + MinusOne },
        { new CreateRole { RoleName = "abc", Sex = SEX.Unknow }, "0A 03 61 62 63" },
        { new CreateRole { RoleName = "abc", Sex = SEX.Male }, "0A 03 61 62 63 10 01" },
        { new GetRoleBaseInfoRsp { HotCards = { 3, 270 } }, "12 03 03 8E 02" },
        { new UserInfo { HasRole = true, Region = REGION.Cn }, "28 01" },
        { new UserInfo { PhoneOS = PHONE_OS.Ios }, "58 01" },
        { new UserInfo { Region = (REGION)7 }, "20 07" },
        { new UserSetting { AllowViewRecord = SWITCH.Nil }, "" },
        { new UserSetting { AllowViewRecord = SWITCH.Off }, "08 02" },
        { new RoleInfo { Setting = new UserSetting() }, "62 00" },
        { new RoleInfo { CurrentExp = -1 }, "48 " + MinusOne },
        { new PlayerBaseInfo { EquipID = { 1, 2, 300 } }, "12 04 01 02 AC 02" },
        // Avatar, items and cards
        { new ChangeSetting { Index = 2 }, "08 02" },
        { new ChangeSettingRsp { SettingData = new AvatarSettingRspData() }, "12 00" },
        { new UnLockAvatarSetting { Index = 2, CurrencyType = 1 }, "08 02 10 01" },
        { new UnEquipAvatarRsp { Slot = 3 }, "08 03" },
        { new GetDepotList { DepotIds = { 1, 2, 300 } }, "0A 04 01 02 AC 02" },
        { new ItemData { EquipTime = 1 }, "30 01" },
        { new AvatarItems { Items = { [5] = new AvatarItemData { EquipID = 1001 } } }, "12 07 08 05 12 03 08 E9 07" },
        { new CardPageData { PageData = { [3] = new CardPageSlotData { SlotId = 3 } } }, "0A 06 08 03 12 02 08 03" },
        { new CardPageSlotData { Unlocked = true }, "10 01" },
        {
            new AvatarSetting
            {
                // The first element has 2 + 4 + 6 = 12 bytes, hence 0A 0C. The empty second one
                // still writes 0A 00, or the list would come back shorter.
                Setting =
                {
                    new AvatarSettingData { Index = 1, EquipID = { 10, 20 }, Info = { new CurrencyInfo { Currency = CURRENCY.Diamond, Num = 50 } } },
                    new AvatarSettingData(),
                },
            },
            "0A 0C 08 01 12 02 0A 14 22 04 08 02 10 32 0A 00"
        },
        { new HandleCard { Page = 1, Index = 2, CardID = 5, Handle = CARD_HANDLE.Unequip }, "08 01 10 02 18 05 20 01" },
        { new HandleCard { Page = 1, Index = 2, CardID = 5, Handle = CARD_HANDLE.Equip }, "08 01 10 02 18 05" },
        { new GetCardDataByIDRsp { CardData = new CardData(), IsOnSelectPage = true }, "12 00 28 01" },
        { new UseUpgradeCardRsp { UpgradeCardNum = -1 }, "10 " + MinusOne },
        { new GetUpgradeCardInfoRsp { UpgradeCardEffects = { new UpgradeCardEffect { CardToLevel = 2 }, new UpgradeCardEffect { CardToLevel = 1 } } }, "22 02 18 02 22 02 18 01" },
        // Mail, chat, friends
        { new GetMailList { MailType = MAIL_TYPE.MailSystem }, "08 01" },
        { new DelMail { MailId = "k7", MailType = MAIL_TYPE.MailGift, MailContentType = MAIL_CONTENT_TYPE.MailContentGiftRequest }, "0A 02 6B 37 10 04 18 02" },
        { new MailEntity { RoleInfo = new RoleInfo(), Mail = new Mail() }, "0A 00 12 00" },
        { new Mail { RequestItems = { new MailItem() } }, "4A 00" },
        { new GM { Id = 0, Args = "x" }, "12 01 78" },
        { new GM { Id = 3, Args = "x" }, "08 03 12 01 78" },
        { new ChatMessage { ChatType = CHAT_TYPE.Team, RoomId = "r", MsgBody = ByteString.CopyFrom(1, 2), SendTime = 1 }, "10 03 2A 01 72 32 02 01 02 38 01" },
        { new ChatMessage { ChatType = (CHAT_TYPE)7, SendTime = -1 }, "10 07 38 " + MinusOne },
        { new SendChatMessage { Message = new ChatMessage() }, "0A 00" },
        { new ChatLog { MsgStatus = CHAT_MSG_STATUS.Readed }, "28 01" },
        { new UserFriend { ApplyPendingUserIdList = { "" } }, "1A 00" },
        // Matching, battles, seasons
        { new DoMatch { MatchNum = 1, MatchCode = { "a", "b" }, MatchTeamAuto = true }, "08 01 12 01 61 12 01 62 18 01" },
        { new QueryMatchRsp { Status = MATCH_STATUS.MatchCompleted }, "18 02" },
        { new JoinBattleRsp { Port = 7777 }, "38 E1 3C" },
        { new GetBattleDataInfoRsp { EquipID = { 5, 6 }, CardSkillIds = { 300 } }, "0A 02 05 06 22 02 AC 02" },
        { new GetPlayerBattleSessionRsp { PlayerBattleSession = new JoinBattleRsp() }, "0A 00" },
        { new GetBattleAchievement { SeasonId = -1 }, "08 " + MinusOne },
        { new BattleRoundPlayer { BattleData = new PlayerBattleRecode(), Rewards = { new Reward() }, TeamLvRank = new TeamLvRank() }, "32 00 82 01 00 8A 01 00" },
        { new BattleHistoryRecode { PlayerMvp = true, PlayerCareerScore = new CareerScore() }, "A0 01 01 BA 01 00" },
        { new CareerScore { Elimination = 1, Ranking = -0.0 }, "09 00 00 00 00 00 00 F0 3F" },
        { new TeamLvRank { LvRankDetail = new LvRankDetail() }, "2A 00" },
        { new UserLvRank { TeamLvRanks = { [0] = new TeamLvRank() }, SeasonTeamLvRanks = { [""] = new TeamLvRank() } }, "1A 02 12 00 22 02 12 00" },
        { new UpLvReward { CurrentReward = { new Reward() } }, "12 00" },
        { new PlayerSeason { PlayerAchievement = new Achievement() }, "32 00" },
        // Notices and the codec's test message
        { new Notice { Cmd = GAME_CMD.Noticeoffline, ToUID = { "a", "b" } }, "08 9F 9C 01 1A 01 61 1A 01 62" },
        { new NoticeSummary { BattleSummary = new BattleRoundTeam() }, "1A 00" },
        { new GetTestRsp { Id = -1, Age = ulong.MaxValue, Results = { new GetTestRsp.Types.Result() } }, $"08 {MinusOne} 28 {MinusOne} 3A 00" },
    };

    /// <summary>
    /// The rows hold message objects, so they are enumerated when the test runs and not at
    /// discovery.
    /// </summary>
    [Theory, MemberData(nameof(BothWays), DisableDiscoveryEnumeration = true)]
    public void A_message_is_exactly_its_bytes(IMessage message, string hex)
    {
        Assert.Equal(hex, Hex(message));
        Assert.Equal(message, message.Descriptor.Parser.ParseFrom(Bytes(hex)));
    }

    /// <summary>
    /// Forms that another writer may send: repeated numbers unpacked, or packed and unpacked mixed;
    /// a map entry without its value, which becomes an empty message; a map key given twice, where
    /// the last entry wins; a submessage in two pieces, which are merged; a number given twice,
    /// where the last counts. Unknown fields are skipped, and so is a known field with the wrong
    /// wire type: 22 is field 4 with a length, while Region is written as the varint 20.
    /// </summary>
    public static readonly TheoryData<IMessage, string> OneWay = new()
    {
        { new GetDepotList { DepotIds = { 1, 2, 300 } }, "08 01 08 02 08 AC 02" },
        { new GetDepotList { DepotIds = { 1, 2, 300 } }, "0A 01 01 08 02 0A 02 AC 02" },
        { new AvatarSlot { SlotData = { [7] = new AvatarSlotData() } }, "12 02 08 07" },
        { new AvatarSlot(), "0A 00" },
        { new CardPageData { PageData = { [1] = new CardPageSlotData { SlotId = 9 } } }, "0A 06 08 01 12 02 08 08 0A 06 08 01 12 02 08 09" },
        { new SendChatMessage { Message = new ChatMessage { MsgId = "a", RoomId = "r" } }, "0A 03 0A 01 61 0A 03 2A 01 72" },
        { new Heartbeat { Counter = 2 }, "08 01 08 02" },
        { new UserInfo { HasRole = true }, "28 01 80 01 05" },
        { new UserInfo { HasRole = true }, "22 01 07 28 01" },
        { new GetRole(), "0A 01 61 10 05" },
    };

    [Theory, MemberData(nameof(OneWay), DisableDiscoveryEnumeration = true)]
    public void Other_forms_read_as_the_same_message(IMessage message, string hex)
    {
        var read = message.Descriptor.Parser.ParseFrom(Bytes(hex));
        Assert.Equal(message, read);
        // Writing must give the usual form again, with no trace of the form that was read or of
        // skipped fields.
        Assert.Equal(Hex(message), Hex(read));
    }

    [Fact]
    public void The_scripts_read_and_write_the_same_bytes()
    {
        using var scripts = new ScriptState(_ => null);
        using var load = scripts.Run<ScriptFunction>("return require('pb').load");
        // All schemas are loaded before the first message is touched, since a file may come before
        // its imports: game stands ahead of db in Files.
        foreach (var file in SchemaTests.Files) load.Call(SchemaTests.ReadScriptSchema(file));

        using var again = scripts.Run<ScriptFunction>("local pb = require 'pb' return function(type, bytes) return pb.encode(type, pb.decode(type, bytes)) end");
        Assert.All(BothWays.Concat(OneWay), row =>
        {
            var (message, hex) = row.Data;
            // The scripts' bytes are compared with what C# writes, not with the row's hex, which
            // in OneWay is a different form.
            Assert.Equal(Hex(message), Hex(again.Ask<string, byte[], byte[]>(message.Descriptor.FullName, Bytes(hex))));
        });
    }

    [Fact]
    public void Every_message_starts_empty_and_keeps_only_its_own_fields()
    {
        // Field 1000 with the one-byte text "a": C2 3E is 66 + 62 * 128 = 8002, which is 1000 * 8
        // + 2. No message here has that field, so reading it must equal reading nothing, and
        // writing must not bring it back.
        var unknown = Bytes("C2 3E 01 61");
        Assert.All(SchemaTests.Files.SelectMany(file => file.MessageTypes), type =>
        {
            var read = type.Parser.ParseFrom(unknown);
            Assert.Equal(type.Parser.ParseFrom([]), read);
            Assert.Equal("", Hex(read));
        });
    }

    [Fact]
    public void Doubles_compare_as_numbers()
    {
        // Equality follows the == of doubles: both zeros are equal and NaN differs even from
        // itself. So a message with NaN in it never equals its own copy.
        Assert.Equal(new CareerScore { Heal = 0.0 }, new CareerScore { Heal = -0.0 });
        Assert.NotEqual(new CareerScore { Heal = double.NaN }, new CareerScore { Heal = double.NaN });
        // NaN is not zero and is therefore written: 1 byte of tag and 8 of value.
        Assert.Equal(9, new CareerScore { Heal = double.NaN }.CalculateSize());
    }

    [Fact]
    public void A_merge_adds_what_the_other_has()
    {
        var target = new BattleHistoryRecode { TeamId = "red", BattleData = new PlayerBattleRecode { KillNum = 2, HurtVal = 5 } };
        // Fields left at their default do not overwrite, so TeamId stays. BattleData is merged
        // field by field: KillNum becomes 3, while HurtVal keeps its 5.
        target.MergeFrom(new BattleHistoryRecode { TeamRank = 1, BattleData = new PlayerBattleRecode { KillNum = 3 } });
        Assert.Equal(new BattleHistoryRecode { TeamId = "red", TeamRank = 1, BattleData = new PlayerBattleRecode { KillNum = 3, HurtVal = 5 } }, target);

        // Clone copies submessages too, so a change in the copy does not reach the target.
        var copy = target.Clone();
        copy.BattleData.KillNum = 9;
        Assert.Equal(3, target.BattleData.KillNum);
    }

    [Fact]
    public void Texts_refuse_null_and_broken_input_is_refused()
    {
        Assert.Equal("value", Assert.Throws<ArgumentNullException>(() => new GM { Args = null }).ParamName);
        // The text claims 5 bytes but only one follows.
        Assert.Throws<InvalidProtocolBufferException>(() => GM.Parser.ParseFrom(Bytes("12 05 78")));
    }

    static string Hex(IMessage message) => Hex(message.ToByteArray());

    /// <summary>
    /// Upper-case pairs with single spaces, just as the tables are written, since the tests compare
    /// strings. No bytes give an empty string.
    /// </summary>
    static string Hex(byte[] bytes) => string.Join(' ', bytes.Select(b => b.ToString("X2")));

    /// <summary>
    /// FromHexString takes no spaces, so they are removed first.
    /// </summary>
    static byte[] Bytes(string hex) => Convert.FromHexString(hex.Replace(" ", ""));
}
