-- Texts in the player's language.
Texts = {}

local function in_language(row)
    if not row then return "" end
    local language = Configs.LanguageType[LanguageUtilToLua.GetCurLanguage()]
    local text = language and row[language.Abbreviation]
    if not text or text == "" then text = row.EN end
    return text:find("{Key.", 1, true) and LanguageUtilToLua.NameKeys(text) or text
end

-- A text of the screens, by its number in the table DescTxt. A text stays as it is.
function Texts.get(id)
    return type(id) == "number" and in_language(Configs.DescTxt[id]) or tostring(id)
end

-- A text that a row of a table names, by its key in the table Language.
function Texts.of(key)
    return in_language(Configs.Language[key])
end
