-- The wait for a match, with its way out.
local frame = require "frame"

local MatchView = View.new "MatchView"

local LOOKING_TEXT, STARTING_TEXT = 2017, 6002

function MatchView:_Init()
    local mode, wish = unpack(self.arguments, 1, 2)
    self.wish = wish
    self:text("box/title", Texts.of(mode.NameKey))
    self:on_click("box/cancel", function() self:cancel() end, AudioConst.Close)
    local ring, time = self:at("box/spinner/ring").Transform, 0
    self.tick = frame.each(function(_, seconds)
        time = time + seconds
        ring.LocalEuler = Engine.Vector3(0, 0, -300 * time)
        self:text("box/state", (wish.found or 0) > 0 and STARTING_TEXT or LOOKING_TEXT)
        self:text("box/time", ("%d:%02d"):format(time / 60, time % 60))
    end)
end

function MatchView:cancel()
    self.wish.is_cancelled = true
    self:close()
end

function MatchView:_OnDestroy()
    frame.stop(self.tick)
    View._OnDestroy(self)
end

return MatchView
