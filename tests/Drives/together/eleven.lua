-- Nine strangers, and then Ann and Bob, who are friends, want to play Team battle, which is for ten. The strangers only press Play.
local lobby, play = require "lib/lobby", require "lib/play"
local players, turns = require "lib/players", require "lib/turns"
local Battle = require "Battle"

local STRANGERS = 9
local is_friend = Drive.Player == "ann" or Drive.Player == "bob"
local round

lobby.wait_until_online()
if is_friend then
    require("Team").set_code "tigers"
else
    function Battle.join(battle) round = battle.RoundId end
end
local function press_play() play.click "LobbyView/content/modes/Team battle/play" end
local function find_round()
    play.wait_for("a match", function() return round end)
    return round
end
local function enter()
    lobby.wait_for_battle()
    return { round = require("reflection").find("Tavrin.Net.CharacterDataManager").instance.RoundId, team = players.me().CharData.TeamId }
end

local ann, bob = turns.of "ann", turns.of "bob"
local bobs_name = bob(gGame.player.name)
-- Then the lobby knows that she has a friend for whom her search waits.
ann(function() play.wait_for_text("LobbyView/content/team/mates", (Texts.get(6050):gsub("{0}", bobs_name))) end)
for number = 1, STRANGERS do turns.of("stranger" .. number)(press_play) end
ann(press_play)
-- She asks him along, which might just cover the button that he would press.
bob(function() play.click "MessageView/box/buttons/confirm" end)
local first = turns.of "stranger1"(find_round)
for number = 2, STRANGERS do assert(turns.of("stranger" .. number)(find_round) == first, "the strangers are apart") end
local hers, his = ann(enter), bob(enter)
assert(hers.round == his.round and hers.team == his.team, "the friends are apart")
assert(hers.round ~= first)
