-- Opens and closes screens. The program calls some of these functions by name.
local log = require "log"
local LuaBehaviour = require("reflection").find "Tavrin.Content.LuaBehaviour"

-- The screens that program and scripts ask for by name.
ViewType = {
    LobbyView = "LobbyView",
    SettingView = "SettingView",
    HudEditorView = "HudEditorView",
    WardrobeView = "WardrobeView",
    TestSceneView = "TestSceneView",
    SkillsView = "SkillsView",
    HomeLandView = "HomeLandView",
    HomeBuildView = "HomeBuildView",
    MatchView = "MatchView",
    LoadingView = "LoadingView",
    ResultView = "ResultView",
    ControlPlayerView = "ControlPlayerView",
    BattleSettingView = "BattleSettingView",
    BugReportView = "BugReportView",
    GmView = "GmView",
    BuffDescView = "BuffDescView",
    TransferSkillView = "TransferSkillView",
    AgainstBattleStateView = "AgainstBattleStateView",
    AgainstBattleEndView = "AgainstBattleEndView",
    AgainstResultView = "AgainstResultView",
    BagView = "BagView",
    GazeKillerView = "GazeKillerView",
    WatchBattleView = "WatchBattleView",
    EarlyResultView = "EarlyResultView",
    VictoryView = "VictoryView",
    BattleMotionShowView = "BattleMotionShowView",
}


local CANNOT_LOAD_TEXT = 6090

ViewHelper = {}

local open, messages, message, wait = {}, {}, nil, nil

-- Shows a screen above all others. What follows the name arrives at its function _Init, as self.arguments.
local function show(name, ...)
    local class = require("View/" .. name)
    local object = ResHelper.LoadGameObject(class.folder .. name .. ".prefab", GameMain.instance.MainCanves.Transform)
    if not object then return end
    local view = setmetatable({ arguments = { ... } }, class)
    object:Add(LuaBehaviour):SetLuaTable(view)
    local group = object:Get(Engine.CanvasGroup)
    if group then
        group.Alpha = 0
        Engine.Tweens.Value(0, 1, 0.2, function(part) group.Alpha = part end, group):SetDelay(class.delay or 0)
    end
    return view
end

function ViewHelper.close(view)
    if open[view.name] == view then
        open[view.name] = nil
        LuaEventCenter.fire "SCREENS_CHANGE"
    end
    if view.gameObject and not view.gameObject.IsDestroyed then view.gameObject:Destroy() end
end

-- What the player reads in place of a screen whose template is missing or damaged.
function ViewHelper.cannot_load(name)
    return (Texts.get(CANNOT_LOAD_TEXT):gsub("{0}", name))
end

function ViewHelper.showView(name, ...)
    if not name then return log.error "There is no such screen." end
    if open[name] and open[name].is_kept and not open[name].gameObject.IsDestroyed then -- it has only hidden itself
        open[name].gameObject.Active = true
        return open[name]
    end
    ViewHelper.closeView(name)
    local view = show(name, ...)
    open[name] = view
    if not view then ViewHelper.showFlowMsg(ViewHelper.cannot_load(name)) end
    LuaEventCenter.fire "SCREENS_CHANGE"
    return view
end

function ViewHelper.showBuffDescView(buff_id)
    ViewHelper.showView(ViewType.BuffDescView, buff_id)
end

-- Without a killer the weapon is at most the poison.
function ViewHelper.showGazeKillerView(killer, weapon, skills, player_id, rebirth_seconds)
    ViewHelper.showView(ViewType.GazeKillerView, killer, weapon, skills, player_id, rebirth_seconds)
end

function ViewHelper.closeView(name)
    if open[name] then ViewHelper.close(open[name]) end
end

function ViewHelper.closeAll()
    for _, view in pairs(open) do ViewHelper.close(view) end
end

-- The object of an open screen.
function ViewHelper.getShowViewObj(name)
    return open[name] and open[name].gameObject
end

LuaUtil = { getShowViewGameobject = ViewHelper.getShowViewObj }

local floating -- the newest line

function ViewHelper.hideFlowMsg()
    if floating then ViewHelper.close(floating) end
    floating = nil
end

-- A line that floats by, in place of the last one. Some are raised at every step, so one that is showing only stays for longer.
function ViewHelper.showFlowMsg(text)
    if floating and not floating.gameObject.IsDestroyed and floating.arguments[1] == text then return floating:float(0) end
    ViewHelper.hideFlowMsg()
    floating = show("FlowMsgView", text)
end

-- Lets the running task wait until the start screen has gone. Its bar fills by frames, so on a slow machine it stays longer.
function ViewHelper.wait_for_start()
    while Engine.Scenes.FindObject "Canvas/top/ResCheckView" do Task.wait(0) end
end

-- Not under the logo of the start screen.
local function show_message()
    local question = messages[1]
    message = nil
    Task.run(function()
        ViewHelper.wait_for_start()
        if question and messages[1] == question then message = show("MessageView", unpack(question, 1, 4)) end
    end)
end

-- A box with a question. Without `cancel` it has one button. Boxes wait for one another. One that comes `unasked` may come into a fight.
function ViewHelper.showMessageView(text, confirm, cancel, unasked)
    local question = { text, confirm, cancel, unasked }
    messages[#messages + 1] = question
    if #messages == 1 then show_message() end
    return question
end

-- The program asks in battles, of lost lines and the like.
function ViewHelper.showMessageViewForHost(text, confirm, cancel, is_over)
    local question = ViewHelper.showMessageView(text, confirm, cancel, true)
    if not is_over then return end
    Task.run(function()
        repeat Task.wait(0) until is_over() or not ViewHelper.is_asked(question)
        ViewHelper.take_back(question)
    end)
end

function ViewHelper.next_message()
    table.remove(messages, 1)
    show_message()
end

-- Whether a box is on the screen.
function ViewHelper.asks()
    return messages[1] ~= nil
end

-- Whether a question still waits for its answer.
function ViewHelper.is_asked(question)
    for place, each in ipairs(messages) do
        if each == question then return true, place end
    end
    return false
end

function ViewHelper.take_back(question)
    local is_asked, place = ViewHelper.is_asked(question)
    if not is_asked then return end
    if place > 1 then return table.remove(messages, place) end
    if message then ViewHelper.close(message) end
    ViewHelper.next_message()
end

-- Unanswered: what they ask about is over.
function ViewHelper.closeMessages()
    if message then ViewHelper.close(message) end
    messages, message = {}, nil
end

-- Covers everything until hideWaitView or, if asked, for some seconds.
function ViewHelper.showWaitView(hides_itself, text)
    ViewHelper.hideWaitView()
    wait = show("WaitView", hides_itself, text)
end

function ViewHelper.hideWaitView()
    if wait then ViewHelper.close(wait) end
    wait = nil
end
