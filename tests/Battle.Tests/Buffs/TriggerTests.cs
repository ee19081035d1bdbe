using Tavrin.App;
using Tavrin.Buffs;
using Tavrin.Config;

namespace Tavrin.Battle.Tests;

public sealed class TriggerTests
{
    const uint Other = 8000;

    readonly uint me = TestBattle.Training().Player.NetId;
    readonly List<string> heard = [];

    [Fact]
    public void Triggers_that_no_shipped_buff_has_fire_for_their_own_character_until_they_end()
    {
        BufferTriggerBase[] triggers = [Start(12, ""), Start(13, "103"), Start(14, "")];
        RaiseAll(Other);
        Assert.Empty(heard);
        RaiseAll(me);
        Assert.Equal(["12()", "13()", "14()"], heard);
        heard.Clear();
        foreach (var trigger in triggers) trigger.OnDestory();
        RaiseAll(me);
        Assert.Empty(heard);

        static void RaiseAll(uint player)
        {
            EventCenter.fire(Events.BUFFER_TRIGGER_ON_BERESCUE, player, true, false);
            EventCenter.fire(Events.BUFFER_TRIGGER_ON_CAUSE_BOMB, player, WeaponType.Sniper, false);
            EventCenter.fire(Events.BUFFER_TRIGGER_ON_USE_VEHICLE, player, true);
        }
    }

    [Fact]
    public void Triggers_mind_their_weapons_and_let_go_in_time()
    {
        Start(22, "101");
        Start(5, "105");
        Start(23, "3000");

        EventCenter.fire(Events.BUFFER_TRIGGER_ON_KILL, me, WeaponType.Sniper, Other);
        EventCenter.fire(Events.BUFFER_TRIGGER_CHANGE_WEAPON, me, WeaponType.SMG);
        EventCenter.fire(Events.BUFFER_TRIGGER_OPEN_SCOPE, me, WeaponType.SMG, true);
        EventCenter.fire(Events.BUFFER_TRIGGER_OPEN_SCOPE, me, WeaponType.SMG, false);
        Assert.Equal(["5()", "off", "5()"], heard);

        heard.Clear();
        for (var report = 0; report < 2; report++)
        {
            EventCenter.fire(Events.BUFFER_TRIGGER_ON_SPRINT_FIVE, me);
            GameWorld.Run(seconds: 2);
        }
        Assert.Equal(["23()", "23()"], heard);
        GameWorld.Run(seconds: 1.5);
        Assert.Equal("off", heard[^1]);
    }

    BufferTriggerBase Start(int kind, string arguments)
    {
        var trigger = BufferCommon.createTrigger(kind, me, arguments.Split('|', StringSplitOptions.RemoveEmptyEntries), null)!;
        trigger.OnCreate();
        trigger.SetTriggerCallBack(values => heard.Add($"{kind}({string.Join(',', values ?? [])})"));
        trigger.SetDeTriggerCallBack(_ => heard.Add("off"));
        return trigger;
    }
}
