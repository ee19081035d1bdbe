-- Finding the props and animals that this client knows.
local play, players, find = require "lib/play", require "lib/players", require("reflection").find

local Client, Vector3 = find "Tavrin.Network.NetworkClient", Engine.Vector3
for _, name in ipairs { "Network.NetworkIdentity", "Network.NetworkObjects" } do find("Tavrin." .. name) end

local MOST_OBJECTS = 12000

local things = {}

function things.metres(a, b)
    return (a.Transform.Position - b.Transform.Position):Length()
end

-- All of a class, such as "World.SceneBox", within some metres of the player; the nearest first.
function things.near(class, metres)
    local kind, me, found, objects = find("Tavrin." .. class), players.me(), {}, Client.Objects
    for id = 1, MOST_OBJECTS do
        local identity = objects:Find(id)
        local thing = identity and identity.SceneObject:Get(kind)
        if thing and things.metres(thing, me) < metres then found[#found + 1] = thing end
    end
    table.sort(found, function(a, b) return things.metres(a, me) < things.metres(b, me) end)
    return found
end

function things.wait_for(class, metres, count)
    return play.wait_for(class .. " to be near", function()
        local found = things.near(class, metres)
        return #found >= (count or 1) and found
    end, function() play.pass(0.3) end)
end

-- For `hands.shoot_until`: a point so far above a thing's foot, and where it last was once it is gone.
function things.mark(thing, height)
    local point
    return function()
        if not thing.IsDestroyed then point = thing.Transform.Position + Vector3(0, height, 0) end
        return point
    end
end

return things
