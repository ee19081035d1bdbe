using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Network;
using Tavrin.View;

namespace Tavrin.Battle;

/// <summary>A player's kill streak: his client reports it, the server keeps the best, and a long one is seen and heard.</summary>
public sealed partial class AgainstContinuousKillInteraction : CharacterNetCompoentBase
{
    const int LongStreak = 5;
    const string EffectPath = BATTLE_RES_NAME.CONTINUOUSKILL_EFFECT;

    readonly Subscriptions listeners = new();
    SceneObject? ContinuousKillEffect;
    bool _isContinuousKill;
    /// <summary>His figure is drawn from the start, and nobody says so before it has been hidden once.</summary>
    bool _isRenderer = true;
    int buff5v5AudioId;

    [Synced(nameof(OnContinuousKillChanged))] public partial int _continuousKill { get; set; }

    /// <summary>On the server: his best streak of this battle.</summary>
    public int maxContinuousKill { get; private set; }

    /// <summary>His client counts from nothing again, and would let an old streak glow and sound for ever.</summary>
    public override void onServerPlayerReconnect() => _continuousKill = 0;

    public override void onClientAddListenerLocal()
    {
        listeners.Add(Events.CLIENT_CONTINUOUS_KILL, ContinuousKill);
        listeners.Add(Events.AimBtnClick, AimStateChange);
        listeners.Add(Events.CLIENT_BATTLE_OVER, ClientBattleOver);
    }

    public override void onClientAddListener() => EventCenter.targetRegister(Core.Actor, Events.CLIENT_CHARACTER_ACTOR_RENDERER_CHANGE, OnCharacterActorRendererChange);

    public override void onClientRemoveListenerLocal() => listeners.Clear();

    public override void onClientRemoveListener() => EventCenter.targetUnregister(Core.Actor, Events.CLIENT_CHARACTER_ACTOR_RENDERER_CHANGE, OnCharacterActorRendererChange);

    public override void onClientClear()
    {
        SwitchContinousKillEffect(show: false);
        StopStreakSound();
    }

    void ContinuousKill(int num)
    {
        var isLong = num >= LongStreak;
        if (isLong != _isContinuousKill)
        {
            _isContinuousKill = isLong;
            if (Core.Actor.IsAim) EventCenter.fire(Events.HUD_CLIENT_CONTINUOUS_KILL, isLong);
        }
        CmdContinuousKill(num);
    }

    /// <summary>Heard before the aim changes. While he aims, a glow about the screen stands in for the effect on his body.</summary>
    void AimStateChange() => EventCenter.fire(Events.HUD_CLIENT_CONTINUOUS_KILL, !Core.Actor.IsAim && _isContinuousKill);

    [Command]
    void OnCmdContinuousKill(int continuousKill)
    {
        var streak = Math.Clamp(continuousKill, 0, Core.CharDataOwner.KillNum);
        if (streak > maxContinuousKill) Core.CharDataOwner.MaxConsecutiveKillNum = maxContinuousKill = streak;
        _continuousKill = streak;
    }

    void OnContinuousKillChanged(int old, int now)
    {
        SwitchContinousKillEffect(show: now >= LongStreak);
        if (!IsLocalPlayer) return;
        if (now > 0) AudioMgr.instance?.PlayAudio(now < LongStreak ? AudioConst.firstkill_5v5 + now - 1 : AudioConst.fivthkill_5v5);

        // Also when it starts anew: it loops, and one whose handle is lost would never end.
        StopStreakSound();
        if (now < LongStreak) return;
        buff5v5AudioId = AudioMgr.instance?.PlayAudio(AudioConst.buff5v5) ?? 0;
        EventCenter.fire(Events.CLIENT_AUDIO_TRIGGER_EVENT, NetId, AudioTriggerType.AGAINST_LEGENDARY);
    }

    void SwitchContinousKillEffect(bool show)
    {
        if (!show)
        {
            PoolHelper.RecylePrefabToPool(EffectPath, ContinuousKillEffect);
            ContinuousKillEffect = null;
            return;
        }
        ContinuousKillEffect ??= PoolHelper.LoadPrefabFromPool(EffectPath, Transform);
        ContinuousKillEffect?.Transform.SetLocal(Vector3.Zero, Quaternion.Identity, Vector3.One);
        DrawEffect(_isRenderer);
    }

    void OnCharacterActorRendererChange(bool isDrawn)
    {
        _isRenderer = isDrawn;
        DrawEffect(isDrawn);
    }

    void DrawEffect(bool isDrawn)
    {
        if (!ContinuousKillEffect.IsAlive()) return;
        foreach (var renderer in ContinuousKillEffect.GetAllInChildren<Renderer>(hidden: true)) renderer.Enabled = isDrawn;
    }

    void ClientBattleOver(EPlayMode mode)
    {
        if (mode == EPlayMode.AgainstMode) StopStreakSound();
    }

    void StopStreakSound()
    {
        if (buff5v5AudioId != 0) AudioMgr.instance?.StopAudio(buff5v5AudioId);
        buff5v5AudioId = 0;
    }
}
