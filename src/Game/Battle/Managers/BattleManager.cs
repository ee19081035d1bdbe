using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;
using Tavrin.World;

namespace Tavrin.Battle;

/// <summary>
/// The first manager of every battle. On the server it makes the mode and its first phase; on both sides it holds the
/// registries of who and what takes part.
/// </summary>
public sealed partial class BattleManager : NetBehaviourSingleBase
{
    const string ModeFolder = "Common/Prefabs/GameModePrefab/";
    const int PenetrationRow = 61;

    [Synced] public partial eGameModel CurGameModelType { get; set; }

    /// <summary>
    /// The phase as clients see it. The first phase begins before this manager listens, so it reads
    /// <see cref="eGameState.Undefined"/> in a warm-up and all through Training.
    /// </summary>
    [Synced(nameof(_UpdateRoomStateIndex))] public partial eGameState CurrState { get; set; }

    /// <summary>There as long as the manager can be found.</summary>
    public BattleDataManager DataManager { get; private set; } = null!;

    /// <summary>On the server: the mode. Clients ask for theirs with <see cref="Events.CLIENT_REQUEST_GAMEMODE"/>.</summary>
    public GameModeBase? CurGameMode { get; private set; }

    /// <summary>On the server: the tags of what a piercing shot passes through.</summary>
    public string[] PenetrationTags { get; private set; } = [];

    /// <summary>On the server: the true phase, and the way to the next.</summary>
    public GameStateManager StateManager { get; } = new();

    /// <summary>On the server: whether a piercing shot passes through an object.</summary>
    public bool IsPenetrationObject(SceneObject hit)
    {
        foreach (var tag in PenetrationTags)
            if (TagHelper.CompareTag(hit, tag)) return true;
        return false;
    }

    public override void onCommonInit()
    {
        base.onCommonInit();
        DataManager = new BattleDataManager();
        if (IsServer) DataManager.InitServer();
        if (IsClient) DataManager.InitClient();
    }

    public override void onCommonClear()
    {
        if (DataManager == null) return;
        base.onCommonClear();
        if (isServerTemp)
        {
            EventCenter.fire(Events.SERVER_ON_BATTLEMGR_CLEAR);
            DataManager.ClearServerData();
        }
        // A host's client side begins with the server's, and must end even if its client never got as far as starting.
        DataManager.ClearClientData();
    }

    public override void onServerInit()
    {
        switch (MapModeHelper.CurrentMapMode)
        {
            case EPlayMode.SurvivalMode:
                CreateMode(eGameModel.GameModelSurvival, nameof(GameModeSurvival), eGameState.GameStatePreBattle);
                break;
            case EPlayMode.TrainingMode:
                CreateMode(eGameModel.GameModelTraning, nameof(GameModeTraining), eGameState.GameStateTraining);
                break;
            case EPlayMode.AgainstMode:
                CreateMode(eGameModel.GameModeAgainst, nameof(GameModeAgainst), eGameState.GameStateAgainstPreBattle);
                break;
        }
    }

    public override void onServerAddListener() => EventCenter.register(Events.SERVER_STATE_CHANGE, onStateChange);

    public override void onServerRemoveListener() => EventCenter.unRegister(Events.SERVER_STATE_CHANGE, onStateChange);

    public override void onServerStart() => PenetrationTags = PenetrationRules.Tags(BattleConfigUtils.GetBattleConfigInt(PenetrationRow));

    public override void onServerClear()
    {
        if (CurGameMode.IsAlive() && NetworkServer.IsActive) NetworkServer.Destroy(CurGameMode.SceneObject);
    }

    void CreateMode(eGameModel model, string template, eGameState firstPhase)
    {
        CurGameModelType = model;
        if (BattleHelper.CreateResourcePrefab(ModeFolder + template) is not { } mode) return;
        CurGameMode = mode.Get<GameModeBase>();
        StateManager.ChangeState(firstPhase);
        NetworkServer.Spawn(mode);
    }

    void onStateChange(eGameState state) => CurrState = state;

    void _UpdateRoomStateIndex(eGameState oldValue, eGameState newValue) => EventCenter.fire(Events.ROOM_STATE_CHANGE, oldValue, newValue);
}
