-- The controls of a battle. The program's own components do the work.
local ControlPlayerView = View.new "ControlPlayerView"
ControlPlayerView.folder = "Assets/GameAssets/UI/Battle/"

local BLINK = 60121208 -- the buff whose cooldowns the active buff skill has

function ControlPlayerView:_Init()
    self:on_click("BuffSkillBtn", function() EventCenter.fireForLua "MSG_USE_INITIATIVE_SKILL" end)
    self:listen("MSG_USE_SKILL_SUCCESS", function(is_first) self:cool_down(is_first) end)
end

-- It only shows the wait: the server decides, and may end it early.
function ControlPlayerView:cool_down(is_first)
    local skill, mask = Configs.Buff_Data[BLINK], self:at "BuffSkillBtn/Mask"
    local seconds = math.ceil((is_first and skill.FirstCD or skill.SkillCD) / 1000)
    local shown
    Engine.Tweens.Kill(mask, false)
    Engine.Tweens.Value(0, 1, seconds, function(part)
        local left = math.ceil((1 - part) * seconds)
        if left == shown then return end
        shown, mask.Active = left, left > 0
        self:text("BuffSkillBtn/Mask/Text", tostring(left))
    end, mask):SetEase(Engine.EEase.Linear)
end

return ControlPlayerView
