using System.Numerics;
using Tavrin.App;
using Tavrin.Battle.Tests.Audio;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.World;

namespace Tavrin.Battle.Tests.Characters;

/// <summary>A player's client thinks for bots too. What they do and suffer is none of his HUD's and ears' business.</summary>
public sealed class BotNewsTests
{
    const int Frag = 10401001, Twitchy = 60130008, BuffSound = 183, Click = 104;

    static readonly Dictionary<string, Action<BotBattle, CharacterNetCore>> happenings = new()
    {
        ["dulled ears"] = static (game, who) => who.CharDataOwner.TakeDamageByOther(1, BattleDamageType.GrenadeDamege, who.NetId, Frag, DamagePart.Body),
        [$"sound {BuffSound}"] = static (_, who) => who.Buffer.ServerDoAddBuffer(Twitchy),
        [$"sound {Click}"] = static (_, who) =>
        {
            who.Actor.m_WeaponsManger!.GetActiveWeapon()!.InitAmmo(0);
            Pull(who);
        },
        ["MSG_GUIDE_FIRE"] = static (_, who) => Pull(who),
        ["MSG_GUIDE_PICKUP_ITEM"] = static (game, who) => game.Battle.Give(who, Frag, 1),
        ["HUD_DRAGON_HEALTH_UPDATE"] = static (_, who) =>
        {
            var dragon = BattleHelper.GetNetManager<BombingAreaManager>()!.bombDragon!;
            dragon.Transform.Position = who.Transform.Position + Vector3.UnitY * 20;
            dragon.TakeDamage(who.NetId, BotBattle.Skylark, finalDamageRate: 1);
        },
    };

    public static TheoryData<string> All => [.. happenings.Keys];

    [Theory, MemberData(nameof(All))]
    public void A_player_is_told_of_himself_and_not_of_the_bots_that_his_client_simulates(string news)
    {
        Assert.True(ConfigOverrides.Add($"Buff_Data.{Twitchy}.SoundId={BuffSound}"));
        var game = new BotBattle().Begin();
        var bot = game.PlaceRifleman(new Vector3(0, 0, 100));
        game.Battle.Give(game.Player, BotBattle.RifleAmmo, 60);
        game.Battle.Give(game.Player, BotBattle.Skylark);
        foreach (var who in new[] { bot, game.Player }) Draw(who);
        game.Battle.Run(4);

        Assert.DoesNotContain(news, WhatHeHears(game, bot, happenings[news]));
        Assert.Contains(news, WhatHeHears(game, game.Player, happenings[news]));
    }

    static void Draw(CharacterNetCore who)
    {
        if (who.Actor.m_WeaponsManger!.GetActiveWeapon() == null) who.Actor.m_WeaponsManger.SwitchWeapon_Req(0);
    }

    static void Pull(CharacterNetCore who) => EventCenter.targetFire(who.Actor, Events.ACTION_START_FIRE);

    static List<string> WhatHeHears(BotBattle game, CharacterNetCore who, Action<BotBattle, CharacterNetCore> happen)
    {
        var heard = new EventTrace().Of(Events.MSG_GUIDE_FIRE, Events.MSG_GUIDE_PICKUP_ITEM);
        EventCenter.register(Events.HUD_DRAGON_HEALTH_UPDATE, (_, _) => heard.Lines.Add("HUD_DRAGON_HEALTH_UPDATE"));
        var hasHappened = false;
        var sounds = Ears.Starts(seconds: 0.5, () =>
        {
            if (hasHappened) return;
            hasHappened = true;
            happen(game, who);
        });
        EventCenter.targetFire(who.Actor, Events.ACTION_STOP_FIRE);
        heard.Lines.AddRange(sounds.Select(static start => $"sound {start.Sound}"));
        if (AudioListener.Current!.Get<AudioLowPass>() is { Enabled: true }) heard.Lines.Add("dulled ears");
        return heard.Lines;
    }
}
