-- Something takes a while.
local frame = require "frame"

local WaitView = View.new "WaitView"
WaitView.delay = 0.3 -- seconds; what is quicker would only flicker

local LONGEST = 10 -- seconds, for one that hides itself

function WaitView:_Init()
    local hides_itself, text = unpack(self.arguments, 1, 2)
    self:text("text", text or "")
    local ring, time = self:at("spinner/ring").Transform, 0
    self.turn = frame.each(function(_, seconds)
        time = time + seconds
        ring.LocalEuler = Engine.Vector3(0, 0, -300 * time)
        if hides_itself and time > LONGEST then ViewHelper.hideWaitView() end
    end)
end

function WaitView:_OnDestroy()
    frame.stop(self.turn)
    View._OnDestroy(self)
end

return WaitView
