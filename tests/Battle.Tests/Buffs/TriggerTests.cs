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
    public void Each_trigger_fires_on_its_own_event_for_its_own_character_and_passes_its_values()
    {
        (int Kind, string Arguments, string Heard)[] cases =
        [
            (0, "", "0()"), (2, "0", $"2({Other})"), (3, "103", "3() 5()"), (4, "103", "4()"), (5, "103", "3() 5()"), (6, "103", "6()"),
            (7, "", "7()"), (8, "", "8()"), (9, "", "9()"), (10, "0", $"10({me},{Other})"), (11, "103", $"11({me})"), (12, "", "12()"),
            (13, "103", "13()"), (14, "", "14()"), (15, "10", "15()"), (16, "0", "16()"), (17, "7", "17()"), (18, "", "18()"),
            (19, "80", "19()"), (21, "103", "21()"), (22, "101|103", "22()"), (23, "0", "23()"), (24, "", $"24({me},{BuffEvents.Thing},77)"),
            (25, "", "25()"), (26, "77", "26(77)"), (27, "", $"27({BuffEvents.Thing},77)"), (28, "", $"28({Other})"), (29, "", $"29({me})"),
        ];
        var triggers = cases.Select(row => Start(row.Kind, row.Arguments)).ToList();
        foreach (var (kind, arguments, expected) in cases)
        {
            heard.Clear();
            BuffEvents.Raise((BEffectTriggerType)kind, Other, Other + 1, WeaponType.Sniper, 77);
            Assert.Empty(heard);
            BuffEvents.Raise((BEffectTriggerType)kind, me, Other, WeaponType.Sniper, 77);
            Assert.Equal(expected, string.Join(' ', heard.Where(static line => line != "off")));
            if (!arguments.EndsWith("103", StringComparison.Ordinal)) continue;
            heard.Clear();
            BuffEvents.Raise((BEffectTriggerType)kind, me, Other, WeaponType.SMG, 77);
            Assert.DoesNotContain(heard, static line => line != "off");
        }

        heard.Clear();
        triggers.ForEach(static trigger => trigger.OnDestory());
        foreach (var row in cases) BuffEvents.Raise((BEffectTriggerType)row.Kind, me, Other, WeaponType.Sniper, 77);
        Assert.Empty(heard);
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
