using Tavrin.Content;
using System.Globalization;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>A player's row on the scoreboard.</summary>
public sealed class AgainstBattleTeamPlayerPanel : Component
{
    const string BestOfTeam = "5v5_diyiming_icon";

    static readonly string[] winnerMedals = ["5v5_diyiming_icon02", "5v5_dierming_icon", "5v5_disanming_icon"];

    public Image imgRank = null!, imgHeadIcon = null!;
    public SceneObject imgSingleBg = null!, imgDoubleBg = null!, imgSelf = null!;
    public Text txtRank = null!, txtName = null!, txtLv = null!, txtkill = null!, txtAssistNum = null!, txtKd = null!;

    public void Refresh(int team, AgainstPlayerDataModel record, int position, uint localId, AgainstBattleState state)
    {
        var isOwn = record.netID == localId;
        RankUpdate(position + 1, team, state);
        imgSingleBg.Active = position % 2 == 1;
        imgDoubleBg.Active = position % 2 == 0;
        imgSelf.Active = isOwn;

        // Other people's names are not read as tags.
        txtName.HasTags = isOwn;
        txtName.Value = Marked(record.nickName ?? "");
        txtLv.Value = $"lv.{record.level + 1}";
        txtkill.Value = Marked($"{record.killNum}");
        txtAssistNum.Value = Marked($"{record.assistNum}");
        txtKd.Value = Marked(record.kd.ToString(CultureInfo.InvariantCulture));
        LuaHelper.ShowImgHeadIcon(imgHeadIcon, record.headImg ?? "");

        string Marked(string text) => isOwn ? $"<color=#FFE325>{text}</color>" : text;
    }

    void RankUpdate(int rank, int team, AgainstBattleState state)
    {
        var leads = state == (team == AgainstCharacterBattleData.OurSide ? AgainstBattleState.Win : AgainstBattleState.Lose);
        var medal = leads ? winnerMedals.GetIndex(rank - 1) : rank == 1 ? BestOfTeam : null;
        imgRank.Enabled = medal != null;
        txtRank.Enabled = medal == null;
        if (medal != null) imgRank.ShowAsync(HudPictures.Path("AgainstBattleState", medal), atNativeSize: true);
        else txtRank.Value = $"{rank}";
    }
}
