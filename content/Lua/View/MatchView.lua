-- The wait for a match, with its way out.
local frame, Online, Team = require "frame", require "Online", require "Team"

local MatchView = View.new "MatchView"

local CONNECTING_TEXT, LOOKING_TEXT, STARTING_TEXT, ALONE_TEXT, ALL_ON_TEXT = 2015, 2017, 6002, 6053, 6069
local FRIENDS_TEXTS = { Awaited = 6054, Elsewhere = 6071, Busy = 6061, Offline = 6070, Declined = 6066 }

local ALONE, BESIDE_GO = Engine.Vector2(0, -200), Engine.Vector2(-200, -200) -- where the way out is

function MatchView:_Init()
    local mode, wish = unpack(self.arguments, 1, 2)
    self.wish = wish
    self:text("box/title", Texts.of(mode.NameKey))
    self:on_click("box/cancel", function() self:cancel() end, AudioConst.Close)
    self:on_click("box/go", function() wish.goes = true end)
    local ring, time = self:at("box/spinner/ring").Transform, 0
    self.tick = frame.each(function(_, seconds)
        time = time + seconds
        self:show("box", not ViewHelper.asks()) -- a question stands in its place
        ring.LocalEuler = Engine.Vector3(0, 0, -300 * time)
        self:text("box/state", self:state())
        self:text("box/alone", self:is_alone() and ALONE_TEXT or "")
        local can_go = Online.is_connected and wish.awaited ~= nil and not wish.goes
        self:show("box/go", can_go)
        self:at("box/cancel").Rect.AnchoredPosition = can_go and BESIDE_GO or ALONE
        self:text("box/time", ("%d:%02d"):format(time / 60, time % 60))
    end)
end

function MatchView:state()
    if not Online.is_connected then return CONNECTING_TEXT end -- what the friends do is not known now
    if self.wish.awaited and not self.wish.goes then
        return (Texts.get(FRIENDS_TEXTS[self.wish.friends_are]):gsub("{0}", function() return self.wish.awaited end))
    end
    if self.wish.most_battles then return (Texts.get(ALL_ON_TEXT):gsub("{0}", function() return self.wish.most_battles end)) end
    return (self.wish.found or 0) > 0 and STARTING_TEXT or LOOKING_TEXT
end

-- With a code that no friend has given, he would think that the search waits for them. The lobby may know of one before the team does.
function MatchView:is_alone()
    return not self.wish.awaited and #Team.mates == 0 and Team.code():find "%S"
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
