-- The settings during a battle, which goes on meanwhile, with the way out of it.
local Battle, SettingView = require "Battle", require "View/SettingView"

local BattleSettingView = setmetatable(View.new "BattleSettingView", SettingView)
BattleSettingView.folder = "Assets/GameAssets/UI/Battle/"
BattleSettingView.opens_on_keys = true

local LEAVE_QUESTION_TEXT = 6863

function BattleSettingView:_Init()
    SettingView._Init(self)
    Util.BattleSettingViewOpenBoo = true
    self:on_click("ways/report", function() ViewHelper.showView(ViewType.BugReportView) end)
    self:on_click("ways/leave", function()
        ViewHelper.showMessageView(LEAVE_QUESTION_TEXT, function()
            self:close()
            Battle.quit()
        end, function() end)
    end)
end

function BattleSettingView:_OnDisable()
    Util.BattleSettingViewOpenBoo = false
end

return BattleSettingView
