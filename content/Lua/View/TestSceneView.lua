-- The bar below a test scene: what there is to try, and the ways on and back.
local TestSceneView = View.new "TestSceneView"

function TestSceneView:_Init()
    local name, hint, leave, open_next = unpack(self.arguments, 1, 4)
    self:text("bar/title", name)
    self:text("bar/hint", hint)
    self:on_click("bar/back", leave, AudioConst.Close)
    self:show("bar/next", open_next ~= nil)
    self:on_click("bar/next", open_next)
end

return TestSceneView
