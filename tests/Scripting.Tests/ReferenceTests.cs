namespace Tavrin.Scripting.Tests;

public sealed class ReferenceTests : Machine
{
    [Fact]
    public void Tables_are_read_as_scripts_read_them()
    {
        Lua.Run("""
            local base = { inherited = 'yes', greet = function(self, name) return self.word .. name end }
            gGame = { player = setmetatable({ 10, 20, 30, word = 'hi ' }, { __index = base, __newindex = error, __tostring = function() return 'me' end }) }
            """);

        using var player = Lua.FindTable("gGame.player")!;

        Assert.Equal(3, player.Length);
        Assert.Equal(20, player.Get<int>(2));
        Assert.Equal("yes", player.Get<string>("inherited"));
        Assert.Null(player.Get<string>("missing"));
        Assert.Equal("me", player.ToString());
        using (var greet = player.GetFunction("greet")) Assert.Equal("hi Ann", greet!.Ask<ScriptTable, string, string>(player, "Ann"));
        Assert.Null(player.GetFunction("word"));
        player.Set("place", "here");
        Assert.Equal(["1=10", "2=20", "3=30", "place=here", "word=hi "], player.GetPairs().Select(pair => $"{pair.Key}={pair.Value}").Order());
    }

    [Fact]
    public void A_missing_table_is_null_and_a_warning()
    {
        var warnings = new List<string>();
        Engine.EngineLog.Written += Listen;
        try
        {
            Assert.Null(Lua.FindTable("gGame.player"));
            Assert.Null(Lua.FindTable("string.format.x", warn: false));
        }
        finally
        {
            Engine.EngineLog.Written -= Listen;
        }
        Assert.Contains("gGame.player", Assert.Single(warnings));

        void Listen(Engine.ELogLevel level, string text, object? context) => warnings.Add(text);
    }

    [Fact]
    public void What_the_program_drops_is_released()
    {
        Lua.Run("alive = setmetatable({}, { __mode = 'k' })");
        var kept = Make();
        Assert.True(kept.IsValid);

        CollectAll();
        Assert.Equal(1, Lua.Run<int>("local n = 0 for _ in pairs(alive) do n = n + 1 end return n"));

        kept.Dispose();
        Assert.False(kept.IsValid);
        CollectAll();
        Assert.True(Lua.Run<bool>("return next(alive) == nil"));

        ScriptTable Make()
        {
            for (var i = 0; i < 100; i++) Lua.Run<ScriptTable>("local t = {} alive[t] = true return t");
            return Lua.Run<ScriptTable>("local t = {} alive[t] = true return t");
        }
    }
}
