-- Writes what went wrong, in the player's words, into the log: the lines around it tell the rest.
local log = require "log"

local BugReportView = View.new "BugReportView"
BugReportView.folder = "Assets/GameAssets/UI/Battle/"

local THANKS_TEXT = 6866

local draft = { words = "" } -- until it is sent: the battle may end first, and closes the screen

function BugReportView:_Init()
    self.rows = {}
    for _, id in ipairs(ConfigKeys.BUGList) do
        local row = self:copy("box/kinds/kind", "kind" .. id)
        row:Find("label"):Get(Engine.Text).Value = Texts.of(tonumber(Configs.BUGList[id].ProblemKey))
        View.on_press(row, function() self:choose(id) end, AudioConst.selectBotton)
        self.rows[id] = row
    end
    self:choose(draft.kind or ConfigKeys.BUGList[#ConfigKeys.BUGList])
    self:on_click("box/cancel", function() self:close() end, AudioConst.Close)
    self:on_click("box/send", function() self:send() end)
    local field = self:at("box/words"):Get(Engine.InputField)
    field.Text = draft.words
    field.Changed:Set(function(text) draft.words = text end)
    field:Focus()
end

function BugReportView:choose(chosen)
    draft.kind = chosen
    for id, row in pairs(self.rows) do row:Find("chosen").Active = id == chosen end
end

function BugReportView:send()
    log.warning(("The player reports: %s. %q"):format(Configs.BUGList[draft.kind].Problem, draft.words))
    draft = { words = "" }
    self:close()
    ViewHelper.showFlowMsg(THANKS_TEXT)
end

return BugReportView
