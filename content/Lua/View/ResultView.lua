-- How a battle ended for the player: his place, and his figures once the lobby has them.
local Matching = require "Matching"

local ResultView = View.new "ResultView"

local WON_TEXT, PLACE_TEXT = 6003, 6004

function ResultView:_Init()
    local mode, round_id = unpack(self.arguments, 1, 2)
    self:text("box/mode", Texts.of(mode.NameKey))
    self:text("box/title", 2019)
    self:on_click("box/back", function() self:close() end)
    Task.run(function()
        local rank, figures = Matching.result(round_id)
        if rank and not self.gameObject.IsDestroyed then self:show_figures(rank, figures) end
    end)
end

function ResultView:show_figures(rank, figures)
    self:text("box/title", rank == 1 and WON_TEXT or Texts.get(PLACE_TEXT):gsub("{0}", rank))
    if rank == 1 then self:at("box/title"):Get(Engine.Text).Color = Engine.UiLook.Accent end
    self:text("box/figures/kills/value", tostring(figures.KillNum))
    self:text("box/figures/damage/value", tostring(figures.HurtVal))
    self:text("box/figures/heads/value", tostring(figures.HeadShotCount))
end

return ResultView
