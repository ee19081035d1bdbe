using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Social;

namespace Tavrin.Battle.Tests;

public sealed class BattleTalkTests
{
    static List<string> History => [.. BattleTalkModel.Instance.GetHistoryInfoList().Select(static line => ChatText.WithoutTags(line.m_Content!))];

    /// <summary>As his client would send it.</summary>
    static void Say(CharacterNetCore sender, BattleTalkInfo line)
    {
        if (line.m_PlayerNetId == 0) line.m_PlayerNetId = sender.NetId;
        TestBattle.Command(sender.SyncNetComp, "Cmd_ReceiveTeamMsgServer", sender.CharData.TeamId, BattleTalkManager._SerializeItem(line));
        GameWorld.RunFrames(3);
    }

    [Fact]
    public void A_record_has_a_fixed_form_and_no_other_length_is_read()
    {
        var line = new BattleTalkInfo
        {
            m_Type = TalkInfoType.TeamMark,
            m_Content = "é",
            m_MarkId = 5,
            m_PlayerNetId = 6,
            m_PlayerUID = null,
            m_PlayerName = "",
            m_ItemId = 7,
            m_ItemNetId = 8,
            Position = new(1, 2, -2),
            hasRead = true,
        };
        var bytes = BattleTalkManager._SerializeItem(line);
        Assert.Equal("03000000 00000000 0300C3A9 05000000 06000000 0000 0100 07000000 08000000 0000803F 00000040 000000C0 01".Replace(" ", ""), Convert.ToHexString(bytes));
        Assert.Equivalent(line, BattleTalkManager._DeserializeItem(bytes));
        Assert.Null(BattleTalkManager._DeserializeItem(bytes[..^1]));
        Assert.Null(BattleTalkManager._DeserializeItem([.. bytes, 0]));
    }

    [Theory, InlineData('a', 20, 0), InlineData('a', 21, 1), InlineData('a', 42, 2), InlineData('毒', 10, 0), InlineData('毒', 11, 1)]
    public void A_line_breaks_after_twenty_narrow_characters(char character, int count, int extraLines) =>
        Assert.Equal(extraLines, ChatText._OnSubMit(new string(character, count)));

    [Theory, InlineData("<color=red>go</color> <b>now", "go now"), InlineData("<si<size=9>ze=900>big", "big"), InlineData("1 < 2 > 0", "1 < 2 > 0")]
    [InlineData("<SIZE=900><B>big", "big")]
    public void Typed_tags_are_taken_out(string typed, string sent) => Assert.Equal(sent, ChatText.WithoutTags(typed));

    [Fact]
    public void Only_the_team_hears_a_line_and_nobody_speaks_for_another()
    {
        var battle = TestBattle.Survival(teamSize: 4);
        var mate = battle.AddPlayer("mate", team: TestBattle.PlayerId);
        var enemy = battle.AddPlayer("enemy");
        battle.AddBot("bot", team: TestBattle.PlayerId);
        battle.Run(seconds: 0.5);

        Say(enemy, new() { m_Content = "secret" });
        Say(mate, new() { m_Content = "forged", m_PlayerNetId = battle.Player.NetId });
        Say(mate, new() { m_Content = "hello" });
        Say(mate, new() { m_Content = "我需要弹药！", m_MarkId = QuickTags.NeedAmmo });
        Say(battle.Player, new() { m_ItemId = QuickTags.Airdrop });
        Assert.Equal([$"{mate.CharData.curName}：hello", $"{mate.CharData.curName}：I need ammo!", "Me：Airdrop!"], History);
    }

    [Fact]
    public void A_request_names_what_the_gun_in_hand_lacks()
    {
        var hud = new HudRig();
        Ask(QuickTags.NeedAmmo);
        hud.Battle.Give(hud.Player, HudRig.Skylark);
        GameWorld.Run(seconds: 1.5);
        Ask(QuickTags.NeedAmmo);
        Ask(QuickTags.NeedParts);
        var ammo = ItemConfigUtils.GetItemBaseData(HudRig.RifleAmmo)!.Name;
        Assert.Equal(["Me：I need ammo!", $"Me：I need {ammo}!"], History[..2]);
        Assert.StartsWith("Me：I need weapon parts: Scope, Muzzle", History[2]);

        Assert.Equal(3, hud.ShownChildren("TalkShowView/ShowBox").Count);
        GameWorld.Run(seconds: 5);
        Assert.Empty(hud.ShownChildren("TalkShowView/ShowBox"));

        void Ask(int tag)
        {
            EventCenter.fire(Events.Quick_Mark, hud.Player.NetId, tag, Vector3.Zero, false);
            GameWorld.RunFrames(3);
        }
    }

    [Fact]
    public void A_line_says_nothing_of_those_before_it()
    {
        var hud = new HudRig();
        for (var i = 0; i < 20; i++) Send(HudRig.Skylark, isItem: true);
        Send(QuickTags.NeedAmmo, isItem: false);
        Assert.Equal("Me：I need ammo!", History[^1]);
        Assert.Equal(20, History.Count(static line => line == "Me：Skylark!"));

        void Send(int id, bool isItem)
        {
            EventCenter.fire(Events.Quick_Mark, hud.Player.NetId, id, Vector3.Zero, isItem);
            GameWorld.RunFrames(3);
        }
    }

    [Fact]
    public void The_pointing_phrase_follows_the_item_and_messages_that_are_gone_are_not_counted_as_unread()
    {
        var hud = new HudRig();
        var model = BattleTalkModel.Instance;
        var phrase = model.GetQuickInfoList()[1];
        EventCenter.fire(Events.Realtime_Show_Mark, hud.Player.NetId, 9u, HudRig.Skylark, Vector3.One);
        Assert.Equal((TalkInfoType.TeamMark, HudRig.Skylark, "Here is ", Vector3.One), (phrase.m_Type, phrase.m_ItemId, phrase.m_Content, phrase.Position));
        LuaHelper.ReqAddFriend("8", "Ruff");
        EventCenter.fire(Events.CLIENT_ON_START_GAME, false, canIsTriggerLuaBoo: true);
        Assert.Equal(("Write to Ruff", 0), (model.GetFriendInfoList().Single().m_Content, model.curNotReadMsgCount));
        EventCenter.fire(Events.BATTLE_RECEIVE_FRIEND_MSG, "7", "Pike", "hi");
        Assert.Equal(("Pike:hi", 1), (model.GetFriendInfoList()[^1].m_Content, model.curNotReadMsgCount));

        hud.Battle.Leave();
        Assert.Equal((TalkInfoType.TeamNormal, 0, "Here is something!"), (phrase.m_Type, phrase.m_ItemId, phrase.m_Content));
        Assert.Equal((0, 0), (model.GetFriendInfoList().Count, model.curNotReadMsgCount));
    }
}
