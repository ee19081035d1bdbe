/*
 * Fills the box that describes the watched player. CreateInfoBox, run from OnCreated, finds the
 * nodes and wires the buttons; ToggleInfo then opens the box and fills it through ShowFigure,
 * ShowSkills and ShowRank. The skills come from the local soul, the rest from the watched
 * character. The list on screen reads skillDatas itself, so that is changed in place and followed
 * by RefreshAll, while curShowSkillId remembers whose description is open.
 */
using System.Globalization;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Ui;

namespace Tavrin.View;

// The box that tells who the watched player is: his looks, his rank and his skills.
public sealed partial class WatchBattleView
{
    const int FriendAddedText = 292, StillSwitchingText = 309, RankText = 1291;
    const int LeastSkillCells = 5;
    const int LargestBadge = 5;
    const int Male = 1;
    const string ManPicture = "Assets/GameAssets/UI/Texture/GUI/commonIcon/nan.png";
    const string WomanPicture = "Assets/GameAssets/UI/Texture/GUI/commonIcon/nv.png";

    readonly List<MSkillData> skillDatas = [];
    /// <summary>Those whose box was opened. For any other the button is lit.</summary>
    readonly HashSet<uint> hasWatchInfoList = [];
    SceneObject boxInfo = null!, infoEffect = null!, infoBottom = null!;
    SceneObject boxRankData = null!, boxHideRankData = null!, boxSkillInfo = null!;
    FigurePreview boxRoleModel = null!;
    CScrollView<MSkillData, int, SkillScroItem>? scroSkill;
    int curShowSkillId;

    /// <summary>Explains a skill; a second click ends that.</summary>
    public void onSkillClick(int index)
    {
        if (scroSkill == null || skillDatas.ElementAtOrDefault(index) is not { } clicked) return;
        // Clears the mark on all other cells and flips it on the clicked one. Clicking skill 12
        // marks it and passes 12 on; clicking it again unmarks it and passes 0, which hides the
        // description.
        foreach (var cell in skillDatas) cell.isSelect = cell == clicked && !cell.isSelect;
        refreshSkillDesc(clicked.isSelect ? clicked.skillID : 0);
        scroSkill.RefreshAll();
    }

    /// <summary>
    /// A key of 0 means that the row has no translated text, so its own plain text is shown.
    /// </summary>
    static string InLanguage(int key, string plain) => key == 0 ? plain : LanguageUtil.GetLanguageByKey(key);

    static void AddFriend()
    {
        // For a spectator the local character is the watched one, so the request carries the
        // watched player's id and name. The notice follows at once, without waiting for an answer.
        if (CharacterManager.GetLocalCharacter() is not { } watched) return;
        LuaHelper.ReqAddFriend(watched.CharData.playerUID, watched.CharData.curName);
        LuaHelper.ShowFlowText(FriendAddedText);
    }

    void CreateInfoBox()
    {
        // Needs panelRight, which OnCreated sets before it calls this.
        boxInfo = panelRight.Node("boxInfo");
        infoEffect = panelRight.Node("btnInfo/fx_ui_05");
        infoBottom = boxInfo.Node("imgInfoBottom");
        boxRankData = infoBottom.Node("rankData");
        boxHideRankData = infoBottom.Node("boxHideRankData");
        boxSkillInfo = infoBottom.Node("boxSkillInfo");
        boxRoleModel = infoBottom.Node<FigurePreview>("boxRoleModel");
        Util.SortEffectLayer(infoEffect, OrderLayerStr.OrderLayerPopup, OrderLayerInt.OrderLayerPopup, null);
        boxRankData.Active = boxHideRankData.Active = boxInfo.Active = infoEffect.Active = false;
        refreshSkillDesc(0);

        OnClick("Panel/btnInfo", ToggleInfo);
        OnClick("Panel/boxInfo/btnInfoClose", () => boxInfo.Active = false);
        OnClick("Panel/boxInfo/btnAddFriend", AddFriend);
    }

    void ToggleInfo()
    {
        if (boxInfo.Active)
        {
            boxInfo.Active = false;
            return;
        }
        // curWatchNetId and the local character change at different moments. Until they agree, the
        // box could describe somebody other than the one the screen names, so it stays shut.
        if (CharacterManager.GetLocalCharacterSoul() is not { } soul || CharacterManager.GetLocalCharacter() is not { } watched || watched.NetId != curWatchNetId)
        {
            LuaHelper.ShowFlowText(StillSwitchingText);
            return;
        }
        infoEffect.Active = false;
        // From now on OnWatchedChanged leaves the button unlit when the view returns to this
        // player.
        hasWatchInfoList.Add(curWatchNetId);
        // Must precede ShowFigure, which does nothing while the box is closed.
        boxInfo.Active = true;
        boxInfo.Node<Text>("imgInfoTop/txtName").Value = watched.CharData.curName;
        boxInfo.Node<Image>("imgInfoTop/imgSex").Show(watched.CharData.curSex == Male ? ManPicture : WomanPicture);
        ShowFigure();
        ShowSkills(soul);
        ShowRank(watched.CharData);
    }

    void ShowFigure()
    {
        // Also runs when the clothes change. With the box closed that can be skipped, since the
        // next opening dresses the figure anew.
        if (!boxInfo.Active || CharacterManager.GetLocalCharacter() is not { } watched) return;
        boxRoleModel.SceneObject.Active = watched.CharData.showAvatarWatchBattle;
        if (watched.CharData.showAvatarWatchBattle) boxRoleModel.Dress(watched.CharData.curSex, watched.Actor.combineAvatarAndEquip());
    }

    void ShowSkills(CharacterSoul soul)
    {
        // Made at the first opening and kept; later openings refill the same skillDatas.
        scroSkill ??= new(this, infoBottom.Node<ScrollView>("scrSkills"), 0) { dataSource = skillDatas };
        skillDatas.Clear();
        // Ids without a row are left out. Two known skills give two filled cells and three empty
        // ones; seven give seven and no empty one.
        foreach (var id in soul.cardPropertyList)
            if (Configs.RoleSkills.TryGetValue(id, out var row)) skillDatas.Add(new() { skillID = row.Id, imgName = row.Icon });
        while (skillDatas.Count < LeastSkillCells) skillDatas.Add(new());
        scroSkill.RefreshAll();
        // The new cells carry no mark, so the description left from the last player or opening
        // must go too.
        refreshSkillDesc(0);
    }

    void ShowRank(CharacterData watched)
    {
        infoBottom.Node<Text>("txtRankTitle").Value = LanguageUtil.GetDescTextByKey(RankText);
        if (TavrinNetworkManager.Instance is { } network && Configs.BattleModel.TryGetValue(network.modelID, out var mode))
            boxRankData.Node<Text>("txtModeName").Value = LanguageUtil.GetLanguageByKey(mode.NameKey);
        // One of the two boxes shows, by the watched player's own setting. If he hides his rank,
        // the figures below are not filled in.
        boxHideRankData.Active = !watched.showRankOnWatchBattle;
        boxRankData.Active = watched.showRankOnWatchBattle;
        if (!watched.showRankOnWatchBattle) return;
        var compRankIcon = boxRankData.Node<CompRankIcon>("compRankIcon");
        // A rank without a row hides the icon, and RefreshIcon is not called for it.
        compRankIcon.SceneObject.Active = Configs.Rank.ContainsKey(watched.lvRankId);
        if (compRankIcon.SceneObject.Active) compRankIcon.RefreshIcon(watched.lvRankId, LargestBadge, canSetNativeBoo: false);
        boxRankData.Node<Text>("txtKill").Value = watched.totalKillNum.ToString(CultureInfo.InvariantCulture);
        boxRankData.Node<Text>("txtCount").Value = watched.completeRoundNum.ToString(CultureInfo.InvariantCulture);
    }

    /// <param name="skillId">0, or the one that is shown, hides the description.</param>
    void refreshSkillDesc(int skillId)
    {
        // With 12 shown, another 12 gives no row and resets curShowSkillId to 0, so a third 12
        // shows it again. An id without a row hides the box as well; 0 counts on RoleSkills having
        // no row 0.
        var row = skillId == curShowSkillId ? null : Configs.RoleSkills.GetValueOrDefault(skillId);
        curShowSkillId = row?.Id ?? 0;
        boxSkillInfo.Active = row != null;
        if (row == null) return;
        boxSkillInfo.Node<Text>("txtSkillName").Value = InLanguage(row.SkillNameKey, row.SkillName);
        boxSkillInfo.Node<Text>("txtSkillDesc").Value = InLanguage(row.SkillInfoKey, row.SkillInfo);
    }
}
