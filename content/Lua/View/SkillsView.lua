-- One active skill, and passive ones. Every choice holds at once.
local Skills = require "Skills"

local SkillsView = View.new "SkillsView"

local CHOSEN_TEXT, COOLDOWN_TEXT, KEY_TEXT, FREE_TEXT, FULL_TEXT = 7602, 7603, 7604, 7605, 7606
local ACTIVE, PASSIVE, SLOTS = "panel/active/", "panel/passive/viewport/cards/", "panel/slots/"
local ACTIVE_COLUMNS, ACTIVE_ROWS, ACTIVE_ROW_HEIGHT = 3, 2, 128 -- as the template has them

local function format(text, ...)
    local values = { ... }
    return (Texts.get(text):gsub("{(%d)}", function(index) return values[index + 1] end))
end

function SkillsView:_Init()
    self.marks = {}
    self:on_click("panel/close", function() self:close() end)
    for _, id in ipairs(Skills.active()) do
        self:add_card(ACTIVE, id, format(COOLDOWN_TEXT, Skills.cooldown_seconds(id)), function() Skills.choose_active(id) end)
    end
    self:make_room(math.ceil(#Skills.active() / ACTIVE_COLUMNS) - ACTIVE_ROWS)
    for _, id in ipairs(Skills.passive()) do
        self:add_card(PASSIVE, id, Skills.has_key(id) and KEY_TEXT or "", function()
            if not Skills.toggle_passive(id) then self:text("panel/count", format(FULL_TEXT, Skills.MOST_PASSIVE)) end -- until the next choice
        end)
    end
    for place = 1, Skills.MOST_PASSIVE do
        self:copy(SLOTS .. "slot", tostring(place))
        self:on_click(SLOTS .. place, function()
            local id = Skills.chosen_passive()[place]
            if id then Skills.toggle_passive(id) end
        end)
    end
    self:listen("PROFILE_CHANGE", function() self:show_choices() end)
    self:show_choices()
end

-- More rows of active skills push the passive ones down.
function SkillsView:make_room(rows)
    local down = Engine.Vector2(0, -rows * ACTIVE_ROW_HEIGHT)
    for _, path in ipairs { "panel/count", "panel/slots" } do
        local rect = self:at(path).Rect
        rect.AnchoredPosition = rect.AnchoredPosition + down
    end
    local passive = self:at("panel/passive").Rect
    passive.SizeDelta = passive.SizeDelta + down
end

function SkillsView:show_skill(path, id)
    local row = Configs.RoleSkills[id]
    View.picture(self:at(path .. "/icon"), "bufferIcon/" .. row.Icon)
    self:text(path .. "/name", Texts.of(row.SkillNameKey))
end

function SkillsView:add_card(list, id, note, choose)
    local path = list .. id
    self.marks[id] = self:copy(list .. "card", tostring(id)):Find "chosen"
    self:show_skill(path, id)
    self:text(path .. "/info", Texts.of(Configs.RoleSkills[id].SkillInfoKey))
    self:text(path .. "/note", note)
    self:on_click(path, choose, AudioConst.selectBotton)
end

function SkillsView:show_choices()
    for id, mark in pairs(self.marks) do mark.Active = Skills.is_chosen(id) end
    local chosen = Skills.chosen_passive()
    self:text("panel/count", format(CHOSEN_TEXT, #chosen, Skills.MOST_PASSIVE))
    for place = 1, Skills.MOST_PASSIVE do
        local path, id = SLOTS .. place, chosen[place]
        for _, part in ipairs { "/chosen", "/icon", "/remove" } do self:show(path .. part, id ~= nil) end
        self:at(path):Get(Engine.Button).Interactable = id ~= nil
        if id then self:show_skill(path, id) else self:text(path .. "/name", FREE_TEXT) end
    end
end

return SkillsView
