/*
 * Guards the shape of the lobby's protocol: the order of imports, messages and enums in each
 * schema file, some numbers and names, and the match between the C# descriptors and the schemas
 * that the scripts load. The expected order is written out by hand, so moving, removing or adding
 * a type fails until its row is changed as well. Files and ReadScriptSchema also serve
 * MessageBytesTests, which loads every schema into a script state and tries every top-level
 * message.
 */
using Google.Protobuf.Reflection;
using Md;
using TcpSocket.Proto;

namespace Tavrin.Game.Tests.Lobby;

/// <summary>The lobby's peers find messages by their place in a file, so the places are fixed.</summary>
public class SchemaTests
{
    /// <summary>
    /// A schema file missing from this list escapes the comparison with the scripts' schema and the
    /// checks in MessageBytesTests. A new file needs an entry here and a row for
    /// A_file_keeps_its_order.
    /// </summary>
    public static readonly FileDescriptor[] Files =
    [
        CmdpkgReflection.Descriptor, CmdReflection.Descriptor, EnumReflection.Descriptor, StatuscodeReflection.Descriptor,
        GameReflection.Descriptor, MatchbattleReflection.Descriptor, MatchbattleDbReflection.Descriptor, DbReflection.Descriptor,
        BattleRoundDbReflection.Descriptor, LevelRankDbReflection.Descriptor, RewardDbReflection.Descriptor, SeasonDbReflection.Descriptor,
        MailDbReflection.Descriptor, FriendDbReflection.Descriptor, SubnoticeReflection.Descriptor, TestcaseReflection.Descriptor,
    ];

    /// <summary>
    /// Each row gives a file's name without its ending, its imports, its messages and its enums, as
    /// words in the order of declaration. An empty text is a claim too: the file must have none of
    /// that kind, and matchbattle_db declares nothing at all. Only top-level types are listed, not
    /// nested ones such as the Result in GetTestRsp.
    /// </summary>
    [Theory]
    [InlineData("cmdpkg", "", "PkgHead CmdPacket", "TRANS_TYPE")]
    [InlineData("cmd", "", "", "GAME_CMD")]
    [InlineData("enum", "",
        "",
        """
        LOGIN_TYPE ACCOUNT_GAIN_TYPE CHANNEL SDK_TYPE REGION PHONE_OS SEX CURRENCY ITEMID AVATAR_TYPE_TYPE AVATAR_SETTING_TYPE
        GM_COMMAND AVATAR_SETTING_STATUS CARD_HANDLE SWITCH DEPOT_OPERATE CHAT_TYPE
        """)]
    [InlineData("statuscode", "", "", "STATUS_CODE")]
    [InlineData("game", "db enum reward_db battle_round_db mail_db matchbattle level_rank_db season_db",
        """
        Hello HelloRsp Login LoginRsp Heartbeat HeartbeatRsp RandRoleName RandRoleNameRsp EditRoleName EditRoleNameRsp
        GetRoleBaseInfo GetRoleBaseInfoRsp GetSetting GetSettingRsp EditSetting EditSettingRsp CreateRole CreateRoleRsp GetRole
        GetRoleRsp GetAvatarSlot GetAvatarSlotRsp ChangeAvatar ChangeAvatarRsp UnEquipAvatar UnEquipAvatarRsp GetAvatarSetting
        GetAvatarSettingRsp GetAvatarItemData GetAvatarItemDataRsp UseItem UseItemRsp SaveAvatarSetting SaveAvatarSettingRsp
        UnLockAvatarSetting UnLockAvatarSettingRsp ChangeSetting ChangeSettingRsp GM GMRsp GetBattleDataInfo
        GetBattleDataInfoRsp GetPlayerBattleSession GetPlayerBattleSessionRsp DelPlayerBattleSession DelPlayerBattleSessionRsp
        GetCardPageData GetCardPageDataRsp GetCardCurPageData GetCardCurPageDataRsp GetCardCurPageAllData
        GetCardCurPageAllDataRsp GetCardOnePageData GetCardOnePageDataRsp ChangeCardPage ChangeCardPageRsp GetCardData
        GetCardDataRsp GetCardDataByID GetCardDataByIDRsp UpgradeCard UpgradeCardRsp ExchangeCardDebris ExchangeCardDebrisRsp
        HandleCard HandleCardRsp UnlockCardSlot UnlockCardSlotRsp GetUpgradeCardInfo UpgradeCardEffect GetUpgradeCardInfoRsp
        UseUpgradeCard UseUpgradeCardRsp GetSummary GetSummaryRsp GetBattleHistoryRecords GetBattleHistoryRecordsRsp
        GetBattleAchievement GetBattleAchievementRsp GetMailList MailEntity GetMailListRsp DelMail DelMailRsp ReadMail
        ReadMailRsp TakeMail TakeMailRsp GetUntreatedMailCount GetUntreatedMailCountRsp GetDepotList ItemDataList
        GetDepotListRsp UseDepotItem UseDepotItemRsp EquipDepotItem EquipDepotItemRsp InviteTeam ChatMessage SendChatMessage
        SendChatMessageRsp ReadChatMessage ReadChatMessageRsp NoticeChatMessage NoticeChatMessageRsp
        """,
        "")]
    [InlineData("matchbattle", "",
        """
        DoMatch DoMatchRsp QueryMatch QueryMatchRsp CancelMatch CancelMatchRsp JoinBattle JoinBattleRsp
        QueryGameServerSessionDetails QueryGameServerSessionDetailsRsp
        """,
        "MATCH_STATUS GAME_SERVER_STATUS")]
    [InlineData("matchbattle_db", "", "", "")]
    [InlineData("db", "enum",
        """
        UserInfo EquipmentInfo UserSetting RoleInfo AvatarItemData AvatarItems AvatarSlotData AvatarSlot CurrencyInfo
        SettingLockData AvatarSettingData AvatarSettingRspData AvatarSetting CardPageData CardPageSlotData CardData
        UpgradeCardItem PlayerBaseInfo ItemLog ItemData
        """,
        "")]
    [InlineData("battle_round_db", "reward_db level_rank_db",
        """
        UserCareerScore CareerScore BattleRoundLog BattleRoundTeam PlayerBattleRecode BattleRoundPlayer BattleHistoryRecode
        """,
        "ROUND_STATUS ROUND_PLAYER_STATUS")]
    [InlineData("level_rank_db", "", "UserLvRank TeamLvRank LvRankDetail", "MATCH_TEAM")]
    [InlineData("reward_db", "", "Reward SummaryReward UpLvReward", "")]
    [InlineData("season_db", "level_rank_db battle_round_db", "Achievement PlayerSeason", "")]
    [InlineData("mail_db", "", "Mail MailItem", "MAIL_TYPE MAIL_CONTENT_TYPE")]
    [InlineData("friend_db", "", "Friend UserFriend ChatLog", "FRIEND_STATUS CHAT_MSG_STATUS")]
    [InlineData("subnotice", "battle_round_db reward_db cmd db",
        """
        Notice InstantMessage NoticeObjUpdate NoticeObjUpdateRsp NoticeOffLine NoticeOffLineRsp NoticeUpLevel NoticeUpLevelRsp
        NoticeSummary NoticeSummaryRsp NoticeKickUser
        """,
        "NOTICE_UPDATE_OBJ")]
    [InlineData("testcase", "db", "GetTest GetTestRsp", "Gender")]
    public void A_file_keeps_its_order(string name, string imports, string messages, string enums)
    {
        // Single fails if the file is not in Files or is there twice.
        var file = Files.Single(file => file.Name == name + ".proto");
        // The sequences are compared place by place, so the same names in another order fail.
        Assert.Equal(Words(imports), file.Dependencies.Select(import => import.Name.Replace(".proto", "")));
        Assert.Equal(Words(messages), file.MessageTypes.Select(type => type.Name));
        Assert.Equal(Words(enums), file.EnumTypes.Select(type => type.Name));
    }

    [Fact]
    public void Numbers_keep_their_names_and_gaps()
    {
        var codes = StatuscodeReflection.Descriptor.EnumTypes[0];
        // Values come in the order of declaration, so this pins the first three and the last,
        // whatever their numbers.
        Assert.Equal(["OK", "ERR_VALIDATE", "ERR_NO_LOGIN"], codes.Values.Take(3).Select(value => value.Name));
        Assert.Equal("ERR_NO_MAIL_TAKE", codes.Values[^1].Name);
        Assert.Equal("ERR_ALREALY_LOGIN", codes.FindValueByNumber(1001).Name);
        // A number that no code uses gives null, which shows that the gap has not been filled.
        Assert.Null(codes.FindValueByNumber(1205));

        // A name does not tell its number: Team6 is 4.
        Assert.Equal(4, (int)MATCH_TEAM.Team6);
        // Each map field has an entry type of its own, which takes a place among the nested types,
        // so a map field that is added or moved shifts the others.
        Assert.Equal(["StrMapEntry", "Result", "IntMapEntry"], GetTestRsp.Descriptor.NestedTypes.Select(type => type.Name));
        Assert.Equal(11, UserInfo.PhoneOSFieldNumber);
        // The schema's own spelling counts here, not the C# property name made from it.
        Assert.Equal("Phone_Os", Login.Descriptor.FindFieldByNumber(9).Name);
    }

    [Fact]
    public void The_scripts_read_the_same_schema()
    {
        Assert.All(Files, file =>
        {
            // A script schema is a set with exactly one file in it, even where that file imports
            // others.
            var schema = Assert.Single(FileDescriptorSet.Parser.ParseFrom(ReadScriptSchema(file)).File);
            // The JSON names are cleared in the scripts' schema, as they would otherwise count in
            // the comparison of the whole files. Prepend adds the type itself to its nested types,
            // so map entries are covered; the walk goes one level deep and no further.
            foreach (var type in schema.MessageType.SelectMany(type => type.NestedType.Prepend(type)))
                foreach (var field in type.Field) field.ClearJsonName();
            // All that remains must match: names, numbers, types, options and order.
            Assert.Equal(file.ToProto(), schema);
        });
    }

    /// <summary>The file from which the scripts learn the same messages.</summary>
    public static byte[] ReadScriptSchema(FileDescriptor file) =>
        File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "../../../protocol", Path.ChangeExtension(file.Name, ".bytes")));

    /// <summary>
    /// A null separator splits at any white space, so the line breaks and indents of the long rows
    /// do not matter. An empty text gives no words.
    /// </summary>
    static string[] Words(string text) => text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
}
