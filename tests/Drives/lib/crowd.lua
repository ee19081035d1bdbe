-- One of many who play Survival for bench/Crowd. The name of his data folder is his number.
local fight, flight, lobby = require "lib/fight", require "lib/flight", require "lib/lobby"
local play, players, survivor = require "lib/play", require "lib/players", require "lib/survivor"

local Input, Key, Random, Vector3 = Engine.Input, Engine.EKey, Engine.Randoms, Engine.Vector3

-- The places of the island. Bell Town draws more than its share.
local PLACES = {
    { 850, 760 }, { 780, 430 }, { 490, 570 }, { 1160, 900 }, { 850, 760 }, { 1140, 600 },
    { 570, 990 }, { 900, 1060 }, { 850, 760 }, { 1110, 1240 }, { 1370, 1180 }, { 240, 1050 },
}
local PLACE_METRES, DECK_METRES, STROLL_SECONDS = 40, 12, 2
local DECK = { 690, 540 }
local SKYLARK, UNARMED_SECONDS = 10101001, 8

local crowd = {}

local function scatter(place, metres)
    return place[1] + Random.Range(-metres, metres), place[2] + Random.Range(-metres, metres)
end

-- He runs about and never stands, and jumps or punches at each turn.
local function romp_on_deck()
    local mode, goal, next_turn = play.wait_for("the mode", survivor.mode), nil, 0
    play.wait_for("the battle to begin", function() return mode.battleHasBegin end, function()
        local here, turns = players.me().Transform.Position, Engine.Time.Now >= next_turn
        if turns then
            local x, z = scatter(DECK, DECK_METRES)
            goal, next_turn = Vector3(x, here.Y, z), Engine.Time.Now + STROLL_SECONDS
            play.tap(Random.Range(0, 2) == 0 and "Space" or "MouseLeft")
        end
        fight.run_toward(goal)
    end)
    fight.rest()
end

-- From the lobby until he stands on the island.
function crowd.arrive()
    Engine.Time.FrameCap = tonumber(Drive.Argument "frames")
    lobby.enter "Survival"
    Engine.Time.FrameCap = tonumber(Drive.Argument "frames")
    romp_on_deck()
    flight.land_at(scatter(PLACES[tonumber(Drive.Player) % #PLACES + 1], PLACE_METRES))
end

local function step_sideways(side)
    Input.FeedKey(Key.A, side < 0)
    Input.FeedKey(Key.D, side > 0)
end

-- He loots, hunts, shoots and dodges, and is not left without a shot for long.
function crowd.play_until(what, is_done)
    local me, armed_at = players.me(), Engine.Time.Now
    survivor.play_until(what, is_done, function()
        step_sideways(Input.IsDown(Key.W) and 0 or Random.Range(-1, 2))
        if survivor.is_armed() then armed_at = Engine.Time.Now end
        if Engine.Time.Now - armed_at < UNARMED_SECONDS then return end
        armed_at = Engine.Time.Now
        local gun = survivor.gun()
        me.SyncNetComp:TestCreateItem(gun and gun:GetAmmoId() or SKYLARK)
    end)
    step_sideways(0)
end

return crowd
