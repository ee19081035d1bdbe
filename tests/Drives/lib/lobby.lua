-- The screens around a battle.
local play, players, find = require "lib/play", require "lib/players", require("reflection").find

local Characters, BattleRules = find "Tavrin.Character.CharacterManager", find "Tavrin.Battle.GameModeBase"
for _, name in ipairs { "CharacterNetCore", "CharacterData" } do find("Tavrin.Character." .. name) end

local lobby = {}

local ONLINE, MOST_OBJECTS = 2013, 10000

function lobby.wait_until_online()
    play.wait_for_text("LobbyView/content/player/state", Texts.get(ONLINE))
end

function lobby.wait_for_battle()
    play.widget "ControlPlayerView"
    play.gone "LoadingView"
end

function lobby.wait_for_end_of_warm_up()
    play.wait_for("the battle to begin", function()
        local mode = Engine.Scenes.FindObject "GameModeSurvival"
        return mode and mode:Get(BattleRules).battleHasBegin
    end)
end

-- In a battle of two.
function lobby.other_player()
    return play.wait_for("the other player", function()
        for id = 1, MOST_OBJECTS do
            local player = Characters.GetCharacterClient(id)
            if player and not player.IsLocalPlayer then return player end
        end
    end)
end

-- Clicks a mode's card, and waits until the player stands in its battle.
function lobby.enter(mode)
    lobby.wait_until_online()
    play.click("LobbyView/content/modes/" .. mode .. "/play")
    lobby.wait_for_battle()
end

-- A battle of his own, which his client hosts.
function lobby.practise(mode)
    lobby.wait_until_online()
    play.click("LobbyView/content/modes/" .. mode .. "/practice")
    lobby.wait_for_battle()
end

-- Without airship and bots, as the options of the drive say.
function lobby.practise_on_island()
    lobby.practise "Survival"
    lobby.wait_for_end_of_warm_up()
    players.wait_for_state(players.me(), "Alive")
end

function lobby.leave()
    require("Battle").leave()
    play.widget "LobbyView"
    play.gone "LoadingView"
end

-- This client is matched with the others, but keeps the news back until the function that this gives is called.
function lobby.hold_back()
    local Matching = require "Matching"
    local may_enter, find_match = false, Matching.find
    function Matching.find(wish)
        local battle = find_match(wish)
        while not may_enter do Task.wait(0) end
        return battle
    end
    return function() may_enter = true end
end

-- The test that has started this drive lays a line between this client and each battle server that it is sent to.
function lobby.play_through_test_line()
    local Battle = require "Battle"
    local join = Battle.join
    function Battle.join(battle)
        Task.run(function()
            play.tell("is sent to port " .. battle.Port)
            battle.Port = tonumber(play.wait_for("the line", function() return Drive.ReadNote("line of " .. Drive.Player) end))
            join(battle)
        end)
    end
end

-- Waits for the message box with this text, or row of the texts, and agrees.
function lobby.confirm(text)
    play.wait_for_text("MessageView/box/text", type(text) == "number" and Texts.get(text) or text)
    play.click "MessageView/box/buttons/confirm"
end

return lobby
