using System.Text.Json;
using Tavrin.Config;
using Tavrin.Lobby;
using Tavrin.Net;

namespace Tavrin.Services.Lobby;

/// <summary>Who a player is and what he brings into a battle. His client keeps it; the lobby believes what the tables know.</summary>
sealed record Profile(string Name, int Sex)
{
    const int Male = 1, Female = 2;
    /// <summary>The lowest row of the table Rank. Nothing here raises it.</summary>
    const int FirstRank = 1101;

    /// <summary>A picture of the folder roleIcon.</summary>
    public string Portrait { get; init; } = $"role_{Sex}";

    public required List<int>[] Outfits { get; init; }
    /// <summary>The index of the one that he wears.</summary>
    public int Outfit { get; init; }
    public List<int> WeaponSkins { get; init; } = [];
    public List<int> Motions { get; init; } = [];
    /// <summary>Rows of RoleSkills: at most one active one, and passive ones.</summary>
    public List<int> Skills { get; init; } = [];
    /// <summary>The row of SkillLevel for the active skill, if he has one.</summary>
    public List<int> SkillLevels { get; init; } = [];
    public int Rounds { get; init; }

    public static Profile Plain(Catalog catalog, string name, int sex = Male) =>
        new(name, sex) { Outfits = [.. Enumerable.Repeat(catalog.PlainOutfits[sex], PlayerLimits.Outfits)] };

    /// <summary>Reads what a client sends. What is missing, unknown or of the wrong kind is left out.</summary>
    /// <exception cref="JsonException">It is no JSON object.</exception>
    public static Profile Read(string json, Catalog catalog)
    {
        var given = JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(json) ?? throw new JsonException();
        var sex = Number(given.GetValueOrDefault("Sex")) == Female ? Female : Male;
        var outfits = Items(given.GetValueOrDefault("Outfits")).ToList();
        List<int> active = [.. Known("ActiveSkill", catalog.ActiveSkills.Keys).Take(1)];
        return new Profile(ReadName(given.GetValueOrDefault("Name")), sex)
        {
            Outfits = [.. Enumerable.Range(0, PlayerLimits.Outfits).Select(i => Dress(catalog, sex, Items(outfits.ElementAtOrDefault(i)).Select(Number)))],
            Outfit = Math.Clamp(Number(given.GetValueOrDefault("Outfit")), 0, PlayerLimits.Outfits - 1),
            WeaponSkins = Known("WeaponSkins", catalog.WeaponSkins),
            Motions = Known("Motions", catalog.Motions),
            Skills = [.. active, .. Known("PassiveSkills", catalog.PassiveSkills).Take(PlayerLimits.PassiveSkills)],
            SkillLevels = [.. active.Select(skill => catalog.ActiveSkills[skill])],
            Rounds = Math.Max(0, Number(given.GetValueOrDefault("Rounds"))),
        };

        List<int> Known(string key, ICollection<int> known)
        {
            var value = given.GetValueOrDefault(key);
            return [.. Items(value).Append(value).Select(Number).Where(known.Contains).Distinct()];
        }
    }

    /// <summary>The plain outfit of a sex, with these pieces put on: one for each part of the body.</summary>
    public static List<int> Dress(Catalog catalog, int sex, IEnumerable<int> pieces)
    {
        var worn = new Dictionary<AvatarPartType, int>();
        foreach (var id in catalog.PlainOutfits[sex].Concat(pieces))
            if (catalog.Clothes.TryGetValue(id, out var part)) worn[part] = id;
        return [.. worn.Values];
    }

    /// <summary>As the backend tells it to a battle server: with every outfit, and every list.</summary>
    public CharacterDataRsp ToBattleData(string playerId) => new()
    {
        EquipID = Outfits[Outfit],
        AvatarSetting = new AvatartProject
        {
            CurrSetting = Outfit,
            SettingData = [.. Outfits.Select(static (pieces, index) => new AvatartSettingData { Index = index, EquipID = pieces, Status = 1, Info = [] })],
        },
        CardSkillIds = Skills,
        CardsPropertyIds = [],
        InitiativeSkillLevelIds = SkillLevels,
        RoleInfo = new RoleInfoProject { RoleId = playerId, UID = playerId, RoleName = Name, Sex = Sex, Level = 1, LvRankId = FirstRank, HeadImg = Portrait, CompleteRoundNum = Rounds },
        PlayerSeason = new PlayerSeasonData { PlayerId = playerId, TotalRound = Rounds },
        ExpressionActions = Motions,
        WeaponSkins = WeaponSkins,
    };

    /// <summary>Names stand in other players' texts, where angle brackets would be tags.</summary>
    static string ReadName(JsonElement value)
    {
        var letters = (value.ValueKind == JsonValueKind.String ? value.GetString()! : "").EnumerateRunes();
        var name = string.Concat(letters.Where(static letter => !System.Text.Rune.IsControl(letter) && letter.Value is not ('<' or '>')).Take(PlayerLimits.LettersOfName)).Trim();
        return name == "" ? "Player" : name;
    }

    static int Number(JsonElement value) => value.ValueKind == JsonValueKind.Number && value.TryGetInt32(out var number) ? number : 0;

    /// <summary>The scripts write an empty list as an empty object.</summary>
    static IEnumerable<JsonElement> Items(JsonElement value) => value.ValueKind == JsonValueKind.Array ? value.EnumerateArray() : [];
}
