-- A question with one or two answers.
local MessageView = View.new "MessageView"

function MessageView:_Init()
    local text, confirm, cancel, unasked = unpack(self.arguments, 1, 4)
    if unasked then self:let_fight_end() end
    self:text("box/text", text)
    self:show("box/buttons/cancel", cancel ~= nil)
    self:on_click("box/buttons/confirm", function() self:answer(confirm) end)
    self:on_click("box/buttons/cancel", function() self:answer(cancel) end, AudioConst.Close)
end

function MessageView:answer(action)
    self:close()
    ViewHelper.next_message()
    if action then action() end
end

return MessageView
