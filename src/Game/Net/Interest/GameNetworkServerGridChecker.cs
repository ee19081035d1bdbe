using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Network;
using Tavrin.World;

namespace Tavrin.Net;

/// <summary>
/// The checker of the game's characters and goods. Teammates never lose sight of each other, and a dead player whose
/// body is hidden keeps his observers but gains none outside his team.
/// </summary>
public sealed partial class GameNetworkServerGridChecker : NetworkServerGridChecker
{
    public CheckerType checkerType;

    TeamModel? model;

    public override bool IsPlayer() => checkerType != CheckerType.Goods;

    public override bool IsRealPlayer() => checkerType is CheckerType.Player or CheckerType.Soul;

    public override bool IsAI() => checkerType == CheckerType.AI;

    public override bool IsGoods() => checkerType == CheckerType.Goods;

    /// <summary>A spectator counts as the player whom he watches.</summary>
    public override bool IsTeammate(uint netId)
    {
        if (!IsRealPlayer() || MatchRules.IsSolo) return false;
        var soul = CharacterManager.GetCharacterSoulServer(netId);
        if (checkerType == CheckerType.Soul)
            return soul != null && CharacterManager.GetCharacterServer(netId)?.teamModel?.IsTeammate(soul.curWatchNetId) == true;
        if (!model.IsAlive()) model = BattleHelper.GetNetManager<TeamManager>()?.GetTeamModel(NetId);
        return model?.IsTeammate(soul?.curWatchNetId ?? netId) == true;
    }

    /// <summary>Whether a character is out of the battle, as this kind of object sees it.</summary>
    public bool isDied(uint netId) => checkerType switch
    {
        CheckerType.Goods => true,
        CheckerType.Player => !checkIsSoul(netId) && (CharacterManager.GetCharacterServer(netId)?.StateComp.HideOnChecker ?? true),
        _ => false,
    };

    public static bool checkIsSoul(uint netId) => CharacterManager.GetCharacterSoulServer(netId) != null;

    public static bool checkIsPlayer(uint netId) => CharacterManager.GetPlayerDataServer(netId) != null;

    protected override bool Admits(NetworkIdentity neighbour) => !isDied(NetId) || IsTeammate(neighbour.NetId);

    protected override bool Keeps(NetworkIdentity observer, bool isNear) =>
        (isNear && !isDied(observer.NetId)) || isDied(NetId) || IsTeammate(observer.NetId);

    protected override void OnCreated()
    {
        // Thousands of goods would each be called in every frame for nothing.
        if (IsGoods()) Enabled = false;
    }

    protected override void OnClientStart()
    {
        var hasReconnected = IsLocalPlayer && Get<CharacterNetCore>()?.CharData.isReconnect == true;
        if (hasReconnected) CmdForceUpdateGoodsObs();
    }

    /// <summary>A host has all goods, so those that its player does not see give their models back and hide.</summary>
    protected override void OnSetHostVisibility(bool visible)
    {
        if (isDestroy) return;
        if (!IsGoods())
        {
            base.OnSetHostVisibility(visible);
            return;
        }
        var goodsBehaviour = Get<GoodsBehaviour>();
        if (visible) goodsBehaviour?.HostShowModel();
        else goodsBehaviour?.HostRecyleModelToPool();
        SceneObject.Active = visible;
    }

    [Command] void OnCmdForceUpdateGoodsObs() => ForceUpdateGoodsObs();
}
