-- The player's home: what stands on its slots, and the way into its land and out again.
local Profile, Sounds, Wardrobe = require "Profile", require "Sounds", require "Wardrobe"

local Home = { BLUEPRINT = 1 } -- a row of the table BluePrint

local SCENE = "Assets/GameAssets/Maps/HomeLand.scene"
local MAP_FAILED_TEXT = 7490
local EVENING_SOUND = 502
local ASIDE_DEGREES = -25

local is_visiting = false -- from the click on, while the land still loads
local evening -- the play id of the land's own sound

Home.working = {} -- by suite: the benches that are switched on

-- Rows of the table BluePrintSetting, by the numbers that the player sees.
function Home.slots()
    local slots = {}
    for _, id in ipairs(ConfigKeys.BluePrintSetting) do
        local slot = Configs.BluePrintSetting[id]
        if slot.BluePrintId == Home.BLUEPRINT then slots[#slots + 1] = slot end
    end
    table.sort(slots, function(a, b) return a.SortOrder < b.SortOrder end)
    return slots
end

-- The name and the picture of a suite that fits a slot.
function Home.describe(slot, suite)
    local row = slot.IsSpecial == 1 and Configs.WorkBench[suite] or Configs.HomeItem[suite]
    return Texts.of(row.WorkBenchNameKey or row.ItemNameKey), "homeIcon/" .. row.Icon
end

-- What stands on a slot, or nil. A stored profile may name what does not fit it.
function Home.suite_on(slot)
    local stored = Profile.get().Home[tostring(slot.SlotsId)]
    for _, suite in ipairs(slot.HomeItemId) do
        if suite == stored then return suite end
    end
end

local function is_complete()
    for _, slot in ipairs(Home.slots()) do
        if not Home.suite_on(slot) then return false end
    end
    return true
end

local function store(slot, suite)
    local home = Profile.get().Home
    Home.working[Home.suite_on(slot) or 0] = nil
    home[tostring(slot.SlotsId)] = suite
    Profile.set("Home", home)
end

local function layout()
    local data = HomeLandDataModel()
    data.DesignID = Home.BLUEPRINT
    for _, slot in ipairs(Home.slots()) do data:RefreshSuite(slot.SlotsId, Home.suite_on(slot) or 0) end
    return data
end

-- Shows the home as it is stored.
function Home.refresh()
    HomeLandManager.instance:RefreshAllSuite(layout(), false, nil)
end

-- Shows how a suite would look on a slot, or the slot without one. Nothing is stored.
function Home.try(slot, suite)
    local data = layout()
    data:RefreshSuite(slot.SlotsId, suite or 0)
    HomeLandManager.instance:RefreshAllSuite(data, false, nil)
end

-- It is stored at once, so the player may leave while it rises. Filling the last slot is celebrated: then this gives true.
function Home.build(slot, suite, on_built)
    local was_complete = is_complete()
    Home.try(slot, nil) -- or the suite that was tried would stand already
    store(slot, suite)
    local manager, has_show = HomeLandManager.instance, is_complete() and not was_complete
    manager:BuildSuite(layout(), slot.SlotsId, suite, has_show, on_built)
    -- He has been put before the slot. Facing it squarely, he would hide it from the camera.
    manager.player.Transform:Rotate(Engine.Vector3.UnitY, ASIDE_DEGREES)
    return has_show
end

function Home.clear(slot)
    store(slot, nil)
    Home.refresh()
end

local function arrive()
    if not is_visiting then return Engine.Scenes.Unload(SCENE) end -- a battle has begun meanwhile
    local manager = HomeLandManager.instance
    if not manager then
        Home.leave()
        return ViewHelper.showMessageView(MAP_FAILED_TEXT)
    end
    Util.ChangeActiveScene(SCENE)
    ViewHelper.closeAll()
    ViewHelper.showView(ViewType.HomeLandView)
    evening = Sounds.play(EVENING_SOUND)
    Home.refresh()
    manager:CreatePlayer(Wardrobe.outfit(), not Profile.get().HasSeenHome)
    Profile.set("HasSeenHome", true)
end

function Home.enter()
    is_visiting = true
    Sounds.stop_music()
    ViewHelper.closeAll()
    ViewHelper.showView(ViewType.LoadingView, { NameKey = Configs.BluePrint[Home.BLUEPRINT].BluePrintNameKey })
    Util.LoadSceneTemp(SCENE, false, arrive)
end

-- Also before a battle or a test scene. It goes at once, or what they make first would lie in its scene and go with it.
function Home.close()
    is_visiting = false
    local manager = HomeLandManager.instance
    if not manager then return end
    -- A closed screen lasts until the frame's end, and must not work on a land that has gone.
    local screen = ViewHelper.getShowViewObj(ViewType.HomeLandView)
    if screen then screen.Active = false end
    manager:OnExitHomeLand()
    Sounds.stop(evening)
    Home.working = {}
    Engine.Scenes.Unload(SCENE)
end

function Home.leave()
    Home.close()
    ViewHelper.closeAll()
    ViewHelper.showView(ViewType.LobbyView)
end

return Home
