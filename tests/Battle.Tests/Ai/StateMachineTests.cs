/*
 * Pins down the order in which StateMachine enters, updates, leaves and triggers, and how it
 * treats nested machines, parameters, throttled conditions and removed states. The Traced states
 * and the conditions built by Condition write to one shared list, whose joined text the order
 * tests compare as a whole, so a missing, extra or misplaced call fails them. xUnit builds a new
 * instance for each test, so the list starts empty.
 */
using Tavrin.Ai;

namespace Tavrin.Battle.Tests;

public class StateMachineTests
{
    readonly List<string> trace = [];

    [Fact]
    public void The_first_open_transition_is_taken_once_an_update_and_triggers_after_the_entry()
    {
        var machine = new StateMachine("machine");
        var (a, b, c) = (Add(machine, "a"), Add(machine, "b"), Add(machine, "c"));
        machine.AddTransition(a, c, Condition("shut", holds: false));
        // This is the first transition whose conditions all hold, so the first update takes it.
        // "second" would hold too but never shows in the trace. Both triggers come after "enter
        // b", and ConditionNot hands its trigger on to the condition it wraps.
        machine.AddTransition(a, b, Condition("first"), new ConditionNot(Condition("negated", holds: false)));
        machine.AddTransition(a, c, Condition("second"));
        // A transition from a state to itself runs its trigger without leaving or entering the
        // state: updates two and three add "again" but no "exit b".
        machine.AddTransition(b, b, Condition("again"));

        machine.OnEnter();
        for (var update = 0; update < 3; update++) machine.OnUpdate();
        Assert.Equal("enter a, update a, exit a, enter b, first, negated, update b, again, update b, again", string.Join(", ", trace));
    }

    [Fact]
    public void A_machine_in_a_machine_moves_first_and_starts_over_when_it_is_entered_again()
    {
        var outer = new StateMachine("outer");
        var inner = outer.AddState(new StateMachine("inner"));
        inner.AddTransition(Add(inner, "a"), Add(inner, "b"));
        var away = Add(outer, "away");
        outer.AddTransition(inner, away);
        outer.AddTransition(away, inner);

        outer.OnEnter();
        // One update moves both levels: the inner machine goes from a to b, then the outer one
        // leaves it, which also exits b.
        outer.OnUpdate();
        outer.OnUpdate();
        outer.OnExit();
        Assert.Equal("enter a, update a, exit a, enter b, exit b, enter away, update away, exit away, enter a, exit a", string.Join(", ", trace));
    }

    [Fact]
    public void An_inner_machine_falls_back_on_the_outer_parameters_of_the_same_type()
    {
        var outer = new StateMachine("outer");
        var inner = outer.AddState(new StateMachine("inner"));
        outer.SetFloat("Rate", 0.5f);
        outer.SetInt("Rate", 2);
        inner.SetInt("Rate", 3);
        Assert.Equal((0.5f, 3, 2, 7), (inner.GetFloat("Rate"), inner.GetInt("Rate"), outer.GetInt("Rate"), inner.GetInt("Other", 7)));
    }

    [Fact]
    public void A_throttled_condition_tests_once_in_its_interval()
    {
        var tests = 0;
        // The function would hold on its first call, so the False below shows that no test ran
        // before the interval was over. The double Check after 1.1 seconds repeats the stored
        // answer, which leaves the count at 1 until the next interval.
        var throttled = new ConditionInterval(1, new ConditionFunc(() => ++tests == 1));
        Assert.False(throttled.Check());
        GameWorld.Run(1.1);
        Assert.True(throttled.Check() && throttled.Check());
        GameWorld.Run(1.1);
        Assert.Equal((false, 2), (throttled.Check(), tests));
    }

    [Fact]
    public void A_removed_state_takes_no_transition_any_more()
    {
        var machine = new StateMachine("machine");
        var (a, b) = (Add(machine, "a"), Add(machine, "b"));
        machine.AddTransition(a, b);
        // Removing b also drops the transition added before, so the update further down stays in
        // a.
        machine.RemoveState(b);
        Assert.Null(machine.AddTransition(a, b));
        Assert.Contains("不包含状态b", Assert.Single(GameWorld.TakeErrors()));

        machine.OnEnter();
        machine.OnUpdate();
        Assert.Same(a, machine.currentState);
        Assert.Throws<ArgumentException>(() => machine.AddState(a));
    }

    Traced Add(StateMachine machine, string name) => machine.AddState(new Traced(name, trace));

    ConditionFunc Condition(string name, bool holds = true) => new(() => holds, () => trace.Add(name));

    sealed class Traced(string name, List<string> trace) : StateBase(name)
    {
        public override void OnEnter() => trace.Add($"enter {Name}");

        public override void OnUpdate() => trace.Add($"update {Name}");

        public override void OnExit() => trace.Add($"exit {Name}");
    }
}
