using Tavrin.Network;

namespace Tavrin.Character;

/// <summary>
/// A character's state, on two levels. The server decides it and publishes one record; each side runs state objects of
/// its own: the server's do the work, the client's show it.
/// </summary>
public sealed partial class CharStateSyncComp : CharacterNetCompoentBase
{
    /// <summary>Seconds of a whole reload, or of one cartridge where they are loaded singly.</summary>
    [Synced] public partial float ReloadTime { get; set; }
    [Synced] public partial ReloadAnimType ReloadType { get; set; }

    /// <summary>How many cartridges are to be loaded singly.</summary>
    [Synced] public partial int ReloadCount { get; set; }

    /// <summary>The config id of the item in use.</summary>
    [Synced] public partial int UseItemId { get; set; }

    /// <summary>The network id of the sword that is being drawn.</summary>
    [Synced] public partial uint EnergySwordId { get; set; }
    [Synced(nameof(onDisplayChanged))] public partial DisplayData CurDisplayData { get; set; }

    // Last, so that a client has the values above when it enters the state that uses them.
    [Synced(nameof(onCharDataChange))] public partial CharStateModel curStateData { get; set; } = new();

    /// <summary>Server: he has been dead long enough for nobody to be sent his body.</summary>
    public bool HideOnChecker { get; set; }

    /// <summary>Server: his body has vanished before everybody's eyes, and stops no bullets any more.</summary>
    public bool IsBodyGone { get; set; }

    /// <summary>On the server it shows the new state already while the old one is left.</summary>
    public EStateType CurStateType => curStateData.CurStateType;

    public ESubStateType CurSubStateType => curStateData.CurSubStateType;

    public bool CheckCurState(EStateType type) => CurStateType == type;

    public bool CheckCurSubState(ESubStateType type) => CurSubStateType == type;

    protected override void OnFrame()
    {
        curServerStateIns?.onStateUpdate();
        curClientStateIns?.onStateUpdate();
    }
}
