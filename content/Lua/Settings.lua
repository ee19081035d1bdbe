-- The player's settings. This machine keeps them, the settings screen shows them, the program applies them.
local Settings = {}

Settings.FULL_SCREEN, Settings.TOUCH = 202, 110 -- rows of the table SettingConfig_Other

local MISSING = -9999 -- what the store answers for what was never set

local function row_of(id) return Configs.SettingConfig_Other[id] end

local function push(ids)
    local changed = {}
    for _, id in ipairs(ids) do
        local item = row_of(id).PropId
        changed[id] = { value = Settings.get(id), propId = item ~= 0 and item or -1, isOpen = true }
    end
    BattleAllSetting.SaveSetting(changed)
end

-- Whatever the store holds, the value lies between the ends that its row gives.
function Settings.get(id)
    local value, row = Cache.GetFloat("Setting" .. id), row_of(id)
    return value == MISSING and row.Default or math.max(row.Min, math.min(row.Max, value))
end

function Settings.set(id, value)
    Cache.SetFloat("Setting" .. id, value)
    push { id }
end

function Settings.push_all()
    push(ConfigKeys.SettingConfig_Other)
end

-- F11 does this, in every screen.
function Settings.switch_full_screen()
    Settings.set(Settings.FULL_SCREEN, 1 - Settings.get(Settings.FULL_SCREEN))
    LuaEventCenter.fire "FULL_SCREEN_CHANGE"
end

-- The languages that can be chosen, in their order.
function Settings.languages()
    local found = {}
    for _, key in ipairs(ConfigKeys.LanguageType) do
        if Configs.LanguageType[key].Enable == 1 then found[#found + 1] = key end
    end
    return found
end

function Settings.set_language(key)
    Cache.SetString("quenLanguageSelect", key)
    LanguageUtilToLua.SetCurLanguage(key)
end

-- The language that was chosen last or, at the first start, that of the machine.
function Settings.load_language()
    local chosen = Cache.GetString "quenLanguageSelect"
    if not Configs.LanguageType[chosen or ""] then
        chosen = "English"
        for _, key in ipairs(Settings.languages()) do
            if Configs.LanguageType[key].EngineFlag == Engine.Device.Language then
                chosen = key
                break
            end
        end
    end
    Settings.set_language(chosen)
end

return Settings
