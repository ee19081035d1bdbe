-- The tag over a work bench. The program reads "onProcess" every frame, and lets the bench work while it is true.
local frame, Home = require "frame", require "Home"

local ProcessTagComp = {}
ProcessTagComp.__index = ProcessTagComp

local WORKING_TEXT, RESTING_TEXT = 7814, 7815

function ProcessTagComp.createComp()
    return setmetatable({}, ProcessTagComp)
end

function ProcessTagComp:onCreate(rect, suite)
    local bench, tag = Configs.WorkBench[suite], rect.SceneObject
    tag:Find("name"):Get(Engine.Text).Value = Texts.of(bench.WorkBenchNameKey)
    View.picture(tag:Find "picture", "homeIcon/" .. bench.Icon)
    local state = tag:Find("state"):Get(Engine.Text)
    function self.follow()
        local works = Home.working[suite] == true
        if works == self.onProcess then return end
        self.onProcess = works
        state.Value = Texts.get(works and WORKING_TEXT or RESTING_TEXT)
        state.Color = works and Engine.UiLook.Accent or Engine.Color.White
    end
    self.follow()
end

-- A bench is switched only from within the reach of its tag.
function ProcessTagComp:onShow()
    frame.each(self.follow)
end

function ProcessTagComp:onHide()
    frame.stop(self.follow)
    self.follow()
end

return ProcessTagComp
