-- Collects protocol values into one string.
local pb = require "pb"

local buffer = {}
buffer.__index = buffer

function buffer.new(...)
    return setmetatable({ ... }, buffer)
end

function buffer:pack(format, ...)
    self[#self + 1] = pb.pack(format, ...)
    return self
end

function buffer:reset(...)
    for i = #self, 1, -1 do self[i] = nil end
    for i = 1, select("#", ...) do self[i] = (select(i, ...)) end
    return self
end

function buffer:result()
    return table.concat(self)
end

return buffer
