-- Finding and shooting the props and animals that this client knows. He shoots with the Skylark, which he must hold.
local arms, hands, play = require "lib/arms", require "lib/hands", require "lib/play"
local players, find = require "lib/players", require("reflection").find

local Vector3, BagModel = Engine.Vector3, find "Tavrin.Items.BagModel"
find "Tavrin.Network.NetworkIdentity"

local SKYLARK, RIFLE_AMMO = 10101001, 40100001
local NOBODY, DRAGON_BOX = -1, 1

local things = {}

function things.metres(a, b)
    return (a.Transform.Position - b.Transform.Position):Length()
end

-- All of a class, such as "World.SceneBox", within some metres of the player; the nearest first.
function things.near(class, metres)
    local all, me, found = Drive.FindComponents(find("Tavrin." .. class), false), players.me(), {}
    for i = 0, all.Count - 1 do
        local thing = all:get_Item(i)
        if thing.NetId ~= 0 and things.metres(thing, me) < metres then found[#found + 1] = thing end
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

-- Stands there, and lets the surroundings arrive.
function things.go(point)
    players.go(point + Vector3(0, 0.1, 0))
    play.pass(0.6)
end

function things.shoot_until(what, is_done, thing, height)
    if BagModel.Instance:GetAmmo(SKYLARK) == 0 then arms.pick_up(RIFLE_AMMO) end
    hands.reload()
    hands.shoot_until(what, is_done, things.mark(thing, height))
end

local function kind_of(item) return math.floor(item.ConfigId / 100000) end

-- Breaks a box, and takes something that was in it: of another kind than the last time, as he wears only one helmet.
local kind_taken
function things.open(box, name)
    things.go(box.Transform.Position + box.Transform.Forward * 2.6)
    players.look_at(things.mark(box, 0.5)())
    play.shot(name)
    local lay_there = {}
    for _, item in ipairs(things.near("Items.Item", 30)) do lay_there[item.NetId] = true end
    things.shoot_until(name .. " to break", function() return box.IsDestroyed or box.curHp < 1 end, box, 0.5)
    play.pass(0.25)
    play.shot(name .. "-breaks")
    play.wait_for(name .. " to be gone", function() return box.IsDestroyed end)
    play.pass(0.5)
    play.shot(name .. "-loot")
    local goods
    for _, item in ipairs(things.near("Items.Item", 5)) do
        local is_loot = not lay_there[item.NetId] and item.ownerId == NOBODY
        if is_loot and (not goods or kind_of(goods) == kind_taken) then goods = item end
    end
    kind_taken = kind_of(assert(goods, name .. " has left nothing."))
    things.go(goods.Transform.Position)
    hands.pick_up(goods.ConfigId)
    play.pass(1)
    if hands.weapon().ConfigId ~= SKYLARK then play.tap "D1" end
    hands.wait_for_weapon(SKYLARK)
end

function things.wait_for_chest()
    return play.wait_for("the dragon's chest", function()
        for _, box in ipairs(things.near("World.SceneBox", 200)) do
            if box.BoxType == DRAGON_BOX then return box end
        end
    end, function() play.pass(0.3) end)
end

return things
