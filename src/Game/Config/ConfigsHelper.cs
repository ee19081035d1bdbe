using System.Globalization;
using Tavrin.App;

namespace Tavrin.Config;

/// <summary>
/// What the game derives from config rows: the clothes at the start, and which medicine suits a state of health.
/// Client and server each set it up once, when their tables can be read. <see cref="ConfigHelper"/> looks up single rows.
/// </summary>
public sealed partial class ConfigsHelper : Singleton<ConfigsHelper>
{
    /// <summary>The rows of GlobalBaseConfig with the clothes of either sex at the start.</summary>
    static readonly int[] DefaultClothesRows = [1, 2];

    bool InitBoo;

    /// <summary>Part of the body to the clothes at the start, first those of sex 1, then those of the other.</summary>
    readonly Dictionary<AvatarPartType, List<int>> defaultAvatarDic = [];

    readonly List<string> DrugRecommendation1 = [];
    readonly List<string> DrugRecommendation2 = [];
    readonly List<string> DrugRecommendation3 = [];
    readonly List<string> DrugRecommendation4 = [];

    /// <summary>Whether bots hurt real players. A test command changes it.</summary>
    public bool CanAIDamagePlayer = true;

    public void ClientInitConfigHelper()
    {
        if (InitBoo) return;
        InitBoo = true;

        ReadDefaultAvatars(defaultAvatarDic);
        InitSounds();
        AddRecommendations(47, DrugRecommendation1);
        AddRecommendations(48, DrugRecommendation2);
        AddRecommendations(49, DrugRecommendation3);
        AddRecommendations(50, DrugRecommendation4);
    }

    public void ServerInitConfigHelper()
    {
        if (InitBoo) return;
        InitBoo = true;

        ReadDefaultAvatars(defaultAvatarDic);
    }

    /// <summary>Loads the tables of a battle, so that none of them is read while it is being played.</summary>
    public void WarmupBattleConfigs()
    {
        _ = Configs.Weapon;
        _ = Configs.ItemConfig;
        _ = Configs.NonCombatItem;
        _ = Configs.Slot_Properties;
        _ = Configs.MeleeWeapon;
        _ = Configs.Battle_Bag;
        _ = Configs.Grenade;
        _ = Configs.Avatar;
        _ = Configs.AIConfig;
    }

    /// <summary>Whether everybody wears this piece at the start.</summary>
    public bool CheckAvatarShow(AvatarPartType canType, int canConfigID) => defaultAvatarDic.TryGetValue(canType, out var ids) && ids.Contains(canConfigID);

    /// <summary>What a sex wears on a part of the body at the start, 0 for nothing.</summary>
    public int GetDefaultPartAvatarID(AvatarPartType canType, int canSex) =>
        defaultAvatarDic.TryGetValue(canType, out var ids) ? ids.ElementAtOrDefault(canSex == 1 ? 0 : 1) : 0;

    /// <summary>The medicine for a share of the greatest health, best first. The same share always gives the same list.</summary>
    public List<string> GetDrugRecommendationByValue(float canValue) => canValue switch
    {
        > 0.75f => DrugRecommendation1,
        >= 0.5f => DrugRecommendation2,
        >= 0.25f => DrugRecommendation3,
        _ => DrugRecommendation4,
    };

    /// <summary>Adds the clothes at the start, which the cells name as "part_id", to the lists of their parts.</summary>
    internal static void ReadDefaultAvatars(Dictionary<AvatarPartType, List<int>> idsByPart)
    {
        foreach (var row in DefaultClothesRows)
        {
            foreach (var entry in Configs.GlobalBaseConfig.GetValueOrDefault(row)?.Para ?? [])
            {
                if (entry.Split('_') is not [var part, var piece, ..] || !TryParse(part, out var type) || !TryParse(piece, out var id)) continue;
                idsByPart.TryAdd((AvatarPartType)type, []);
                idsByPart[(AvatarPartType)type].Add(id);
            }
        }
    }

    static bool TryParse(string text, out int number) => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out number);

    static void AddRecommendations(int id, List<string> list)
    {
        if (Configs.BattleConfig.TryGetValue(id, out var row)) list.AddRange(row.Para.Split('|'));
    }
}
