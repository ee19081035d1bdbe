-- Notes what this client shows and plays of a player, for as long as he does something.
local players, find = require "lib/players", require("reflection").find

local Animator, AudioSource = find "Tavrin.Engine.Animator", find "Tavrin.Engine.AudioSource"
for _, name in ipairs { "StateInfo", "AudioClip" } do find("Tavrin.Engine." .. name) end

-- What is shorter is no fact that one could rely on: a client may be late by as much.
local STAYS_SECONDS = 0.35
local NEAR_METRES, SLOWEST_SPEED, STEP_METRES = 2.5, 0.3, 0.3
-- A jump is over soon, but who is that high does jump.
local JUMP_METRES = 0.5
-- Where a portal keeps him meanwhile.
local GONE_METRES = 1000
-- A step may be heard just as he stops.
local LAST_STEP_SECONDS = 0.5

-- The states of the legs and of the whole body, and as what they count. The others are on the way from one of them to the next.
local SHOWN = {
    Move_Idle = "stands", Land = "stands", Move_Jog = "walks", Run1 = "runs", Squat_Idle = "crouches", Squat_Move = "sneaks", Prone_Idle = "lies", Prone_Fire = "lies",
    Prone_Busy = "lies", Prone_Move = "crawls", Jump = "jumps", Fall = "jumps", SuperJump_Front = "jumps", SuperJump_Back = "jumps", SuperJump_Spin = "jumps",
    Weak_Idle = "is down", Weak_Move = "drags himself on", Weak_Run = "drags himself on", Dead = "is dead", Display = "shows off",
}
-- He talks to himself now and then, and somebody else's bullet may fly by.
local CHANCE = { "^Voice", "^bullet_by" }
local STEPS = { "^walk", "^run", "^crawl" }

local words = {}
for state, word in pairs(SHOWN) do words[Animator.Hash(state)] = word end

local witness = {}

-- Where those are who are watched. They may run up to one another, and a sound is that of the nearest.
local places = {}

local function nearest_to(point)
    local nearest, metres = nil, NEAR_METRES
    for id, place in pairs(places) do
        local way = (place - point):Length()
        if way < metres then nearest, metres = id, way end
    end
    return nearest
end

local function is_any(name, patterns)
    for _, pattern in ipairs(patterns) do
        if name:find(pattern) then return true end
    end
end

local function shown(animator)
    for _, layer in ipairs { 4, 0 } do
        local next_state = animator:NextState(layer)
        local state = next_state.FullHash ~= 0 and next_state or animator:CurrentState(layer)
        if words[state.ShortHash] then return words[state.ShortHash] end
    end
end

-- Begins to note, and gives `on_note` the list of all that he has done or held whenever it grows. The function that it gives ends that, and gives
-- what was seen, what he held, what was heard and is still heard, where he is, and whether that is on the ground.
function witness.watch(id, on_note)
    local player, is_over = players.get(id), false
    local notes, now, heard, playing = { does = {}, holds = {}, has = {} }, {}, {}, {}
    local place, rests_since = player.Transform.Position, Engine.Time.Now
    local ground = place.Y

    local function note(name, value, stays)
        local last = now[name]
        if not last or last.value ~= value then now[name] = { value = value, since = Engine.Time.Now } end
        local list = notes[name]
        if value and Engine.Time.Now - now[name].since >= (stays or STAYS_SECONDS) and list[#list] ~= value then
            list[#list + 1] = value
            on_note(name, list)
        end
    end

    local function hear(clip)
        local sound = clip:gsub("_%d+$", ""):gsub("^Expression_%a+_", "")
        if is_any(sound, STEPS) then sound = Engine.Time.Now - rests_since > LAST_STEP_SECONDS and "steps of one who stands" or "steps" end
        heard[sound] = (heard[sound] or 0) + 1
    end

    local function listen()
        local before, sources = playing, Drive.FindComponents(AudioSource, false)
        playing = {}
        for i = 0, sources.Count - 1 do
            local source = sources:get_Item(i)
            local clip = source.IsPlaying and tostring(source.Clip):match "([%w_]+)%.ogg"
            if clip then
                local is_his, old = nearest_to(source.Transform.Position) == id, before[source]
                playing[source] = { clip = clip, time = source.PlayTime, loops = is_his and source.Loops and source.SpatialBlend > 0 }
                if is_his and not (old and old.clip == clip and (source.Loops or old.time <= source.PlayTime)) then hear(clip) end
            end
        end
    end

    Task.run(function()
        while not is_over and not player.IsDestroyed do
            local here = player.Transform.Position
            if (here - place):Length() > SLOWEST_SPEED * Engine.Time.Delta then rests_since = Engine.Time.Now end
            place, places[id] = here, here
            local does = shown(player.Actor.m_Animator)
            if here.Y - ground > GONE_METRES then
                does = "is gone"
            elseif now.does and now.does.value == "is gone" then
                ground = here.Y
            end
            if does ~= "jumps" then
                note("does", does)
            elseif here.Y - ground > JUMP_METRES then
                note("does", does, 0)
            end
            note("holds", players.weapons(player))
            local roost = player.SceneObject:Find "birdRoot"
            note("has", roost and roost.Transform.ChildCount > 0 and "a bird" or "nothing")
            listen()
            Task.wait(0)
        end
        places[id] = nil
    end)

    return function()
        is_over = true
        local sounds = {}
        for sound, times in pairs(heard) do
            if not is_any(sound, CHANCE) then sounds[#sounds + 1] = sound == "steps" and sound or sound .. " " .. times end
        end
        table.sort(sounds)
        local loops = {}
        for _, sound in pairs(playing) do
            if sound.loops then loops[#loops + 1] = sound.clip end
        end
        return {
            does = table.concat(notes.does, ", "), holds = table.concat(notes.holds, ", "), has = table.concat(notes.has, ", "),
            sounds = table.concat(sounds, ", "), still = table.concat(loops, ", "),
            place = place, ends = math.abs(place.Y - ground) < STEP_METRES and "on the ground" or ("%.1f m up"):format(place.Y - ground),
        }
    end
end

return witness
