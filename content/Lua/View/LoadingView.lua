-- Between the lobby and a battle: the mode, how far the map is, and something worth knowing.
local frame = require "frame"

local LoadingView = View.new "LoadingView"

-- The map comes in a few large steps, and the player after it. So the bar glides toward a point ahead of the last step.
local MAP_SHARE, LEAD_SHARE = 0.7, 0.3
local ALL_MODES = 7
local GLIDE_SECONDS, LONGEST_STEP_SECONDS = 0.5, 0.05

-- One that holds in this mode: a tip's Flag adds up 1 for Survival, 2 for Training and 4 for Team battle. On the way home, one that holds in all.
local function choose_tip(mode)
    local tips = {}
    for _, id in ipairs(ConfigKeys.GameTips) do
        local tip = Configs.GameTips[id]
        if mode.PlayMode and math.floor(tip.Flag / 2 ^ mode.PlayMode) % 2 == 1 or tip.Flag == ALL_MODES then tips[#tips + 1] = tip end
    end
    return tips[Engine.Randoms.Range(1, #tips + 1)]
end

function LoadingView:_Init()
    local mode, cancel = unpack(self.arguments, 1, 2)
    self:show("cancel", cancel ~= nil)
    self:on_click("cancel", cancel or self.close, AudioConst.Close)
    self:text("title", Texts.of(mode.NameKey))
    self:text("tip", Texts.of(choose_tip(mode).TextKey))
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
