using Tavrin.Battle;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>One team's rows on the scoreboard, the best first.</summary>
public sealed class AgainstBattleTeamPanel : Component
{
    /// <summary>The first row, and the pattern of the others.</summary>
    public SceneObject objPlayerInfoItem = null!;

    public SceneObject PlayerInfoItemContaner = null!;

    readonly List<AgainstBattleTeamPlayerPanel> teamPlayerPanelList = [];

    public void Refresh(IEnumerable<AgainstPlayerDataModel> records, uint localId)
    {
        var best = AgainstRules.SortForBoard(records).Take(AgainstRules.TeamSize).ToList();
        while (teamPlayerPanelList.Count < Math.Max(best.Count, 1))
        {
            var added = teamPlayerPanelList.Count == 0 ? objPlayerInfoItem : objPlayerInfoItem.Instantiate(PlayerInfoItemContaner);
            teamPlayerPanelList.Add(added.Get<AgainstBattleTeamPlayerPanel>()!);
        }
        foreach (var (position, row) in teamPlayerPanelList.Index())
        {
            row.SceneObject.Active = position < best.Count;
            if (position < best.Count) row.Refresh(best[position], position, localId);
        }
    }
}
