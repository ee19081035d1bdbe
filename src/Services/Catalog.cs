using Tavrin.Battle;
using Tavrin.Config;
using Tavrin.Net;
using Tavrin.Services.Matching;

namespace Tavrin.Services;

/// <summary>What the services need of the tables, read once: the tables belong to the main thread.</summary>
sealed class Catalog
{
    /// <summary>Item ids of clothes begin with this digit; armour and bags in the same table do not.</summary>
    const int ClothesKind = 5, KindDivisor = 10_000_000;

    readonly Dictionary<(int Model, int Match), MatchKind> matches = [];

    public Catalog()
    {
        foreach (var (id, model) in Configs.BattleModel)
        {
            foreach (var match in model.MatchIDs.Select(static row => Configs.BattleMatch[row]))
            {
                matches[(id, match.Id)] = new MatchKind($"{id}-{match.Id}", model.Name, (EPlayMode)model.PlayMode, match.TeamMemberCount, match.MaxCount,
                    TimeSpan.FromSeconds(match.WaitingTime), match.AIRank, [.. model.MapIds]);
            }
        }
        ConfigsHelper.Instance.ServerInitConfigHelper();
        foreach (var (sex, outfit) in PlainOutfits)
            outfit.AddRange(Enum.GetValues<AvatarPartType>().Select(part => ConfigsHelper.Instance.GetDefaultPartAvatarID(part, sex)).Where(static id => id != 0));
    }

    /// <summary>The part of the body for each piece of clothing.</summary>
    public Dictionary<int, AvatarPartType> Clothes { get; } =
        Configs.Avatar.Values.Where(static row => row.ID / KindDivisor == ClothesKind).ToDictionary(static row => row.ID, static row => (AvatarPartType)row.Part);

    /// <summary>By sex.</summary>
    public Dictionary<int, List<int>> PlainOutfits { get; } = new() { [1] = [], [2] = [] };

    public HashSet<int> Motions { get; } = [.. Configs.Expression_Action.Keys];
    public HashSet<int> WeaponSkins { get; } =
    [
        .. Configs.Weapon.Where(static gun => gun.Value.WeaponLink != 0 && gun.Value.WeaponLink != gun.Key).Select(static gun => gun.Key),
        .. Configs.MeleeWeapon.Where(static melee => melee.Value.WeaponLink != 0 && melee.Value.WeaponLink != melee.Key).Select(static melee => melee.Key),
    ];
    /// <summary>For each active skill its first row of SkillLevel. The two tables meet in its name.</summary>
    public Dictionary<int, int> ActiveSkills { get; } = Configs.RoleSkills.Values.Where(static row => row.IsActSkill == 1)
        .ToDictionary(static row => row.Id, static row => Configs.SkillLevel.Values.First(level => level.SkillNameKey == row.SkillNameKey).Id);
    public HashSet<int> PassiveSkills { get; } = [.. Configs.RoleSkills.Values.Where(static row => row.IsActSkill != 1).Select(static row => row.Id)];

    /// <summary>Of a team, in a mode with two sides.</summary>
    public int KillsToWin { get; } = AgainstBattleConfigUtils.GetFirstInt(GameModeAgainst.TargetScoreRow);

    /// <summary>Null for a code such as "1001-9" that names no match of a mode.</summary>
    public MatchKind? FindMatch(string? code) =>
        TavrinNetworkManager.TryReadMatchCode(code, out var model, out var match) ? matches.GetValueOrDefault((model, match)) : null;
}
