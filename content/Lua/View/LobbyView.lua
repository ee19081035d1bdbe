-- The lobby: who plays, and the ways into everything there is.
local Battle = require "Battle"

local LobbyView = View.new "LobbyView"

local function nothing() end

function LobbyView:_Init()
    self:on_click("menu/settings", function() ViewHelper.showView(ViewType.SettingView) end)
    self:on_click("menu/quit", function() ViewHelper.showMessageView(2005, Engine.FrameLoop.Quit, nothing) end)
    self.modes = {}
    for _, mode in ipairs(Battle.modes()) do self:add_mode(mode) end
    self:listen("LANGUAGE_CHANGE", function() self:show_texts() end)
    self:show_texts()
end

function LobbyView:add_mode(mode)
    local card = self:copy("modes/mode", mode.Name)
    local picture = card:Find("picture"):Get(Engine.Image)
    ResHelper.LoadSpriteAsync(mode.Exhibition, function(sprite) picture.Sprite = sprite end)
    card:Find("play"):Get(Engine.Button).Clicked:Set(function() Battle.play(mode) end)
    self.modes[card] = mode
end

function LobbyView:show_texts()
    local name = gGame.player.name()
    self:text("player/name", name)
    self:text("player/face/letter", name:match "[%z\1-\127\194-\244][\128-\191]*")
    self:text("player/state", 2012)
    for card, mode in pairs(self.modes) do
        card:Find("name"):Get(Engine.Text).Value = Texts.of(mode.NameKey)
        card:Find("text"):Get(Engine.Text).Value = Texts.of(mode.Content1Key)
    end
end

return LobbyView
