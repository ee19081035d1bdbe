-- Ann and Bob stand in a battle while a third client sends the server all manner of nonsense, and then play it to its end.
local arena, flight, lobby, play = require "lib/arena", require "lib/flight", require "lib/lobby", require "lib/play"
local players, Battle = require "lib/players", require "Battle"

local mode, match = Drive.ReadNote("match"):match "(%d+)-(%d+)"
local is_survival = tonumber(mode) == Battle.SURVIVAL

lobby.wait_until_online()
play.tell("has the id " .. gGame.player.id)
Battle.play(Configs.BattleModel[tonumber(mode)], tonumber(match), Drive.Player)
lobby.wait_for_battle()
if is_survival then
    flight.land_at(800, 800)
else
    play.wait_for("the battle to begin", function() return arena.mode().battleHasBegin end)
end
players.wait_for_state(players.me(), "Alive")
play.tell "stands in the battle"
while not Drive.ReadNote "the storm is over" do play.frames() end

if not is_survival then
    local battle = arena.mode()
    assert(not battle.battleHasEnd, "the storm has ended the battle")
    arena.fight_until("the end", function() return battle.battleHasEnd end)
    play.widget "AgainstResultView"
elseif Drive.Player == "bob" then
    Battle.quit()
    play.wait_for_text("ResultView/box/title", "Place 2")
else
    play.wait_for_text("ResultView/box/title", "You won!")
end
