-- What all screens share. A screen is a module in View/ and a template of the same name in GameAssets/UI/Lobby.
-- The program calls its functions _Init, _OnEnable, _OnDestroy and the like; see LuaBehaviour.
local Sounds = require "Sounds"

View = { FIGHT_SECONDS = 1 }
View.__index = View

-- A new kind of screen. Each time it is shown, it is a table of its own.
function View.new(name)
    local class = setmetatable({ name = name, folder = "Assets/GameAssets/UI/Lobby/" }, View)
    class.__index = class
    return class
end

-- An object of the screen, by its path.
function View:at(path)
    return self.gameObject:Find(path) or error(self.name .. " has no " .. path, 2)
end

function View:show(path, is_shown)
    self:at(path).Active = is_shown
end

-- A number stands for a row of the screens' texts.
function View:text(path, text)
    self:at(path):Get(Engine.Text).Value = Texts.get(text)
end

-- Writes the seconds that are left, each in its turn, into the text's gap.
function View:count_down(path, text, seconds)
    Engine.Tweens.Value(seconds, 0, seconds, function(left)
        self:text(path, (text:gsub("{0}", tostring(math.ceil(left)))))
    end, self:at(path)):SetEase(Engine.EEase.Linear)
end

-- Gives the image of an object a picture of the folder UI/Texture/GUI, by its path without extension.
function View.picture(object, name)
    object:Get(Engine.Image).Sprite = ResHelper.LoadSprite("Assets/GameAssets/UI/Texture/GUI/" .. name .. ".png")
end

-- `sound` is a row of AudioSetting, a click without one.
function View.on_press(button, action, sound)
    button:Get(Engine.Button).Clicked:Set(function()
        Sounds.play(sound or AudioConst.Click)
        action()
    end)
end

function View:on_click(path, action, sound)
    View.on_press(self:at(path), action, sound)
end

-- For a screen that opens unasked in the middle of a fight: the keys and clicks of its first second are still meant for the fight, and press
-- nothing here.
function View:let_fight_end()
    local group = self.gameObject:Get(Engine.CanvasGroup)
    group.Interactable = false
    Engine.Tweens.Value(0, 1, View.FIGHT_SECONDS, function(part)
        if part == 1 then group.Interactable = true end
    end, group)
end

-- Listens to an event of the program for as long as the screen is there.
function View:listen(event, listener)
    self.events = self.events or {}
    self.events[#self.events + 1] = { event, listener }
    LuaEventCenter.on(event, listener)
end

-- A field for the player's name. He may have got another one in a second window meanwhile.
function View:bind_name(field)
    local Profile, shown = require "Profile", nil
    local function show()
        shown = Profile.get().Name
        field.Text = shown
    end
    field.MaxLength = PlayerLimits.LettersOfName
    field.Ended:Set(function(text)
        if text ~= shown then Profile.rename(text) end
        show()
    end)
    self:listen("PROFILE_CHANGE", function()
        if not field.IsFocused then show() end
    end)
    show()
end

-- A copy of one of the screen's hidden patterns, beside it.
function View:copy(path, name)
    local pattern = self:at(path)
    local object = pattern:Instantiate(pattern.Parent)
    object.Name, object.Active = name, true
    return object
end

function View:close()
    ViewHelper.close(self)
end

function View:_OnDestroy()
    for _, event in ipairs(self.events or {}) do LuaEventCenter.off(event[1], event[2]) end
end
