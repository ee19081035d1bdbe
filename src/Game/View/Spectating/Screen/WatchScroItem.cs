/*
 * Shows one teammate as a row: Init finds the label, Render tests whether he can be watched and
 * colours his name to match, and OnClick reports the row's index and name to the drop-down.
 */
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Ui;

namespace Tavrin.View;

/// <summary>A teammate in the spectator's drop-down; grey while he cannot be watched.</summary>
public sealed class WatchScroItem : ScrollItemBase<TeamData, int>
{
    static readonly Color canSelectColor = Color.White, cannotSelectColor = new(0.5f, 0.5f, 0.5f);

    Text text = null!;
    /// <summary>
    /// Written only by Render, so a click goes by the state last drawn, even if he has died since.
    /// </summary>
    bool m_CanSelectBoo;

    /// <summary>
    /// A member with no client character fails the pattern, so he counts as unwatchable.
    /// </summary>
    public static bool CanWatch(TeamData member) =>
        CharacterManager.GetCharacterClient(member.NetId) is { CharData.canBeWatchBattle: true } player && !player.StateComp.CheckCurState(EStateType.Died);

    public override void Init(Component host, SceneObject sceneObject, int itemParam)
    {
        base.Init(host, sceneObject, itemParam);
        text = sceneObject.Node<Text>("Text");
    }

    public override void Render(int canIndex, TeamData canData)
    {
        m_CanSelectBoo = CanWatch(canData);
        text.Value = canData.Name ?? "";
        text.Color = m_CanSelectBoo ? canSelectColor : cannotSelectColor;
    }

    public override void OnClick(int canIndex, TeamData canData)
    {
        if (m_CanSelectBoo) m_DropdownShowDelegate?.Invoke(canIndex, canData.Name ?? "", null);
    }
}
