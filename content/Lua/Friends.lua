-- The players whom this one has asked to be his friends. His profile keeps them.
local Profile = require "Profile"

local Friends = {}
FriendController = { instance = Friends } -- where the program looks for it

function Friends:has(id)
    for _, friend in ipairs(Profile.get().Friends) do
        if friend == id then return true end
    end
    return false
end

function Friends:addFriend(id)
    if not id or id == "" or id == gGame.player.id or self:has(id) then return end
    local friends = Profile.get().Friends
    friends[#friends + 1] = id
    Profile.set("Friends", friends)
end

return Friends
