-- The settings that the program reads, page by page, as the table SettingConfig_Other lists them.
local Settings = require "Settings"
local find = require("reflection").find
local AntiAliasing = find "Tavrin.Render.AntiAnliasingLevel"

local SettingView = View.new "SettingView"

local AMBER, DARK = Engine.UiLook.Accent, Engine.UiLook.Dark

local GENERAL_PAGE, PICTURE_PAGE, KEYS_PAGE = 1, 2, "keys"
local KEYS_TITLE_TEXT, NAME_TEXT, LANGUAGE_TEXT, QUALITY_TEXT, OWN_QUALITY_TEXT = 6852, 6150, 2006, 2007, 2036
local OFF_TEXT = 6157

-- What most players look for. The first page shows it above its own rows, whatever page it belongs to.
local MOUSE_SPEED, MAIN_VOLUME = 501, 701

-- More than these leave no room for the title.
local MOST_WIDE_OPTIONS, NARROW_OPTION, NARROW_FONT = 6, Engine.Vector2(128, 60), 25

-- Only a finger has a use for these.
local TOUCH_ROWS = { [101] = true, [103] = true, [104] = true }

-- What a quality level is made of: the title, the member of TavrinQualitySettings, and the choices. Several values that look the same are one choice.
local QUALITY_PARTS = {
    { 6152, "ShadowQuality", ShadowQualityLevel, { { OFF_TEXT, 0, 1, 2 }, { 6158, 3 }, { 6159, 4 } } },
    { 6153, "AntiAliasing", AntiAliasing, { { OFF_TEXT, 0 }, { "2x", 2 }, { "4x", 4 }, { "8x", 8 } } },
    { 6154, "TextureQuality", TextureQualityLevel, { { 6160, 3 }, { 6161, 2 }, { 6162, 1 }, { 6163, 0 } } },
    { 6155, "MaterialQuality", MaterialQualityLevel, { { 6164, 0 }, { 6165, 1, 2, 3 } } },
    { 6156, "VFXQuality", VFXQualityLevel, { { 6167, 0, 1 }, { 6168, 2 }, { 6169, 3 } } },
}

local function is_needed(row)
    return row.Display == 1 and not (TOUCH_ROWS[row.Id] and Settings.get(Settings.TOUCH) == 0)
end

function SettingView:_Init()
    self.page = self.opens_on_keys and KEYS_PAGE or 1
    self:on_click("panel/close", function() self:close() end, AudioConst.Close)
    self:on_click("panel/editHud", function() ViewHelper.showView(ViewType.HudEditorView) end)
    self:listen("LANGUAGE_CHANGE", function() self:show_all() end)
    self:listen("FULL_SCREEN_CHANGE", function() self:show_rows() end)
    self:show_all()
end

function SettingView:show_all()
    self:show_pages()
    self:show_rows()
end

function SettingView:clear(path)
    for _, object in ipairs(self[path] or {}) do object:DestroyNow() end
    self[path] = {}
end

-- A visible copy of a pattern, which goes when its list is shown anew.
function SettingView:add(list, path)
    local object = self:copy(path, "shown")
    table.insert(self[list], object)
    return object
end

local function label(object, text) object:Find("label"):Get(Engine.Text).Value = text end

function SettingView:show_pages()
    self:clear "pages"
    local known = {}
    for _, id in ipairs(ConfigKeys.SettingConfig_Other) do
        local row = Configs.SettingConfig_Other[id]
        if is_needed(row) and not known[row.Page] then
            known[row.Page] = true
            self:add_page(row.Page, Texts.of(row.PlateNameKey))
        end
    end
    self:add_page(KEYS_PAGE, Texts.get(KEYS_TITLE_TEXT))
end

function SettingView:add_page(page, title)
    local tab = self:add("pages", "panel/pages/page")
    label(tab, title)
    if page == self.page then
        tab:Get(Engine.Image).Color = AMBER
        tab:Find("label"):Get(Engine.Text).Color = DARK
    end
    View.on_press(tab, function()
        self.page = page
        self:show_all()
    end, AudioConst.changePage)
end

function SettingView:show_rows()
    self:clear "rows"
    self:show("panel/keys", self.page == KEYS_PAGE)
    self:at("panel/rows/content").Rect.AnchoredPosition = Engine.Vector2()
    if self.page == GENERAL_PAGE then
        self:add_name()
        for _, id in ipairs { Settings.FULL_SCREEN, MOUSE_SPEED, MAIN_VOLUME } do self:add_row(id) end
        self:add_options(Texts.get(LANGUAGE_TEXT), Settings.languages(), LanguageUtilToLua.GetCurLanguage(), Settings.set_language)
    end
    if self.page == GENERAL_PAGE or self.page == PICTURE_PAGE then self:add_quality() end
    if self.page == PICTURE_PAGE then
        for _, part in ipairs(QUALITY_PARTS) do self:add_quality_part(unpack(part)) end
    end
    for _, id in ipairs(ConfigKeys.SettingConfig_Other) do
        if id ~= Settings.FULL_SCREEN and Configs.SettingConfig_Other[id].Page == self.page then self:add_row(id) end
    end
end

function SettingView:add_row(id)
    local row = Configs.SettingConfig_Other[id]
    if is_needed(row) then self["add_" .. row.PrefabType](self, row) end
end

function SettingView:add_name()
    local line = self:add("rows", "panel/rows/content/field")
    label(line, Texts.get(NAME_TEXT))
    self.name_field = line:Find("box"):Get(Engine.InputField)
    self:bind_name(self.name_field)
end

-- What he types then is his new name.
function SettingView:edit_name()
    self.name_field:SelectAll()
end

-- `options` are texts, or lists of a text and a value.
function SettingView:add_options(title, options, current, choose)
    local line = self:add("rows", "panel/rows/content/choice")
    label(line, title)
    local pattern, buttons = line:Find "options/option", {}
    local function mark(chosen)
        for value, button in pairs(buttons) do
            button:Get(Engine.Image).Color = value == chosen and AMBER or DARK
            button:Find("label"):Get(Engine.Text).Color = value == chosen and DARK or AMBER
        end
    end
    for _, option in ipairs(options) do
        local text, value = option, option
        if type(option) == "table" then text, value = option[1], option[2] end
        local button = pattern:Instantiate(pattern.Parent)
        button.Active = true
        label(button, text)
        if #options > MOST_WIDE_OPTIONS then
            button.Rect.Size = NARROW_OPTION
            button:Find("label"):Get(Engine.Text).FontSize = NARROW_FONT
        end
        View.on_press(button, function()
            mark(value)
            choose(value)
        end, AudioConst.selectBotton)
        buttons[value] = button
    end
    mark(current)
end

-- The setting of the frame rate is the only one of this kind; its value is one less than the rate.
function SettingView:add_choice(row)
    local options = {}
    for _, frames in ipairs { row.Min, row.Default, row.Max } do options[#options + 1] = { tostring(frames + 1), frames } end
    self:add_options(Texts.of(row.NameKey), options, Settings.get(row.Id), function(frames) Settings.set(row.Id, frames) end)
end

function SettingView:add_quality()
    local levels = {}
    for level = 0, 5 do levels[#levels + 1] = { Texts.get(2030 + level), QualityLevel.New(level) } end
    -- Changing its parts one by one makes it.
    if TavrinQualitySettings.CurrentLevel == QualityLevel.Custom then levels[#levels + 1] = { Texts.get(OWN_QUALITY_TEXT), QualityLevel.Custom } end
    self:add_options(Texts.get(QUALITY_TEXT), levels, TavrinQualitySettings.CurrentLevel, function(level)
        TavrinQualitySettings.CurrentLevel = level
        self:show_rows() -- its parts have changed with it
    end)
end

function SettingView:add_quality_part(title, member, kind, choices)
    local options, current = {}, nil
    for _, choice in ipairs(choices) do
        local finest = kind.New(choice[#choice])
        for i = 2, #choice do
            if TavrinQualitySettings[member] == kind.New(choice[i]) then current = finest end
        end
        if kind ~= AntiAliasing or choice[2] <= Engine.Quality.MostSamples then
            options[#options + 1] = { Texts.get(choice[1]), finest }
        elseif current == finest then
            current = options[#options][2] -- the most that the graphics card can do is in force
        end
    end
    self:add_options(Texts.get(title), options, current, function(value)
        if value ~= current then TavrinQualitySettings[member] = value end
        self:show_rows()
    end)
end

function SettingView:add_slider(row)
    local line = self:add("rows", "panel/rows/content/slider")
    label(line, Texts.of(row.NameKey))
    local value = line:Find("value"):Get(Engine.Text)
    local slider = line:Find("bar"):Get(Engine.Slider)
    local is_count = row.PropId ~= 0 -- of an item; anything else is a part
    local function show(to) value.Value = is_count and tostring(to) or string.format("%d%%", to * 100 + 0.5) end
    slider.WholeNumbers = is_count
    slider.Min, slider.Max = row.Min, row.Max
    slider.Value = Settings.get(row.Id)
    show(slider.Value)
    slider.Changed:Add(function(to)
        show(to)
        Settings.set(row.Id, to)
    end)
end

function SettingView:add_switch(row)
    local line = self:add("rows", "panel/rows/content/switch")
    label(line, Texts.of(row.NameKey))
    local toggle, track, knob = line:Get(Engine.Toggle), line:Find("track"):Get(Engine.Image), line:Find("track/knob").Rect
    local off = track.Color
    local function show(is_on)
        track.Color = is_on and AMBER or off
        knob.AnchoredPosition = Engine.Vector2(is_on and 24 or -24, 0)
    end
    toggle.IsOn = Settings.get(row.Id) == 1
    show(toggle.IsOn)
    toggle.Changed:Add(function(is_on)
        show(is_on)
        Settings.set(row.Id, is_on and 1 or 0)
        if row.Id == Settings.TOUCH then self:show_rows() end -- it has rows of its own
    end)
end

return SettingView
