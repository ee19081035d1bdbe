-- Reads protocol values from a string, one after the other.
local pb = require "pb"

local slice = {}
slice.__index = slice

function slice.new(data)
    return setmetatable({ data = data, place = 1 }, slice)
end

local function go_on(self, place, ...)
    self.place = place
    return ...
end

function slice:unpack(format)
    return go_on(self, pb.unpack(self.data, format, self.place))
end

-- What has not been read yet.
function slice:result()
    return self.data:sub(self.place)
end

return slice
