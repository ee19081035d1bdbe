-- The home land's screen. The program's own components walk and look; this adds the menu, the slots and the quick action.
local Home = require "Home"

local HomeLandView = View.new "HomeLandView"
HomeLandView.folder = "Assets/GameAssets/UI/Home/"

local BUILD_TEXT, DONE_TEXT, LEAVE_QUESTION_TEXT, EMPTY_TEXT = 7801, 7802, 7804, 7805
local BUILD_HERE_TEXT, CHANGE_TEXT, SWITCH_ON_TEXT, SWITCH_OFF_TEXT, BUILT_TEXT = 7806, 7807, 7808, 7809, 7810
local MENU = "main/boxMenu/"
local SLOTS, QUICK = MENU .. "building/slots/", MENU .. "building/quick"

local function nothing() end

local function is_building() return HomeLandManager.instance.HomeType == EHomeLandType.BuildMode end

local function format(text, value) return (Texts.get(text):gsub("{0}", value)) end

function HomeLandView:_Init()
    self.slots = {}
    for _, slot in ipairs(Home.slots()) do
        self.slots[slot.SlotsId] = slot
        self:copy(SLOTS .. "slot", tostring(slot.SlotsId))
        self:text(SLOTS .. slot.SlotsId .. "/number", tostring(slot.SortOrder))
        self:on_click(SLOTS .. slot.SlotsId, function() self:choose_for(slot) end)
    end
    self:on_click("leave", function() ViewHelper.showMessageView(LEAVE_QUESTION_TEXT, Home.leave, nothing) end)
    self:on_click(MENU .. "mode", function() self:set_building(not is_building()) end)
    self:on_click(MENU .. "visiting/emotes", function() ViewHelper.showView(ViewType.BattleMotionShowView) end)
    self:on_click(QUICK, function() self:act() end)
    self:listen("HOMELAND_UPDATE_QUICK_BUILD", function(id) self:come_near(self.slots[id]) end)
    self:listen("PROFILE_CHANGE", function() self:show_slots() end)
    self:set_building(false)
    self:show_slots()
end

function HomeLandView:set_building(builds)
    self.next = nil
    self:show(MENU .. "building", builds)
    self:show(MENU .. "visiting", not builds)
    self:text(MENU .. "mode/Label", builds and DONE_TEXT or BUILD_TEXT)
    HomeLandManager.instance:ChangeHomeType(builds and EHomeLandType.BuildMode or EHomeLandType.VisitMode)
end

function HomeLandView:show_slots()
    for id, slot in pairs(self.slots) do
        local path, suite = SLOTS .. id, Home.suite_on(slot)
        local name, picture = EMPTY_TEXT, nil
        if suite then name, picture = Home.describe(slot, suite) end
        self:text(path .. "/name", name)
        self:show(path .. "/picture", suite ~= nil)
        self:show(path .. "/plus", suite == nil)
        if picture then View.picture(self:at(path .. "/picture"), picture) end
    end
    self:show_quick_action()
end

-- The program calls this with every step.
function HomeLandView:come_near(slot)
    if slot == self.near then return end
    self.near = slot
    self:show_quick_action()
end

function HomeLandView:near_bench()
    return self.near.IsSpecial == 1 and Home.suite_on(self.near)
end

function HomeLandView:show_quick_action()
    local slot = self.near
    self:show(QUICK, slot ~= nil and not self.is_busy)
    for id in pairs(self.slots) do self:show(SLOTS .. id .. "/chosen", self.slots[id] == slot) end
    if not slot then return end
    local suite = Home.suite_on(slot)
    local text = self:near_bench() and (Home.working[suite] and SWITCH_OFF_TEXT or SWITCH_ON_TEXT) or CHANGE_TEXT
    self:text(QUICK .. "/Label", suite and format(text, (Home.describe(slot, suite))) or format(BUILD_HERE_TEXT, slot.SortOrder))
end

function HomeLandView:act()
    local bench = self:near_bench()
    if not bench then return self:choose_for(self.near) end
    Home.working[bench] = not Home.working[bench]
    self:show_quick_action()
end

-- One thing is built at a time: the last may begin a show, which must not meet a preview. A click on the next place waits, but not for a show.
function HomeLandView:choose_for(slot)
    if self.is_busy then
        self.next = slot
        return
    end
    self:show("leave", false)
    ViewHelper.showView(ViewType.HomeBuildView, slot, function(suite)
        self:show("leave", true)
        if suite then self:build(slot, suite) end
    end)
end

function HomeLandView:build(slot, suite)
    self.is_busy, self.near = true, slot
    local has_show
    has_show = Home.build(slot, suite, function()
        local next = not has_show and self.next
        self.is_busy, self.next = false, nil
        self:show_quick_action()
        ViewHelper.showFlowMsg(format(BUILT_TEXT, (Home.describe(slot, suite))))
        if next then self:choose_for(next) end
    end)
end

return HomeLandView
