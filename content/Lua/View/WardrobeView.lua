-- Name, sex, clothes, weapon skins and motions. Every choice holds at once, and the lobby's figure shows it.
local Profile, Wardrobe = require "Profile", require "Wardrobe"

local WardrobeView = View.new "WardrobeView"

local PAGES = { "clothes", "skins", "motions" }

-- Takes the lobby's FigurePreview, and what to do when the screen has gone.
function WardrobeView:_Init()
    self.figure, self.on_closed = unpack(self.arguments)
    self.choices = {}
    self:on_click("panel/close", function() self:close() end)
    self:add_player()
    for _, page in ipairs(PAGES) do
        self:add_choice("panel/tabs/" .. page, function() return self.page == page end, function() self:turn_to(page) end)
    end
    self:add_outfits()
    self:add_clothes()
    self:add_skins()
    self:add_motions()
    self:turn_to(PAGES[1])
    self:listen("PROFILE_CHANGE", function() self:show_choices() end)
    self:show_choices()
end

function WardrobeView:_OnDestroy()
    View._OnDestroy(self)
    self.on_closed()
end

-- A button whose child "chosen" shows while `is_chosen` says so.
function WardrobeView:add_choice(path, is_chosen, choose)
    self.choices[self:at(path .. "/chosen")] = is_chosen
    self:on_click(path, function()
        choose()
        self:show_choices()
    end)
end

function WardrobeView:show_choices()
    for mark, is_chosen in pairs(self.choices) do mark.Active = is_chosen() end
end

function WardrobeView:turn_to(shown)
    self.page = shown
    for _, page in ipairs(PAGES) do self:show("panel/" .. page, page == shown) end
    self.figure:Hold(shown == "skins" and Wardrobe.shown_weapon() or 0)
    self.figure:Present(false)
end

-- A picture with its name, on a page. Gives its path.
function WardrobeView:add_tile(page, id, picture, name_key)
    local tiles = "panel/" .. page .. "/view/tiles/"
    local tile = self:copy(tiles .. "tile", tostring(id))
    View.picture(tile:Find "picture", picture)
    local function write() self:text(tiles .. id .. "/name", Texts.of(name_key)) end
    write()
    self:listen("LANGUAGE_CHANGE", write)
    return tiles .. id
end

function WardrobeView:add_player()
    self:bind_name(self:at("panel/name/field"):Get(Engine.InputField))
    for sex, path in ipairs { "panel/sexes/he", "panel/sexes/she" } do
        self:add_choice(path, function() return Profile.get().Sex == sex end, function()
            Profile.set("Sex", sex)
            for _, id in ipairs(ConfigKeys.Expression_Action) do
                View.picture(self:at("panel/motions/view/tiles/" .. id .. "/picture"), Wardrobe.motion_picture(id))
            end
            self.figure:Present(false)
        end)
    end
end

function WardrobeView:add_outfits()
    for number = 1, Wardrobe.OUTFITS do
        local path = "panel/clothes/outfits/" .. number
        self:copy("panel/clothes/outfits/outfit", tostring(number))
        self:text(path .. "/label", tostring(number))
        self:add_choice(path, function() return Profile.get().Outfit == number - 1 end, function()
            Profile.set("Outfit", number - 1)
            self.figure:Present(false)
        end)
    end
end

function WardrobeView:add_clothes()
    for _, id in ipairs(Wardrobe.clothes()) do
        local row = Configs.Avatar[id]
        self:add_choice(self:add_tile("clothes", id, "avatarIcon/" .. row.Photo, row.NameKey), function() return Wardrobe.wears(id) end, function()
            Wardrobe.toggle_piece(id)
            self.figure:Present(row.Part == Wardrobe.BACK)
        end)
    end
end

function WardrobeView:add_skins()
    for _, id in ipairs(Wardrobe.skins()) do
        local row = Configs.Weapon[id]
        self:add_choice(self:add_tile("skins", id, "weaponIcon/" .. row.ShowIcon, row.NameKey), function() return Wardrobe.has_skin(id) end, function()
            Wardrobe.toggle_skin(id)
            self.figure:Hold(Wardrobe.has_skin(id) and id or row.WeaponLink)
            self.figure:Present(false)
        end)
    end
end

function WardrobeView:add_motions()
    for _, id in ipairs(ConfigKeys.Expression_Action) do
        local row = Configs.Expression_Action[id]
        local path = self:add_tile("motions", id, Wardrobe.motion_picture(id), row.NameKey)
        self:on_click(path, function()
            self.figure:Play(id)
            self.figure:Present(false)
        end)
        self:add_choice(path .. "/take", function() return Wardrobe.has_motion(id) end, function() Wardrobe.toggle_motion(id) end)
    end
end

return WardrobeView
