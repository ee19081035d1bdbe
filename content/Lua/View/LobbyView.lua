-- The lobby: who plays, and the ways into everything there is.
local Battle, Online = require "Battle", require "Online"

local LobbyView = View.new "LobbyView"

local function nothing() end

-- Takes the seconds until the logos have gone.
function LobbyView:_Init()
    self.transform:MoveToFirst() -- below the start screen, which takes its leave
    local group = self:at("content"):Get(Engine.CanvasGroup)
    group.Alpha = 0
    Task.run(function()
        Task.wait(self.arguments[1] or 0)
        -- The bar of the start screen fills by frames, so on a slow machine it stays longer.
        while Engine.Scenes.FindObject "Canvas/top/ResCheckView" do Task.wait(0) end
        Engine.Tweens.Value(0, 1, 0.3, function(part) group.Alpha = part end, group)
    end)
    self:on_click("content/menu/settings", function() ViewHelper.showView(ViewType.SettingView) end)
    self:on_click("content/menu/quit", function() ViewHelper.showMessageView(2005, Engine.FrameLoop.Quit, nothing) end)
    self.modes = {}
    for _, mode in ipairs(Battle.modes()) do self:add_mode(mode) end
    self:on_click("content/player", function() self:connect() end)
    self:listen("LOBBY_LINK_CHANGE", function() self:show_link() end)
    self:listen("LANGUAGE_CHANGE", function() self:show_texts() end)
    self:show_texts()
end

function LobbyView:add_mode(mode)
    local card = self:copy("content/modes/mode", mode.Name)
    local picture = card:Find("picture"):Get(Engine.Image)
    ResHelper.LoadSpriteAsync(mode.Exhibition, function(sprite) picture.Sprite = sprite end)
    card:Find("play"):Get(Engine.Button).Clicked:Set(function() Battle.play(mode) end)
    self.modes[card] = mode
end

-- Tries once more to reach the lobby server.
function LobbyView:connect()
    if Online.is_connected then return end
    ViewHelper.showWaitView(true, 2015)
    self.is_connecting = true
    Online.connect()
end

function LobbyView:show_link()
    self:show_texts()
    if not self.is_connecting then return end
    self.is_connecting = false
    ViewHelper.hideWaitView()
    if not Online.is_connected then ViewHelper.showFlowMsg(786) end
end

function LobbyView:show_texts()
    local name = gGame.player.name()
    self:text("content/player/name", name)
    self:text("content/player/face/letter", name:match "[%z\1-\127\194-\244][\128-\191]*")
    self:text("content/player/state", Online.is_connected and 2013 or 2012)
    self:at("content/player/state"):Get(Engine.Text).Color = Online.is_connected and Engine.UiLook.Friend or Engine.UiLook.Accent
    for card, mode in pairs(self.modes) do
        card:Find("name"):Get(Engine.Text).Value = Texts.of(mode.NameKey)
        card:Find("text"):Get(Engine.Text).Value = Texts.of(mode.Content1Key)
    end
end

return LobbyView
