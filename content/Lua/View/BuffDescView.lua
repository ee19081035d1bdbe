-- What a buff does, for as long as its icon is pressed.
local BuffDescView = View.new "BuffDescView"
BuffDescView.folder = "Assets/GameAssets/UI/Battle/"

function BuffDescView:_Init()
    local buff = Configs.Buff_Data[self.arguments[1]]
    View.picture(self:at "icon", "bufferIcon/" .. buff.BuffIcon)
    self:text("name", Texts.of(buff.BuffNameKey))
    self:text("info", Texts.of(buff.InfoKey))
end

return BuffDescView
