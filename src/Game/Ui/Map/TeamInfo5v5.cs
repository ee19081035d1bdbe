using System.Numerics;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>A teammate, and his point on an arena's map: a friend's badge, or a bot's plain dot.</summary>
sealed class TeamInfo5v5(CharacterNetCore mate, SceneObject point)
{
    int number;

    public CharacterNetCore Mate => mate;

    public UiRect Point => point.Rect!;

    public void Refresh(Vector2 place)
    {
        point.Active = mate.StateComp.CurStateType != EStateType.Died;
        Point.AnchoredPosition = place;
        if (number == Friends.NumberOf(mate.NetId)) return;
        number = Friends.NumberOf(mate.NetId);
        point.Node<FriendBadge>("badge").Show(number);
    }
}
