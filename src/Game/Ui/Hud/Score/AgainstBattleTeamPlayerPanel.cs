using Tavrin.Content;
using System.Globalization;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>A player's row on the scoreboard.</summary>
public sealed class AgainstBattleTeamPlayerPanel : Component
{
    static readonly string[] medals = ["5v5_diyiming_icon02", "5v5_dierming_icon", "5v5_disanming_icon"];

    public Image imgRank = null!, imgHeadIcon = null!;
    public SceneObject imgSingleBg = null!, imgDoubleBg = null!, imgSelf = null!;
    public FriendBadge Friend = null!;
    public Text txtRank = null!, txtName = null!, txtLv = null!, txtkill = null!, txtAssistNum = null!, txtKd = null!;

    public void Refresh(AgainstPlayerDataModel record, int position, uint localId)
    {
        var isOwn = record.netID == localId;
        RankUpdate(position + 1);
        imgSingleBg.Active = position % 2 == 1;
        imgDoubleBg.Active = position % 2 == 0;
        imgSelf.Active = isOwn;
        Friend.Show(isOwn ? 0 : Friends.NumberOf(record.netID));

        // Other people's names are not read as tags.
        txtName.HasTags = isOwn;
        txtName.Value = Marked(record.nickName ?? "");
        txtLv.Value = $"lv.{record.level}";
        txtkill.Value = Marked($"{record.killNum}");
        txtAssistNum.Value = Marked($"{record.assistNum}");
        txtKd.Value = Marked(record.kd.ToString(CultureInfo.InvariantCulture));
        LuaHelper.ShowImgHeadIcon(imgHeadIcon, record.headImg ?? "");

        string Marked(string text) => isOwn ? $"<color=#FFE325>{text}</color>" : text;
    }

    /// <param name="rank">In his team.</param>
    void RankUpdate(int rank)
    {
        var medal = medals.GetIndex(rank - 1);
        imgRank.Enabled = medal != null;
        txtRank.Enabled = medal == null;
        if (medal != null) imgRank.ShowAsync(HudPictures.Path("AgainstBattleState", medal), atNativeSize: true);
        else txtRank.Value = $"{rank}";
    }
}
