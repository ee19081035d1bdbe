-- Reads and writes whole binary files.
local function with(path, mode, use)
    local file, why = io.open(path, mode)
    if not file then return nil, why end
    local result = use(file)
    file:close()
    return result
end

return {
    read = function(path) return with(path, "rb", function(file) return file:read("*a") end) end,
    write = function(path, ...)
        local text = table.concat { ... }
        return with(path, "wb", function(file) return file:write(text) and true end)
    end,
}
