-- options: --set ServerConfig.enableTestCommands=true --set ServerConfig.enableParachuting=false --set ServerConfig.enableAI=false --set ServerConfig.aiPlayerCount=0 --set BattleModel.1001.PreBattleTime=1 --set BattleModel.1003.PreBattleTime=900
-- Stands in and around houses, boulders and stalls, turns once round, and counts the frames in which something between
-- camera and player covers the crosshair, or would stop a shot unseen. Its last line tells how many; it should be none.
-- DRIVE_PLACES="Rock Hut" visits only these.
local lobby, play, players = require "lib/lobby", require "lib/play", require "lib/players"
local range, find = require "lib/range", require("reflection").find

local Vector3 = Engine.Vector3
local Physics, Manager = find "Tavrin.Engine.Physics", find "Tavrin.Net.TavrinNetworkManager"
for _, name in ipairs { "Engine.RayHit", "Engine.Cutaway", "Combat.WeaponBase" } do find("Tavrin." .. name) end

local SOLID, GROUND = 2 ^ 0 + 2 ^ 21, 2 ^ 21
local APART_METRES = 25 -- pieces of one name that are nearer belong to one house
local DIRECTIONS, DEGREES_A_FRAME, REST_SECONDS = 8, 15, 0.25
local VANISHING_SECONDS = 0.07
local STANCES = { { 0, 0 }, { 2.2, 0 }, { -2.2, 0 }, { 0, 2.6 }, { 0, -2.6 }, { 4, 4 }, { -4, -4 } }
local ISLAND = { House = 2, Hut = 2, Barn = 2, BellTower = 1, Pagoda = 1, Hide = 2, Camp = 1, Ruin = 2, Crag = 2, Rock = 20 }
local ARENA = { House = 2, Hut = 2, ThreshingBarn = 1, Thresher = 1, Container = 3, Hull = 1, Warehouse = 1, BalePile = 1 }
local ARENAS = { 3, 4 }

local views, covered, unseen_shots, free_until = 0, 0, 0, 0
local is_wanted = {}
for name in (Drive.Argument "places" or ""):gmatch "%S+" do is_wanted[name] = true end

local function look()
    local rig = players.me().Actor.playerController
    local camera = rig.m_FpCamera
    local eye, forward, start = camera.Transform.Position, camera.Transform.Forward, camera.SightStart
    local is_hit, hit = Physics.Raycast(eye, forward, (start - eye):Length(), SOLID, false)
    views = views + 1
    -- What comes in the way of a quick turn takes a moment to go.
    local is_covered = is_hit and hit.Point.Y > camera.Cutaway.Floor and camera.Cutaway.Share < 1
    if not is_covered then free_until = Engine.Time.Now end
    if Engine.Time.Now - free_until > VANISHING_SECONDS then
        covered = covered + 1
        play.tell(("%s hides the crosshair from %s, looking %s"):format(hit.SceneObject.Name, tostring(eye), tostring(forward)))
    end
    if (rig.m_Weapon.FirePosition - start):Length() > 0.5 then unseen_shots = unseen_shots + 1 end
end

local function turn_round(picture)
    for direction = 1, DIRECTIONS do
        players.me().CharDataOwner:SetCurrentHealth(100) -- the poison and the dragon come in time
        for _ = 1, 360 / DIRECTIONS / DEGREES_A_FRAME do
            players.turn(DEGREES_A_FRAME, 0)
            play.frames()
            look()
        end
        play.pass(REST_SECONDS)
        look()
        if picture then play.shot(picture .. "-" .. direction) end
    end
end

-- The floor there, if a player has room to stand.
local function floor_at(x, z)
    local is_land, land = Physics.Raycast(Vector3(x, 200, z), Vector3(0, -1, 0), 400, GROUND, false)
    if not is_land then return end
    local _, floor = Physics.Raycast(Vector3(x, land.Point.Y + 2.3, z), Vector3(0, -1, 0), 5, SOLID, false)
    local middle = floor.Point + Vector3(0, 1.1, 0)
    if not Physics.OverlapBox(middle, Vector3(0.5, 0.8, 0.5), Engine.Quaternion.Identity, SOLID, false) then return floor.Point end
end

local function visit(name, x, z)
    local has_pictures = false
    for _, offset in ipairs(STANCES) do
        local floor = floor_at(x + offset[1], z + offset[2])
        if floor then
            players.go(floor + Vector3(0, 0.05, 0))
            play.pass(0.3)
            turn_round(not has_pictures and name)
            has_pictures = true
        end
    end
end

local function visit_all(map, counts)
    local pieces, seen = Engine.Scenes.FindObject("objects").Transform, {}
    for i = 0, pieces.ChildCount - 1 do
        local piece = pieces:GetChild(i)
        local name, place = piece.SceneObject.Name, piece.Position
        local known, is_new = seen[name] or {}, (next(is_wanted) == nil or is_wanted[name]) and counts[name] ~= nil
        for _, other in ipairs(known) do is_new = is_new and (other - place):Length() > APART_METRES end
        if is_new and #known < counts[name] then
            known[#known + 1] = place
            seen[name] = known
        end
    end
    for name, places in pairs(seen) do
        for i, place in ipairs(places) do visit(("%s-%s%d"):format(map, name, i), place.X, place.Z) end
    end
end

lobby.practise_on_island()
visit_all("island", ISLAND)
lobby.leave()

-- A battle of one team says that it lacks the other.
play.expect_errors "fillAIOnBattleStart"
-- Which arena comes is drawn.
local is_visited = {}
while not (is_visited[ARENAS[1]] and is_visited[ARENAS[2]]) do
    lobby.practise "Team battle"
    local map = Manager.Instance.mapID
    if not is_visited[map] then
        is_visited[map] = true
        local base = players.me().Transform.Position
        visit("arena" .. map .. "-stall", base.X, 5)
        visit_all("arena" .. map, ARENA)
    end
    lobby.leave()
end

range.enter()
local bench = players.me().Transform.Position
visit("range", bench.X, bench.Z)
visit_all("range", { House = 1, Hut = 1, Wall = 2, Backstop = 1 })

play.tell(("of %d views, %d have an obstacle under the crosshair, and in %d a shot would begin elsewhere"):format(views, covered, unseen_shots))
assert(covered == 0 and unseen_shots == 0)
