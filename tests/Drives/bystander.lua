-- options: --set BattleModel.1001.PreBattleTime=6 --set AISpawnRules.1.Interval=1 --set AISpawnRules.1.EndingCondition=0|12 --set AIConfig.1.AttackRange=0 --set AIConfig.1.PatrolWeight=70|5|20|5
-- He stands idle among bots that shoot into the blue, loot and reload, all simulated by his client. It lists what he hears at his own ear and
-- what comes up on his HUD meanwhile, and nothing of that may belong to a deed: it would be a bot's.
local flight, lobby, play, players = require "lib/flight", require "lib/lobby", require "lib/play", require "lib/players"
local find = require("reflection").find

local AudioSource, LowPass = find "Tavrin.Engine.AudioSource", find "Tavrin.Engine.AudioLowPass"
find "Tavrin.Engine.AudioClip"

local BELL_TOWN, SECONDS, LOOK_FRAMES, HUD_DEPTH = { 850, 6.5, 760 }, 120, 5, 3
local LEAST_SHOTS = 40
-- Folders of sounds, and parts of the HUD.
local DEEDS = { "/Weapon/", "/Item/", "/Skill/", "dulled", "TimeBox", "BattleEffectBox/" }

local found, rounds, shots, looks = {}, {}, {}, 0

local function note(what)
    found[what] = (found[what] or 0) + 1
end

local function each(type, act)
    local all = Drive.FindComponents(type, false)
    for i = 0, all.Count - 1 do act(all:get_Item(i)) end
end

local function listen()
    each(AudioSource, function(source)
        if source.IsPlaying and source.SpatialBlend == 0 and source.Clip then note(source.Clip.Path) end
    end)
    each(LowPass, function(filter)
        if filter.Enabled then note "dulled ears" end
    end)
end

local function watch(parent, path, depth)
    for i = 0, parent.ChildCount - 1 do
        local child = parent:GetChild(i)
        if child.SceneObject.Active then
            local name = path .. child.SceneObject.Name
            note(name)
            if depth > 1 then watch(child, name .. "/", depth - 1) end
        end
    end
end

local function count_shots()
    players.find_bot(function(bot)
        local gun = bot.HasAuthority and bot.Actor.m_WeaponsManger:GetActiveWeapon()
        local left = gun and gun.CurAmmo or 0
        if left < (rounds[bot.NetId] or 0) then shots[#shots + 1] = bot.NetId end
        rounds[bot.NetId] = left
    end)
end

lobby.enter "Survival"
flight.arrive_at(unpack(BELL_TOWN))
players.wait_for_bot("the first bot", function(bot) return bot.Actor.IsLocalAI end)
local over = Engine.Time.Now + SECONDS
local hud = play.widget("ControlPlayerView").Transform
play.wait_for("the time to pass", function() return Engine.Time.Now > over end, function()
    looks = looks + 1
    listen()
    watch(hud, "", HUD_DEPTH)
    count_shots()
    play.frames(LOOK_FRAMES)
end)

local passing, deeds = {}, {}
for name, times in pairs(found) do
    if times < looks then passing[#passing + 1] = name end
    for _, deed in ipairs(DEEDS) do
        if name:find(deed, 1, true) then deeds[#deeds + 1] = name end
    end
end
table.sort(passing)
play.tell(("the bots were seen to shoot %d times; he heard and saw\n  %s"):format(#shots, table.concat(passing, "\n  ")))
assert(#shots > LEAST_SHOTS, "the bots hardly shoot")
assert(#deeds == 0, "he is told what bots do: " .. table.concat(deeds, ", "))
