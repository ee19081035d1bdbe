/*
 * Measures what a call between C# and Lua costs, beside two baselines that never leave their side
 * during the loop. The script defines global functions that repeat one operation n times,
 * RunScript wraps them for Calls.Measure, and Print sets each result against both baselines. These
 * must therefore be measured before the first Print.
 */
using System.Numerics;
using Tavrin.Bench;
using Tavrin.Scripting;
using Tavrin.Scripting.Bench;

// Calls over the border between program and scripts, each against the same call that stays on its side.
const int calls = 2_000_000;

using var lua = new ScriptState(_ => null);
lua.Register(typeof(Target));
lua.Register(typeof(Vector3));
// Each loop runs inside Lua, so starting it adds just one crossing to a whole round. The property
// and vector loops read and set in each step, so their figures cover two crossings.
lua.Run("""
    local plain = { sum = function(self, a, b, c) return a + b + c end }
    function inScript(n) for i = 1, n do plain:sum(i, 2, 3) end end
    function method(n, target) for i = 1, n do target:Sum(i, 2, 3) end end
    function mixed(n, target) for i = 1, n do target:Mix(i, true, 0.5) end end
    function property(n, target) for i = 1, n do target.Value = target.Value end end
    function vector(n, target) for i = 1, n do target.Place = target.Place end end
    function text(n, target) for i = 1, n do target:Measure('some text') end end
    function sum(a, b, c) return a + b + c end
    """);
var target = new Target();
using var sum = lua.Run<ScriptFunction>("return sum");

var inProgram = Calls.Measure(calls, n =>
{
    for (var i = 0; i < n; i++) target.Sum(i, 2, 3);
});
var inScript = Calls.Measure(calls, RunScript("inScript"));
Console.WriteLine($"{"",-44}{"ns",8}{"C#",8}{"Lua",8}{"bytes",8}");
Print("C# method with three numbers, from C#", inProgram);
Print("Lua method with three numbers, from Lua", inScript);
Print("C# method with three numbers, from Lua", Calls.Measure(calls, RunScript("method")));
Print("C# method with number, boolean, float", Calls.Measure(calls, RunScript("mixed")));
Print("C# property read and set, from Lua", Calls.Measure(calls, RunScript("property")));
Print("C# vector read and set, from Lua", Calls.Measure(calls, RunScript("vector")));
Print("C# method with a text, from Lua", Calls.Measure(calls, RunScript("text")));
Print("Lua function with three numbers, from C#", Calls.Measure(calls, n =>
{
    for (var i = 0; i < n; i++) sum.Ask<int, int, int, int>(i, 2, 3);
}));

Action<int> RunScript(string name)
{
    // Fetched once, outside the returned action, so that looking up the function is not timed.
    // inScript takes no target, and Lua drops the extra argument.
    var function = lua.Run<ScriptFunction>("return " + name);
    return n => function.Call(n, target);
}

// With 2 ns for the C# baseline, a result of 30 ns shows as 15.0x. The x takes the eighth place of
// its column.
void Print(string name, (double Nanoseconds, double Bytes) result) =>
    Console.WriteLine($"{name,-44}{result.Nanoseconds,8:0.0}{result.Nanoseconds / inProgram.Nanoseconds,7:0.0}x{result.Nanoseconds / inScript.Nanoseconds,7:0.0}x{result.Bytes,8:0.0}");
