-- Choosing a suite for a slot. The camera shows the slot, and on it whatever is clicked.
local Home = require "Home"

local HomeBuildView = View.new "HomeBuildView"
HomeBuildView.folder = "Assets/GameAssets/UI/Home/"

local OUTDOORS_TEXT, INDOORS_TEXT, BENCH_TEXT = 7811, 7812, 7813
local TILES = "panel/tiles/"

-- Takes a row of BluePrintSetting, and what to do afterwards: that is given the suite to build, if there is one.
function HomeBuildView:_Init()
    local slot = self.arguments[1]
    self.slot, self.standing = slot, Home.suite_on(slot)
    local title = slot.IsSpecial == 1 and BENCH_TEXT or slot.InnerOut == 1 and INDOORS_TEXT or OUTDOORS_TEXT
    self:text("panel/title", (Texts.get(title):gsub("{0}", slot.SortOrder)))
    for _, suite in ipairs(slot.HomeItemId) do
        local name, picture = Home.describe(slot, suite)
        View.picture(self:copy(TILES .. "tile", tostring(suite)):Find "picture", picture)
        self:text(TILES .. suite .. "/name", name)
        self:on_click(TILES .. suite, function() self:try(suite) end, AudioConst.selectBotton)
    end
    self:show("panel/buttons/remove", self.standing ~= nil)
    self:on_click("panel/buttons/build", function() self:finish(self.chosen) end)
    self:on_click("panel/buttons/remove", function()
        Home.clear(slot)
        self:finish()
    end)
    self:on_click("panel/buttons/cancel", function()
        Home.refresh()
        self:finish()
    end)
    HomeLandManager.instance:PreviewSuiteCamera(slot.SlotsId)
    self:try(self.standing or slot.HomeItemId[1])
end

function HomeBuildView:try(chosen)
    self.chosen = chosen
    for _, suite in ipairs(self.slot.HomeItemId) do self:show(TILES .. suite .. "/chosen", suite == chosen) end
    self:at("panel/buttons/build"):Get(Engine.Button).Interactable = chosen ~= self.standing
    Home.try(self.slot, chosen)
end

function HomeBuildView:finish(suite)
    HomeLandManager.instance:EndPreviewSuiteCamera()
    self:close()
    self.arguments[2](suite)
end

return HomeBuildView
