/*
 * Plays out short battles and checks the character data that server, owner and spectators end up
 * with. Each test sets up its own battle through TestBattle or Arena, changes data on the server
 * side or through the settings, and runs the battle or the game world before reading the result.
 * Those runs matter, because timers, held weapons and synchronised settings follow in later
 * frames. CharDataOwner and CharData are two views of one character, synchronised to the owner and
 * to observers.
 */
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Network;
using Tavrin.Settings;
using Tavrin.View;
using Tavrin.Engine;

namespace Tavrin.Battle.Tests.Characters;

public sealed class DataTests
{
    [Fact]
    public void The_hub_names_the_object_and_the_lookups_end_with_the_battle()
    {
        var battle = TestBattle.Survival();
        var (own, other, bot) = (battle.Player, battle.AddPlayer("other"), battle.AddBot("bot"));
        Assert.Equal([$"localPlayer_{own.NetId}", $"player_{other.NetId}", $"player_AI_{bot.NetId}"], new[] { own.Name, other.Name, bot.Name });
        Assert.Same(other, CharacterManager.GetCharacterDataServerByPlayerUID("other")!.CharCore);
        Assert.Equal((ESyncMode.Owner, ESyncMode.Observers), (other.CharDataOwner.SyncMode, other.CharData.SyncMode));

        // The id is read before leaving, so that the lookup afterwards can show that the old entry
        // is gone.
        var id = own.NetId;
        battle.Leave();
        Assert.Equal((null, null, ""), (CharacterManager.GetLocalCharacter(), CharacterManager.GetCharacterServer(id), CharacterManager.GetTeamID()));
    }

    [Fact]
    public void Connected_spectators_get_copies_of_what_only_the_owner_is_sent()
    {
        var arena = new Arena();
        var template = SceneObject.NewTemplate("soul");
        template.Add<CharacterSoul>();
        NetworkTemplates.Register("test/soul", template);
        var souls = Enumerable.Range(0, 3).Select(_ => NetworkServer.Spawn(template.Instantiate())!.Get<CharacterSoul>()!).ToArray();
        foreach (var soul in souls)
        {
            // The middle soul gets no client but is registered as a watcher like the others, so
            // its zeros show that the copies go by connection and not by registration.
            if (soul != souls[1]) soul.Identity.AssignOwner(SilentClient.Join());
            EventCenter.fire(Events.SERVER_ADD_PLAYER_SOUL, soul.NetId, soul);
            arena.Red.CharData.RegisterWatchPlayer(soul.NetId);
        }

        arena.Battle.Give(arena.Red, Arena.Bandage);
        arena.Battle.Give(arena.Red, Arena.RifleAmmo);
        // The first fall downs Blue and the second finishes him, which makes one down and one kill
        // for Red.
        Arena.Fell(arena.Blue, by: arena.Red);
        Arena.Fell(arena.Blue, by: arena.Red);
        Assert.Equal([(1, 1, 1), (0, 0, 0), (1, 1, 1)], souls.Select(soul => (soul.bagItemData.Count, soul.DownNum, soul.killNum)));

        var walked = 0;
        arena.Red.SyncNetComp.ForeachAllWatchSelfPlayer(_ =>
        {
            walked++;
            // Clearing the list from inside the walk must not cut it short: both connected
            // watchers are still visited.
            arena.Red.CharData.ClearWatchPlayerList();
        });
        Assert.Equal(2, walked);
    }

    [Fact]
    public void Energy_begins_to_run_out_after_two_periods_and_takes_its_buff_along()
    {
        var battle = TestBattle.Survival();
        var data = battle.AddPlayer("other").CharDataOwner;
        // Energy stops at 100: 500 fills it up, and taking 79 leaves 21. It is still 21 after 5.5
        // s, and the first point goes before 6.5 s, changing the buff as well.
        data.EneryModify(500);
        data.EneryModify(-79);
        battle.Run(5.5);
        Assert.Equal((21, 60110022), (data.curEnergy, data.curBufferId));
        battle.Run(1);
        Assert.Equal((20, 60110021), (data.Core.CharData.curEnergy, data.curBufferId));
    }

    [Fact]
    public void An_equal_exposure_restarts_its_timer_and_the_client_reports_the_end()
    {
        var battle = TestBattle.Survival();
        var (data, enemy) = (battle.Player.CharDataOwner, battle.AddPlayer("enemy"));
        var shown = new List<float>();
        EventCenter.register(Events.MAP_SHOW_PLAYER_POSITION, (seconds, _) => shown.Add(seconds));
        for (var i = 0; i < 2; i++)
        {
            // 4999 ms is shown as 4 whole seconds. The second exposure comes at 3 s and so lasts
            // until 7 s: the entry is still there at 6 s, when the first would have run out, and
            // gone at 7.2 s.
            data.ChangePlayerSeeDic(enemy.NetId, 4999);
            battle.Run(3);
        }
        Assert.Equal([4, 4], shown);
        Assert.True(data.playerSeeDic.ContainsKey(enemy.NetId));
        battle.Run(1.2);
        Assert.Empty(data.playerSeeDic);
    }

    [Fact]
    public void A_ban_on_any_class_of_weapons_takes_the_gun_out_of_his_hands()
    {
        var battle = TestBattle.Training();
        battle.Give(battle.Player, Arena.Rifle);
        battle.Run(2);
        Assert.NotNull(battle.Player.ItemNetComp.GetActiveWeapon());
        // The banned type is Pistol although he holds a rifle, so the gun goes because the ban
        // list has an entry, not because its own type is named.
        battle.Player.CharDataOwner.changeWeaponUnuseTypeList(WeaponType.Pistol, add: true);
        battle.Run(2);
        Assert.Null(battle.Player.ItemNetComp.GetActiveWeapon());
    }

    [Fact]
    public void The_server_learns_the_settings_that_it_needs()
    {
        var battle = TestBattle.Training();
        var (items, settings) = (battle.Player.ItemNetComp, GameSettings.Instance);
        BattleAllSetting.dicSettingInfo = new() { [650] = new() { propId = Arena.Bandage, value = 5 }, [114] = new() { value = 1 } };
        settings.SaveSetting();
        settings.SyncServer();
        GameWorld.RunFrames(2);
        Assert.Equal((5, true), (items.m_ItemPickSetting[Arena.Bandage], items.m_AutoAbandon));

        // Only a change of the switch is told again.
        items.m_AutoAbandon = false;
        settings.SaveSetting();
        GameWorld.RunFrames(2);
        Assert.False(items.m_AutoAbandon);
    }

    [Theory, InlineData(112, nameof(CharacterData.canBeWatchBattle)), InlineData(113, nameof(CharacterData.showRankOnWatchBattle)), InlineData(111, nameof(CharacterData.showAvatarWatchBattle))]
    public void What_spectators_may_see_counts_as_soon_as_he_has_set_it(int setting, string known)
    {
        var player = TestBattle.Training().Player;
        // The last round shows that switching off reaches the data too, which the first cannot,
        // since false may simply be the starting value.
        foreach (var isOn in (bool[])[false, true, false])
        {
            BattleAllSetting.dicSettingInfo = new() { [setting] = new() { value = isOn ? 1 : 0 } };
            GameSettings.Instance.SaveSetting();
            GameWorld.RunFrames(2);
            Assert.Equal(isOn, typeof(CharacterData).GetProperty(known)!.GetValue(player.CharData));
        }
    }
}
