-- The last scoreboard of a battle of two teams. Its arguments are the ways back to the lobby and into another battle.
local Invitations = require "Invitations"

local AgainstResultView = View.new "AgainstResultView"
AgainstResultView.folder = "Assets/GameAssets/UI/Battle/"

local WON_TEXT, LOST_TEXT, DRAWN_TEXT, BACK_TEXT = 7186, 7187, 7188, 2018
local SECONDS_ROW = 37 -- of MPConfig; the server waits that much longer

function AgainstResultView:_Init()
    local leave, play_again = unpack(self.arguments, 1, 2)
    local has_won, has_lost = self:at("board/imgWin").Active, self:at("board/imgLose").Active
    self:text("board/txtBattleState", has_won and WON_TEXT or has_lost and LOST_TEXT or DRAWN_TEXT)
    self:let_fight_end()
    self:on_click("back", function() leave() end)
    self:on_click("again", play_again)
    Invitations.show(self, "invitation")
    local seconds = tonumber(Configs.MPConfig[SECONDS_ROW].Para)
    self:count_down("back/label", Texts.get(BACK_TEXT) .. " ({0})", seconds)
    Task.run(function()
        Task.wait(seconds)
        if not self.gameObject.IsDestroyed then leave(nil, true) end
    end)
end

return AgainstResultView
