using Tavrin.Battle;
using Tavrin.Engine;
using Tavrin.Net;

namespace Tavrin.Ui;

/// <summary>Leaves out of the list of keys what does nothing in the battle that is played. The lobby lists them all.</summary>
public sealed class KeysOfMode : Component
{
    public SceneObject[] NotInTeamBattle = [], OnlyInTeamBattle = [];

    protected override void OnEnabled()
    {
        var mode = TavrinNetworkManager.Instance?.curPlayMode ?? EPlayMode.None;
        if (mode == EPlayMode.None) return;
        var isTeamBattle = mode == EPlayMode.AgainstMode;
        foreach (var row in NotInTeamBattle) row.Active = !isTeamBattle;
        foreach (var row in OnlyInTeamBattle) row.Active = isTeamBattle;
    }
}
