/*
 * Picks an overload by the values on the script stack and runs it; when none is chosen, it throws
 * an error that lists the kinds passed.
 */
namespace Tavrin.Scripting;

/// <summary>A member as the scripts call it: the overload that fits the arguments best does the work.</summary>
sealed class MemberCall(string name, bool hasSelf, Overload[] overloads)
{
    public bool HasManyResults => overloads.Any(overload => overload.HasManyResults);

    public int Run(ScriptState state)
    {
        var top = Lua.GetTop(state.Stack);
        // A lone overload that fits needs no rating; one that refuses goes on to Choose, which
        // throws.
        var overload = overloads.Length == 1 && overloads[0].Accepts(state, top) ? overloads[0] : Choose(state, top);
        return overload.Call(state);
    }

    Overload Choose(ScriptState state, int top)
    {
        Overload? best = null;
        var bestRate = 0;
        foreach (var overload in overloads)
        {
            if (!overload.Accepts(state, top)) continue;
            var rate = overload.Rate(state, top);
            // On a tie the earlier overload stays, so the order of the array matters.
            if (rate <= bestRate) continue;
            best = overload;
            bestRate = rate;
        }
        return best ?? throw new ScriptException($"invalid arguments to {name}, got {DescribeArguments(state, top)}");
    }

    string DescribeArguments(ScriptState state, int top)
    {
        var first = hasSelf ? 2 : 1;
        // With self and an empty stack the count would be 0 + 1 - 2 = -1, which Range rejects.
        var kinds = string.Join(", ", Enumerable.Range(first, Math.Max(0, top + 1 - first)).Select(state.Describe));
        return hasSelf ? $"({kinds}) on {state.Describe(1)}" : $"({kinds})";
    }
}
