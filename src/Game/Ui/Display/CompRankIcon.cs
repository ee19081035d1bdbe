/*
 * Turns a rank id into a badge: the id finds the config row, which gives the picture and name,
 * while its digits choose between a number picture and a star. RefreshIcon does the whole update
 * and looks up the child objects on first use, so it needs no earlier set-up call. HideStar must
 * come after it, because a refresh shows the star again for tiers without number pictures.
 */
using System.Globalization;
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>The badge of a rank with its number and name.</summary>
public sealed class CompRankIcon : Component
{
    /// <summary>How the pictures of a tier's numbers begin. Higher tiers have stars instead.</summary>
    static readonly Dictionary<int, string> m_IconHeadDict = new()
    {
        [11] = "HeitTie",
        [12] = "QingTong",
        [13] = "BaiYing",
        [14] = "shanjin",
        [15] = "LanZuan",
        [16] = "ShenHua",
    };

    Image? m_RankIcon, m_RankNumIcon, m_StarImg;
    Text? m_RankName, m_StarNum;
    UiRect? m_NameTrsBox;
    bool m_HasFindComp;

    /// <param name="canType">The size, from 1 to 5; 3 is the normal one.</param>
    /// <param name="canSetNativeBoo">The badge takes the size of its picture.</param>
    public void RefreshIcon(int canRankId, int canType, bool canSetNativeBoo)
    {
        if (!Configs.Rank.TryGetValue(canRankId, out var row))
        {
            // An unknown id leaves the badge as it was.
            Log.logError("段位id错误：" + canRankId);
            return;
        }
        FindParts();
        // The size picks the picture, and the scale and place of the number on it; any value but
        // 1, 2, 4 or 5 counts as 3.
        var (icon, scale, position) = canType switch
        {
            1 => (row.MinIcon, CompRankConst.MinScale, CompRankConst.MinPos),
            2 => (row.SmallIcon, CompRankConst.SmallScale, CompRankConst.SmallPos),
            4 => (row.BigIcon, CompRankConst.BigScale, CompRankConst.BigPos),
            5 => (row.MaxIcon, CompRankConst.MaxnScale, CompRankConst.MaxnPos),
            _ => (row.Icon, CompRankConst.MiddleScale, CompRankConst.MiddlePos),
        };
        Show(m_RankIcon, icon, canSetNativeBoo);
        if (m_RankName.IsAlive()) m_RankName.Value = LanguageUtil.GetLanguageByKey(row.RankNameKey);

        // The last two digits are the level: 1203 gives tier 12 and level 3, hence QingTong_03,
        // while 1703 has no entry for tier 17 and gets the star.
        var (tier, level) = Math.DivRem(canRankId, 100);
        var hasNumber = m_IconHeadDict.TryGetValue(tier, out var head);
        SetShown(m_RankNumIcon, hasNumber);
        SetShown(m_StarImg, !hasNumber);
        SetShown(m_StarNum, false);
        if (hasNumber) Show(m_RankNumIcon, $"Assets/GameAssets/UI/Texture/GUI/rank/{head}_{level:00}.png", true);
        else if (m_StarNum.IsAlive()) m_StarNum.Value = level.ToString(CultureInfo.InvariantCulture);
        if (m_RankNumIcon.IsAlive()) (m_RankNumIcon.Transform.LocalPosition, m_RankNumIcon.Transform.LocalScale) = (position, scale);
        // Comes last, since the new name and the star's visibility can change the width of the
        // box.
        if (m_NameTrsBox.IsAlive()) Layouts.RebuildNow(m_NameTrsBox);
    }

    public void HideStar()
    {
        FindParts();
        SetShown(m_StarImg, false);
        SetShown(m_StarNum, false);
    }

    void FindParts()
    {
        if (m_HasFindComp) return;
        // Set before the search, so a child that is missing now is not looked for again; its field
        // stays null and the IsAlive checks pass over it.
        m_HasFindComp = true;
        m_RankIcon = Find<Image>("rankIcon");
        m_RankNumIcon = Find<Image>("rankIcon/rankNum");
        m_NameTrsBox = Find<UiRect>("nameBox");
        m_RankName = Find<Text>("nameBox/rankName");
        m_StarImg = Find<Image>("nameBox/starImg");
        m_StarNum = Find<Text>("nameBox/starNumTxt");

        T? Find<T>(string path) where T : class => SceneObject.Find(path)?.Get<T>();
    }

    static void Show(Image? image, string path, bool isNative)
    {
        if (!image.IsAlive()) return;
        image.Sprite = Assets.Load<Sprite>(path);
        if (isNative) image.SetNativeSize();
    }

    static void SetShown(Component? part, bool isShown)
    {
        if (part.IsAlive()) part.SceneObject.Active = isShown;
    }
}
