-- Between the lobby and a battle: the mode, how far the map is, and something worth knowing.
local LoadingView = View.new "LoadingView"

function LoadingView:_Init()
    local mode = self.arguments[1]
    self:text("title", Texts.of(mode.NameKey))
    local tips = ConfigKeys.GameTips
    self:text("tip", Texts.of(Configs.GameTips[tips[Engine.Randoms.Range(1, #tips + 1)]].TextKey))
    local done = self:at("bar/done"):Get(Engine.Image)
    self:listen("ON_BATTLE_LOADING_PROGRASS", function(part) done.Fill = part end)
end

return LoadingView
