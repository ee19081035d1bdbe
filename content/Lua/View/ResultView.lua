-- How a battle ended for the player: his place, and his figures once the lobby has them.
local Matching = require "Matching"

local ResultView = View.new "ResultView"

local WON_TEXT, PLACE_TEXT = 6003, 6004
local ISLAND_TEXT, CLOSE_TEXT, GOOD_TEXT, EARLY_TEXT = 6020, 6032, 6033, 6034

local function remark_on(rank)
    return rank == 1 and ISLAND_TEXT or rank <= 3 and CLOSE_TEXT or rank <= 10 and GOOD_TEXT or EARLY_TEXT
end

function ResultView:_Init()
    local mode, round_id, play_again = unpack(self.arguments, 1, 3)
    self:text("box/mode", Texts.of(mode.NameKey))
    self:text("box/title", 2019)
    self:on_click("box/back", function() self:close() end)
    self:on_click("box/again", function()
        self:close()
        play_again()
    end)
    Task.run(function()
        local rank, figures = Matching.result(round_id)
        if rank and not self.gameObject.IsDestroyed then self:show_figures(rank, figures) end
    end)
end

function ResultView:show_figures(rank, figures)
    self:text("box/title", rank == 1 and WON_TEXT or Texts.get(PLACE_TEXT):gsub("{0}", rank))
    if rank == 1 then self:at("box/title"):Get(Engine.Text).Color = Engine.UiLook.Accent end
    self:show("confetti", rank == 1)
    self:text("box/remark", remark_on(rank))
    self:text("box/figures/kills/value", tostring(figures.KillNum))
    self:text("box/figures/damage/value", tostring(figures.HurtVal))
    self:text("box/figures/heads/value", tostring(figures.HeadShotCount))
end

return ResultView
