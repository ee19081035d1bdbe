using System.Numerics;
using Tavrin.App;
using Tavrin.Combat;
using Tavrin.Engine;
using Tavrin.Items;

namespace Tavrin.Character;

/// <summary>
/// Carries a player's actions to the server, does them there, and tells the clients what came of them. It is also where
/// damage reaches him. A command is never trusted: what makes no sense is dropped, and nothing changes.
/// </summary>
public sealed partial class SyncComp : CharacterNetCompoentBase, IDamageable
{
    /// <summary>No map reaches this far, and no sum of such numbers overflows.</summary>
    const float FarthestCoordinate = 1e6f;

    public int MaxHealth => (int)Data.maxHealth;

    public int CurrentHealth => (int)Data.currentHealth;

    CharacterData Data => Core.CharData;

    CharacterDataOwner OwnerData => Core.CharDataOwner;

    CharStateSyncComp State => Core.StateComp;

    ItemSyncComp Inventory => Core.ItemNetComp;

    bool IsAlive => State.CheckCurState(EStateType.Alive);

    bool IsDown => State.CheckCurState(EStateType.FallDown);

    /// <summary>Dead, or gone from the battle.</summary>
    bool IsOut => State.CurStateType is EStateType.Died or EStateType.Over;

    /// <summary>Every action is a sub-state of <c>Alive</c>: starting one from any other main state would put him on his feet.</summary>
    bool MayStartAction => State.CurStateType is EStateType.Alive or EStateType.Ready;

    public Transform GetTransform() => Transform;

    /// <summary>He stands there with what he had in hand last. What was put away for a moment, only his old client knew.</summary>
    public override void onServerPlayerDisconnect()
    {
        PutPinBack();
        Inventory.GiveBack(Inventory.LastInHand);
    }

    public override void onClientAddListenerLocal()
    {
        EventCenter.register(Events.Advance_BattleSettle_L2CS, onClickAdvanceBattleSettle);
        EventCenter.register(Events.CLIENT_SKIP_GAZE, CmdSkipGaze);
    }

    public override void onClientRemoveListenerLocal()
    {
        EventCenter.unRegister(Events.Advance_BattleSettle_L2CS, onClickAdvanceBattleSettle);
        EventCenter.unRegister(Events.CLIENT_SKIP_GAZE, CmdSkipGaze);
        Log.log("死亡凝视监听取消");
    }

    /// <summary>False too for numbers that are none.</summary>
    static bool IsPoint(Vector3 point) => point.LengthSquared() < FarthestCoordinate * FarthestCoordinate;

    static bool IsDirection(Vector3 direction) => IsPoint(direction) && Maths.Normalize(direction) != Vector3.Zero;

    void StartAction(ESubStateType action) => State.ChangeCharState(EStateType.Alive, action);

    void EndAction(bool success = false) => State.ChangeCharState(EStateType.Alive, ESubStateType.Normal, success);

    T SubState<T>(ESubStateType action) where T : ServerSubStateBase => (T)State.GetServerSubState(EStateType.Alive, action);
}
