-- The scenes in which the test components can be seen. They take the lobby's place, and lead back to it.
local Home, Sounds = require "Home", require "Sounds"

local TestScenes = {}

local FOLDER = "Assets/GameAssets/TestScenes/"
local FIRST_HINT_TEXT = 8150 -- the others follow in the order of the names
local KEPT_OBJECT = "Kept" -- it outlives its scene on purpose, but must not come along into the game

TestScenes.names = {
    "CameraMoveTest", "ShadowCaster", "TestPerformence", "TestingLoad", "SkillTest",
    "DynamicAvatarTest", "ScreenToWorldTest", "test1", "TestDontDestroyOnLoad", "Test",
}

local current -- the scene that is open
local active_before -- not just any other scene: that of the logos may still be there, about to go with all that is in it

local function close_scene()
    if not current then return end
    Engine.Scenes.Close(current)
    Engine.Scenes.Active = active_before
    current = nil
end

-- Also before a battle, which can begin while a test scene is open.
function TestScenes.close()
    if not current then return end
    close_scene()
    local kept = Engine.Scenes.FindObject(KEPT_OBJECT)
    if kept then kept:DestroyNow() end
end

local function show(index)
    ViewHelper.closeAll()
    close_scene()
    local name = TestScenes.names[index]
    current = Engine.Scenes.Load(FOLDER .. name .. ".scene", true)
    if not current then return TestScenes.leave() end
    active_before = Engine.Scenes.Active
    Engine.Scenes.Active = current -- what its components make goes with it
    local show_next = index < #TestScenes.names and function() show(index + 1) end or nil
    ViewHelper.showView(ViewType.TestSceneView, name, FIRST_HINT_TEXT + index - 1, TestScenes.leave, show_next)
end

function TestScenes.can_open()
    return not BattleSceneHelper.IsInBattleScene
end

function TestScenes.open(name)
    if not TestScenes.can_open() then return end
    for index, known in ipairs(TestScenes.names) do
        if known == name then
            Sounds.stop_music()
            Home.close()
            TestScenes.close()
            return show(index)
        end
    end
    error("There is no test scene " .. tostring(name), 2)
end

function TestScenes.leave()
    ViewHelper.closeAll()
    TestScenes.close()
    ViewHelper.showView(ViewType.LobbyView)
end

return TestScenes
