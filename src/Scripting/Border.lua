-- The scripts' side of the border to the program. Every machine runs this first.
--
-- A program function never raises an error: it returns `failed` and a text, and the error is raised here, where no
-- frame of the program lies in its way.

jit.off() -- compiled code cannot lie near enough to the library in this process, and is far slower elsewhere

local find_library, read_script = ...
local error, tostring, type, rawget, rawset, setmetatable = error, tostring, type, rawget, rawset, setmetatable
local traceback = debug.traceback
local failed = {}

-- Wraps a program function with at most one result.
local function one(f)
    return function(...)
        local result, why = f(...)
        if result == failed then error(why, 2) end
        return result
    end
end

local function pass(result, ...)
    if result == failed then error((...), 2) end
    return result, ...
end

-- Wraps a program function with any number of results.
local function several(f)
    return function(...) return pass(f(...)) end
end

-- What a failed call gives to the program: the message, a zero, and where it happened.
local function explain(message)
    return tostring(message) .. "\0" .. traceback("", 2)
end

local function get(table, key) return table[key] end

local function find(path)
    local value = _G
    for name in path:gmatch("[^.]+") do
        if type(value) ~= "table" then return nil end
        value = value[name]
    end
    return value
end

-- The table at a path, made where it is missing. Types are places too, so this asks nobody for members.
local function open(path)
    local place = _G
    for name in path:gmatch("[^.]+") do
        local inner = rawget(place, name)
        if inner == nil then
            inner = {}
            rawset(place, name, inner)
        end
        place = inner
    end
    return place
end

-- Reader and writer of a type's members. Each name is looked up once, when it is first used.
local function members(look_up)
    local methods, getters, setters = {}, {}, {}

    local function learn(name)
        local kind, first, second = look_up(name)
        if kind == failed then error(first, 3) end
        if kind == "constant" then methods[name] = first
        elseif kind == "one" then methods[name] = one(first)
        elseif kind == "several" then methods[name] = several(first)
        else getters[name], setters[name] = first, second end
    end

    local function read(self, name)
        local method = methods[name]
        if method then return method end
        local getter = getters[name]
        if not getter then
            learn(name)
            getter = getters[name]
            if not getter then return methods[name] end
        end
        local value, why = getter(self)
        if value == failed then error(why, 2) end
        return value
    end

    local function write(self, name, value)
        local setter = setters[name]
        if not setter then
            learn(name)
            setter = setters[name] or error(tostring(name) .. " cannot be set", 2)
        end
        local result, why = setter(self, value)
        if result == failed then error(why, 2) end
    end

    return read, write
end

-- Makes the table at a path stand for a program type; without a path, a new one that nobody finds by name.
local function open_type(path, look_up)
    local read, write = members(look_up)
    local function make(self, ...) return self.New(...) end
    return setmetatable(path and open(path) or {}, { __index = read, __newindex = write, __call = make, __metatable = false })
end

-- The metatable of a type's objects.
local function describe(look_up, release, events)
    local meta = { __gc = release, __metatable = false }
    for event, f in pairs(events) do meta[event] = one(f) end
    local negate = meta.__unm
    if negate then meta.__unm = function(value) return negate(value) end end
    meta.__index, meta.__newindex = members(look_up)
    return meta
end

-- The module in a program's answer to its name: its text, a native open function or a table of program functions.
local function load_module(name, answer)
    if type(answer) == "string" then return assert(load(answer, "@" .. name, "t")) end
    if type(answer) == "table" then
        for key, f in pairs(answer) do answer[key] = several(f) end
        return function() return answer end
    end
    return answer or "\n\tno script '" .. name .. "'"
end

find_library, read_script = one(find_library), one(read_script)
package.loaders = {
    package.loaders[1],
    function(name) return load_module(name, find_library(name) or read_script(name)) end,
}

return failed, explain, get, find, require, tostring, open_type, describe
