-- The end of a battle.
local ResultView = View.new "ResultView"

function ResultView:_Init()
    local leave = self.arguments[1]
    self:on_click("box/back", function() leave() end)
end

return ResultView
