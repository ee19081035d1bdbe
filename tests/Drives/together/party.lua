-- Two friends give the same team code, each as he writes it. Ann is quick, and waits for Bob; the second time she goes without him.
local lobby, play, players, turns = require "lib/lobby", require "lib/play", require "lib/players", require "lib/turns"
local Battle = require "Battle"

local ann, bob = turns.of "ann", turns.of "bob"
local CODE, MATES = "LobbyView/content/team/code", "LobbyView/content/team/mates"
local PLAY, DUO = "LobbyView/content/modes/Survival/play", "LobbyView/content/modes/Survival/teams/10"
local typed = Drive.Player == "ann" and "Tigers " or "tigers"

local function says(text, name) return (Texts.get(text):gsub("{0}", name)) end

lobby.wait_until_online()
local name = { ann = ann(gGame.player.name), bob = bob(gGame.player.name) }
play.click(DUO)
play.click(CODE)
Engine.Input.FeedText(typed)
bob(function() play.wait_for_text(MATES, says(6050, name.ann)) end)

ann(function()
    play.wait_for_text(MATES, says(6050, name.bob))
    play.shot "friends"
    play.click(PLAY)
    play.wait_for_text("MatchView/box/state", says(6054, name.bob))
    play.shot "waits"
end)
bob(function()
    play.wait_for_text(MATES, says(6051, name.ann))
    play.click(PLAY)
end)
lobby.wait_for_battle()
local function team() return players.me().CharData.TeamId end
assert(ann(team) == bob(team), "they are in two teams")

Battle.leave()
play.widget "LobbyView"
assert(play.widget(CODE):Get(Engine.InputField).Text == typed, "the code is forgotten")
bob(function() play.wait_for_text(MATES, says(6050, name.ann)) end)
ann(function()
    play.wait_for_text(MATES, says(6050, name.bob))
    play.click(PLAY)
    play.click "MatchView/box/go"
    lobby.wait_for_battle()
end)
bob(function() play.wait_for_text(MATES, says(6052, name.ann)) end)
