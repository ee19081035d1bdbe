/*
 * Handles the client side of a player's buffs: changes in the two synced lists become events on
 * his identity, and calls from the server become sounds, skill events and baffle state on his
 * controller. The list handlers are hooked up in onClientInit and unhooked in onClientClear, while
 * the request to use the skill is heard only between the two local listener methods. Sounds that
 * loop leave their play id in m_LoopAudioDic, where a later stop call finds it.
 */
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Network;
using Tavrin.Skills;
using Tavrin.View;

namespace Tavrin.Buffs;

public partial class BufferSyncComp
{
    /// <summary>The play ids of looping sounds, by their rows.</summary>
    readonly Dictionary<int, int> m_LoopAudioDic = [];

    public override void onClientInit()
    {
        base.onClientInit();
        bufferList.Changed += OnHeldChanged;
        activeBufferList.Changed += OnActiveChanged;
    }

    public override void onClientAddListenerLocal()
    {
        base.onClientAddListenerLocal();
        EventCenter.register(Events.MSG_USE_INITIATIVE_SKILL, AskForSkill);
    }

    public override void onClientRemoveListenerLocal()
    {
        base.onClientRemoveListenerLocal();
        EventCenter.unRegister(Events.MSG_USE_INITIATIVE_SKILL, AskForSkill);
    }

    public override void onClientClear()
    {
        base.onClientClear();
        bufferList.Changed -= OnHeldChanged;
        activeBufferList.Changed -= OnActiveChanged;
        // Stops the loops before the dictionary is cleared, since the play ids are kept only
        // there. StopLoop removes no entry, so the keys can be walked meanwhile.
        foreach (var sound in m_LoopAudioDic.Keys) StopLoop(sound);
        m_LoopAudioDic.Clear();
    }

    /// <summary>Whoever rides is carried on, and would only lose the use.</summary>
    void AskForSkill()
    {
        if (Core.Actor is { IsOnMount: false, IsOnRoller: false, IsOnCableway: false }) Cmd_useActiveSkill();
        else Core.Actor.ShowRefusal(SkillExpressionComp.NotNowText);
    }

    void OnHeldChanged(EListChange change, int index, int old, int now) => Announce(change, old, now, Events.ON_ADD_BUFFER, Events.ON_REMOVE_BUFFER);

    void OnActiveChanged(EListChange change, int index, int old, int now) => Announce(change, old, now, Events.ON_ACTIVE_BUFFER, Events.ON_DEACTIVE_BUFFER);

    void Announce(EListChange change, int old, int now, EventName<int> added, EventName<int> removed)
    {
        // A Set counts as an addition, so a row written again in its place fires the added event
        // once more, and the old row gets no removed event. Row 0 is not announced, nor is any
        // kind of change but these three.
        if (change is EListChange.Add or EListChange.Set && now != 0) EventCenter.targetFire(Identity, added, now);
        else if (change == EListChange.RemoveAt && old != 0) EventCenter.targetFire(Identity, removed, old);
    }

    void StopLoop(int soundId)
    {
        if (m_LoopAudioDic.TryGetValue(soundId, out var playId)) AudioMgr.instance?.StopAudio(playId);
    }

    [TargetCall]
    void OnTargetRpc_useSkillSuccess(bool isFirst)
    {
        if (IsLocalPlayer) EventCenter.fire(Events.MSG_USE_SKILL_SUCCESS, isFirst, canIsTriggerLuaBoo: true);
    }

    // The buffs' own effects show the use.
    [ClientCall]
    void OnRpc_UseSkillSuccess(int bufferId) { }

    [ClientCall]
    void OnRpc_PlayActiveAudioByID(int soundId, bool loops)
    {
        var playId = Core.Actor.PlaySound(soundId);
        if (loops) m_LoopAudioDic[soundId] = playId;
    }

    [TargetCall]
    void OnTargetRpc_PlayActiveAudioByID(int soundId, bool loops)
    {
        // With no audio manager the play id is 0.
        var playId = AudioMgr.instance?.PlayAudio(soundId) ?? 0;
        if (loops) m_LoopAudioDic[soundId] = playId;
    }

    [ClientCall]
    void OnRpc_StopActiveAudioByID(int soundId) => StopLoop(soundId);

    [TargetCall]
    void OnTargetRpc_StopActiveAudioByID(int soundId) => StopLoop(soundId);

    [TargetCall]
    void OnTargetRpcOnBaffleFire(bool isActive)
    {
        if (Core.Actor.playerController is { } controller) controller.isBaffleFire = isActive;
        if (IsLocalPlayer) EventCenter.fire(Events.CLIENT_BAFFLE_FIRE, isActive);
    }

    [TargetCall]
    void OnTargetRpcOnBaffleAct(int actType)
    {
        // An act already under way is not overwritten by a new one, but the local player's event
        // is fired all the same.
        if (Core.Actor.playerController is { isBaffleActing: false } controller)
        {
            controller.hasBaffleAct = true;
            controller.baffleAct = (eBaffleAct)actType;
        }
        if (IsLocalPlayer) EventCenter.fire(Events.CLIENT_BAFFLE_ACT, (eBaffleAct)actType);
    }
}
