-- What a person does at the game: press keys, move the mouse, click, and wait until something has happened.
local play = {}

local Input, MOUSE = Engine.Input, -1
-- Seconds of an idle machine. The game's clock counts them, which a busy one slows down.
local PATIENCE = (tonumber(Drive.Argument "patience") or 240) * Engine.FrameLoop.Speed

local expected = {}

local function names_any(text, parts)
    for _, part in ipairs(parts) do
        if text:find(part, 1, true) then return true end
    end
end

-- An error in the log of any of our processes fails the drive.
local function check_log()
    for text in function() return Drive.TakeError() end do
        if not names_any(text, expected) then error("an error was logged: " .. text, 0) end
    end
end

-- For a drive that provokes a failure: errors that hold one of these texts are what it wants.
function play.expect_errors(...)
    for _, text in ipairs { ... } do expected[#expected + 1] = text end
end

-- The stopwatch puts its own in this one's place.
function play.next_frame()
    Task.wait(0)
end

function play.frames(count)
    for _ = 1, count or 1 do
        play.next_frame()
        check_log()
    end
end

-- Gives what `found` gives, as soon as that is something. `each_frame` may steer meanwhile.
function play.wait_for(what, found, each_frame)
    local deadline = Engine.Time.Real + PATIENCE
    while true do
        local result = found()
        if result then return result end
        if Engine.Time.Real > deadline then error("waited in vain for " .. what, 2) end
        if each_frame then each_frame() end
        play.frames()
    end
end

-- For what takes its time in the game itself: an animation before a picture, a key that is held.
function play.pass(seconds)
    local over = Engine.Time.Now + seconds
    play.wait_for("the time to pass", function() return Engine.Time.Now >= over end)
end

-- Waits until an object has not moved for so long, and gives its place.
function play.wait_for_rest(object, seconds)
    local place, rests_since = object.Transform.Position, Engine.Time.Now
    return play.wait_for(object.Name .. " to lie still", function()
        local here = object.Transform.Position
        if (here - place):Length() > 0.01 then place, rests_since = here, Engine.Time.Now end
        return Engine.Time.Now - rests_since > seconds and place
    end)
end

-- The shown widget with this path below the canvas, or nil.
function play.find(path)
    local widget = Engine.Scenes.FindObject("Canvas/" .. path)
    return widget and widget.ActiveInScene and widget or nil
end

function play.widget(path)
    return play.wait_for(path, function() return play.find(path) end)
end

-- The shown children of a widget.
function play.children(path)
    local shown, parent = {}, play.widget(path).Transform
    for i = 0, parent.ChildCount - 1 do
        local child = parent:GetChild(i).SceneObject
        if child.Active then shown[#shown + 1] = child end
    end
    return shown
end

function play.gone(path)
    play.wait_for(path .. " to go", function() return not play.find(path) end)
end

function play.text(path)
    return play.widget(path):Get(Engine.Text).Value
end

function play.wait_for_text(path, text)
    play.wait_for(path .. " to say " .. text, function() return play.text(path) == text end)
end

-- Takes a path or a widget, and waits until nothing covers it.
function play.click(widget)
    if type(widget) == "string" then widget = play.widget(widget) end
    play.wait_for(widget.Name .. " to be in reach", function() return Drive.IsInReach(widget) end)
    for _, is_down in ipairs { false, true, false } do
        Input.FeedPointer(MOUSE, Drive.ScreenPointOf(widget), is_down)
        play.frames()
    end
    play.frames()
end

-- From the middle of one widget to that of another; each a path or a widget.
function play.drag(from, to, before_release)
    local function middle(widget) return Drive.ScreenPointOf(type(widget) == "string" and play.widget(widget) or widget) end
    local start, goal = middle(from), middle(to)
    for _, move in ipairs { { start, false }, { start, true }, { goal, true } } do
        Input.FeedPointer(MOUSE, move[1], move[2])
        play.frames()
    end
    if before_release then before_release() end
    Input.FeedPointer(MOUSE, goal, false)
    play.frames(2)
end

-- Keys go by the names of Engine.EKey: "W", "Space", "MouseLeft".
function play.hold(key, is_down)
    Input.FeedKey(Engine.EKey[key], is_down ~= false)
    play.frames()
end

function play.release(key)
    play.hold(key, false)
end

function play.tap(key)
    play.hold(key)
    play.release(key)
    play.frames()
end

-- In a window, saves a picture into the data folder.
function play.shot(name)
    Drive.Shoot(name)
    play.frames(2)
end

-- For the test that has started this drive.
function play.tell(text)
    require("log").warning("drive: " .. text)
end

return play
