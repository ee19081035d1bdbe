-- options: --set BattleModel.1003.PreBattleTime=60 --set ServerConfig.enableTestCommands=true --set MPConfig.7.Para=5 --set MPConfig.20.Para=6000|30 --set MPConfig.15.Para=60000
-- Five against five on the real road, with keys and mouse: from the lobby through warm-up, fight, death and scoreboard back to it.
local arena, lobby, play, players = require "lib/arena", require "lib/lobby", require "lib/play", require "lib/players"
local find = require("reflection").find

local HUD, BOARD, RESULT = "ControlPlayerView/", "AgainstBattleStateView/board/", "AgainstResultView/board/"
local MIDDLE = Engine.Vector3(0, 0, 0)
local LAST_KILLS = 2
local VICTORY, DEFEAT = 7186, 7187

lobby.enter "Team battle"
local me, mode = players.me(), arena.mode()

-- The warm-up, and the countdown
play.wait_for("five enemies", function() return #arena.enemies() == 5 end)
play.widget(HUD .. "BattleReady/txtRemainReadyTime")
assert(not play.find(HUD .. "PeopleInfoBox"), "Survival's count of the living is shown")
play.shot "warm-up"
-- At eightfold speed it lasts half a second, which a busy machine may sleep through.
play.wait_for("the countdown", function() return me.CharDataOwner.disableMove or mode.battleHasBegin end)
play.pass(0.5)
play.shot "countdown"
play.wait_for("the battle to begin", function() return mode.battleHasBegin end)

-- He runs into the open without firing, and is shot
local function is_dead() return me.Actor.Died end
arena.run_until("the middle", function() return is_dead() or me.Transform.Position:Length() < 9 end, MIDDLE)
play.shot "middle"
play.wait_for("a weapon on the refresh point", function()
    return Drive.FindComponents(find "Tavrin.World.AgainstRefreshGoodsBehaviour", false).Count > 0
end)
local hunted = arena.enemies()[1]
while not is_dead() do
    local until_then = Engine.Time.Now + 1
    arena.run_until("a second to pass", function() return is_dead() or Engine.Time.Now > until_then end, hunted.Transform.Position)
    assert(not mode.battleHasEnd, "nobody has shot him")
end
local function is_killer_glowing()
    local glow = me.Actor.playerController.m_FpCamera.SceneObject:Get(find "Tavrin.Render.GlowPP")
    return glow and glow.Enabled
end
play.wait_for("the kill-cam", is_killer_glowing)
play.pass(1)
play.shot "kill-cam"
players.wait_for_state(me, "Alive", "Invincible")
play.wait_for("the kill-cam to end", function() return not is_killer_glowing() end)
play.wait_for("his base", function() return math.abs(me.Transform.Position.X) > 40 end)
players.wait_for_health(me, 100)
play.shot "reborn"

-- The fight
local streak = me.SceneObject:Get(find "Tavrin.Battle.AgainstContinuousKillInteraction")
arena.fight_until("two kills in a row", function() return streak._continuousKill >= 2 or mode.battleHasEnd end)
assert(streak._continuousKill >= 2, "the battle was over before he had a streak")
play.shot "streak"

play.hold "Tab"
assert(#play.children(BOARD .. "blue/rows") == 5 and #play.children(BOARD .. "red/rows") == 5)
play.pass(0.3)
play.shot "scoreboard"
play.release "Tab"
play.gone "AgainstBattleStateView"

-- A whole match takes minutes, so he is credited with all kills but the last few
local ours, theirs = arena.score()
for _ = ours + 1, mode.targetScore - LAST_KILLS do me.SyncNetComp:AddKillForClient() end
arena.fight_until("the end", function() return mode.battleHasEnd end)

-- The end
play.widget "AgainstBattleEndView"
ours, theirs = arena.score()
assert(math.max(ours, theirs) == mode.targetScore)
play.pass(0.6)
play.shot "end"
play.wait_for_text(RESULT .. "txtBattleState", Texts.get(ours > theirs and VICTORY or DEFEAT))
play.wait_for_text(RESULT .. "txtBlue", tostring(ours))
play.pass(1) -- it takes no key at first
play.shot "result"
play.tap "Escape"
play.widget "LobbyView"
assert(require("Profile").get().Rounds == 1 and Engine.Time.Scale == 1)
