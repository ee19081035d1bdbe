-- The GM panel of a Survival battle, and what its buttons put into the world.
local lobby, play, players = require "lib/lobby", require "lib/play", require "lib/players"
local things, find = require "lib/things", require("reflection").find

local Vector3 = Engine.Vector3

local SAWMILL_YARD = Vector3(900, 6, 1012)
local GM_BUTTON = Engine.Vector2(38, 162) -- canvas units from the top left
local SWORD, PIG = 10301006, 2

local gm = { PANEL = "GmView/panel/" }

local place -- at the crosshair

function gm.click_button()
    local point = Engine.Vector2(0, Engine.Screen.Size.Y) + Engine.Vector2(GM_BUTTON.X, -GM_BUTTON.Y) * (1 / Engine.Canvas.UnitsPerPixel)
    play.hold "LeftAlt"
    for _, is_down in ipairs { false, true, false } do
        Engine.Input.FeedPointer(-1, point, is_down)
        play.frames(2)
    end
    play.release "LeftAlt"
end

function gm.wait_for_battle()
    lobby.wait_for_battle()
    lobby.wait_for_end_of_warm_up()
    players.wait_for_state(players.me(), "Alive")
end

-- Goes where there is room, looks at the ground, and opens the panel.
function gm.open_in_yard()
    local me = players.me()
    things.go(SAWMILL_YARD)
    players.look_at(me.Transform.Position + Vector3(0, 0, -4))
    gm.click_button()
    play.widget(gm.PANEL .. "things")
    place = GmTools.AimedPlace(me.Transform)
end

-- Gives a function that counts those of a class around the crosshair, at any height.
local function count(class, is_wanted)
    return function()
        local all, found = Drive.FindNetworked(find("Tavrin." .. class)), 0
        for i = 0, all.Count - 1 do
            local thing = all:get_Item(i)
            local way = thing.Transform.Position - place
            if Vector3(way.X, 0, way.Z):Length() < 8 and (not is_wanted or is_wanted(thing)) then found = found + 1 end
        end
        return found
    end
end

local function is_dragon_out() return things.wait_for("World.BombDragon", 1e5)[1].isReadyBomb end

-- The buttons whose work any client sees, each with what it changes. The teleport is the last: he is gone then.
gm.SEEN = {
    { "things/bomb", function() return players.health(players.me()) end },
    { "things/airdrop", count "World.Paradrop" },
    { "things/sword", count("Items.Item", function(item) return item.ConfigId == SWORD end) },
    { "things/Pig", count("Ai.Animal", function(animal) return animal.ID == PIG end) },
    { "things/box3", count "World.SceneBox" },
    { "things/drum", count "World.SceneOilDrum" },
    { "things/tree", count "World.SceneBananaTree" },
    { "battle/area", is_dragon_out },
    { "battle/dragon", is_dragon_out },
    { "battle/teleport", function() return (players.me().Transform.Position - place):Length() > 50 end },
}

-- Takes such a list, and clicks through it.
function gm.see_work(commands)
    for _, command in ipairs(commands) do
        local path, look = unpack(command)
        local before = look()
        if path == "battle/area" then play.shot "gm-battle" end
        play.click(gm.PANEL .. path)
        play.wait_for(path .. " to work", function() return look() ~= before end)
    end
end

function gm.wait_for_landing()
    play.gone "TransferSkillView"
    play.wait_for("him to come down again", function() return players.me().Transform.Position.Y < 500 end)
end

return gm
