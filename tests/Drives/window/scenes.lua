-- Every test scene is opened, tried and left. TestSceneTests compares the pictures.
local play = require "lib/play"
local TestScenes = require "TestScenes"

local BAR = "TestSceneView/bar/"
local Scenes = Engine.Scenes

-- The panels of these scenes have no widgets: they are clicked by pixels from the top left.
local function click_at(x, y)
    for _, is_down in ipairs { false, true, false } do
        Engine.Input.FeedPointer(-1, Engine.Vector2(x, Engine.Screen.Height - y), is_down)
        play.frames()
    end
    play.frames(2)
end

local try = {}

function try.CameraMoveTest()
    local camera = Engine.Camera.Main.Transform
    local start = camera.Position.Z
    play.hold "MouseRight"
    play.tap "W"
    play.release "MouseRight"
    assert(camera.Position.Z > start, "the camera stays where it was")
end

function try.ShadowCaster()
    for i, mode in ipairs { "depth", "map", "off" } do
        click_at(405 + 160 * i, 40)
        play.shot("ShadowCaster-" .. mode)
    end
    click_at(405, 40) -- it is left with its shadows on
end

function try.TestPerformence()
    local MENU, INSTANCING, ON_OFF, WAY = 120, 152, 206, 282
    local function press(y, picture)
        click_at(300, MENU)
        click_at(300, INSTANCING)
        click_at(300, y)
        play.shot "TestPerformence-menu"
        click_at(300, MENU)
        play.shot("TestPerformence-" .. picture)
    end
    press(WAY, "objects")
    assert(Scenes.FindObject("Copies").Transform.ChildCount > 0, "no scene objects were made")
    press(WAY, "again")
    assert(not Scenes.FindObject "Copies", "the scene objects stay")
    press(ON_OFF, "off")
    click_at(300, MENU) -- it is left with the widgets deaf
end

function try.TestingLoad()
    for _, way in ipairs { { "DrawMesh", "drawType" }, { "DirectlyRefObj", "usingType" }, { "New", "usingType" } } do
        play.click(Scenes.FindObject("Test/Ways/panel/" .. way[1]))
        assert(Scenes.FindObject("Test/Ways/panel/" .. way[2]):Get(Engine.Text).Value == way[1])
        play.shot("TestingLoad-" .. way[1])
    end
end

function try.SkillTest()
    local ball = Scenes.FindObject("Shapes/fast/sphere"):Get(Engine.Renderer)
    play.wait_for("the ball to meet the bar", function() return ball.Material.Color.G == 0 end)
    play.shot "SkillTest-hit"
end

function try.DynamicAvatarTest()
    local animator = Scenes.FindObject("Test/avatarRoot"):Get(Engine.Animator)
    play.wait_for("the figure", function() return Scenes.FindObject "Test/avatarRoot/avatar" end)
    click_at(100, 155)
    click_at(510, 85)
    assert(animator:IsInState("Swimming", 0), "he does not swim")
    play.pass(0.3)
    play.shot "DynamicAvatarTest-swimming"
end

function try.ScreenToWorldTest()
    Engine.Time.Scale = 0
    play.frames(3)
    local seen = Engine.Camera.Main:WorldToScreen(Scenes.FindObject("Test/round/player/head").Transform.Position)
    local mark = Drive.ScreenPointOf(Scenes.FindObject "Test/Marks/mark")
    assert(math.abs(mark.X - seen.X) + math.abs(mark.Y - seen.Y) < 1, "the mark is not over the runner")
    Engine.Time.Scale = 1
end

function try.test1()
    for _, button in ipairs { "Image/Button3", "Image/Button2" } do
        play.click(button)
        assert(play.find(button .. "/TipsBox"), button .. " has no tips box")
    end
    play.shot "test1-tips"
end

function try.TestDontDestroyOnLoad()
    play.click(BAR .. "next")
    play.wait_for_text(BAR .. "title", "Test")
    assert(Scenes.FindObject "Kept" and not Scenes.FindObject "Cart", "the wrong things have stayed")
end

play.widget "LobbyView/content"
play.wait_for("the logos to go", function() return not Scenes.Find "ClientEntrance" end)
Engine.Quality.Select(4) -- with the sun's shadows and smooth edges, where there is more to go wrong
local tap_effects = play.find "FxParent"
if tap_effects then tap_effects.Active = false end -- they would be in the pictures
for _, name in ipairs(TestScenes.names) do
    TestScenes.open(name)
    play.wait_for_text(BAR .. "title", name)
    play.pass(0.3)
    play.shot(name)
    if try[name] then try[name]() end
    play.tap "Escape"
    play.widget "LobbyView/content"
    assert(not (Scenes.FindObject "Land" or Engine.Camera.Main or Scenes.FindObject "Kept"), name .. " has left something behind")
end
play.click "LobbyView/content/menu/settings"
play.widget "SettingView"
