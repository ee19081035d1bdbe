-- The relay refuses Ann, and dies for Bob while he talks. Their battle goes on. Once they reach it again she hears him, also in the next battle.
local lobby, play, players = require "lib/lobby", require "lib/play", require "lib/players"
local turns, voice = require "lib/turns", require "lib/voice"
local Battle, CharacterManager = require "Battle", require("reflection").find "Tavrin.Character.CharacterManager"

local ann, bob = turns.of "ann", turns.of "bob"
local DUO, MUTED = 10, "ControlPlayerView/MicrophoneBtn/Ban"

local function enter()
    Battle.play(Configs.BattleModel[Battle.SURVIVAL], DUO, "friends")
    lobby.wait_for_battle()
end

lobby.wait_until_online()
local login = CharacterDataManager.instance
local backend, token = login.GoServerIp, login.HttpToken
ann(function() login:SetHttpToken "stolen" end)
bob(function()
    play.tell("the relay is at " .. backend)
    login:SetGoServerIp(play.wait_for("a line that the test can cut", function() return Drive.ReadNote "line" end))
end)

enter()
bob(function()
    voice.wait_for_rooms(true)
    voice.talk "TeamTalk"
    play.gone(MUTED)
    play.tell "he talks"
    play.widget(MUTED)
end)
voice.wait_for_rooms(false)
players.step_back()
local mate = lobby.other_player().NetId
play.wait_for("the mate to count as one", function() return CharacterManager.CheckPlayerInTeam(mate) end)
ann(function() end)
bob(function() end)

login:SetGoServerIp(backend)
login:SetHttpToken(token)
for battle = 1, 2 do
    voice.wait_for_rooms(true)
    ann(function() voice.ear_of("ann"):wait_for_tone(0.3) end)
    Battle.leave()
    play.widget "LobbyView"
    if battle == 1 then enter() end
end
