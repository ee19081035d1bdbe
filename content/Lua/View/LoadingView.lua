-- Between the lobby and a battle: the mode, how far the map is, and something worth knowing.
local frame = require "frame"

local LoadingView = View.new "LoadingView"

-- The map comes in a few large steps, and the player after it. So the bar glides toward a point ahead of the last step.
local MAP_SHARE, LEAD_SHARE = 0.7, 0.3
local GLIDE_SECONDS, LONGEST_STEP_SECONDS = 0.5, 0.05

function LoadingView:_Init()
    local mode, cancel = unpack(self.arguments, 1, 2)
    self:show("cancel", cancel ~= nil)
    self:on_click("cancel", cancel or self.close, AudioConst.Close)
    self:text("title", Texts.of(mode.NameKey))
    local tips = ConfigKeys.GameTips
    self:text("tip", Texts.of(Configs.GameTips[tips[Engine.Randoms.Range(1, #tips + 1)]].TextKey))
    local done = self:at("bar/done"):Get(Engine.Image)
    local goal = LEAD_SHARE
    self:listen("ON_BATTLE_LOADING_PROGRASS", function(part) goal = part * MAP_SHARE + LEAD_SHARE end)
    self.tick = frame.each(function(_, seconds)
        done.Fill = done.Fill + (goal - done.Fill) * math.min(seconds, LONGEST_STEP_SECONDS) / GLIDE_SECONDS
    end)
end

function LoadingView:_OnDestroy()
    frame.stop(self.tick)
    View._OnDestroy(self)
end

return LoadingView
