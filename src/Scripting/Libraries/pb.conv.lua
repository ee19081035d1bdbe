-- Converts numbers between their meaning and the bits that the protocol sends for them.
local pb = require "pb"

local function convert(from, to)
    return function(value)
        local _, result = pb.unpack(pb.pack(from, value), to)
        return result
    end
end

return {
    encode_sint32 = convert("j", "u"), decode_sint32 = convert("u", "j"),
    encode_sint64 = convert("J", "U"), decode_sint64 = convert("U", "J"),
    encode_float = convert("f", "x"), decode_float = convert("x", "f"),
    encode_double = convert("F", "X"), decode_double = convert("X", "F"),
}
