using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Content;
using Tavrin.Network;
using Tavrin.Render;
using Tavrin.View;

namespace Tavrin.Character;

/// <summary>Shows effects on and around a character on every client, by their asset paths. Times are milliseconds; 0 stays.</summary>
public sealed partial class EffectSyncComp : CharacterNetCompoentBase
{
    /// <summary>What stays until the server takes it off. Who sees him only later sees it too.</summary>
    readonly SyncedList<string> lasting = new();

    /// <summary>The looping sounds that go with him, likewise.</summary>
    readonly SyncedList<int> lastingSounds = new();

    /// <summary>What lies over his screen until the server takes it off. Who begins to watch him sees it too.</summary>
    readonly SyncedList<string> overScreen = new();

    /// <summary>Server: what stays on his body or his screen, and for which buff. Two may show the same, which goes with the last of them.</summary>
    readonly HashSet<(string Path, int Buff)> reasons = [];
    readonly Dictionary<string, CharBodyEffect> effectDict = [];
    readonly Dictionary<int, int> soundPlayIds = [];

    /// <summary>The screen's effects are for the player himself, and for those who watch him.</summary>
    bool IsOnThisScreen => IsLocalPlayer || Core.CharData.isBeWatchByLocal;

    /// <summary>Whoever aims looks out from amid what shows on his body, and a piece of it can cover his enemy.</summary>
    public bool CoverSights => IsOnThisScreen && Core.Actor.IsAim;

    public void CharacterPlayEffect(string effectPath, int buff = 0) => CharacterPlayEffectWithTime(effectPath, 0, buff);

    public void CharacterPlayEffectWithTime(string effectPath, int time, int buff = 0)
    {
        if (ServerOff()) return;
        if (time > 0)
        {
            Rpc_playCommonCharEffect(effectPath, time);
            return;
        }
        reasons.Add((effectPath, buff));
        if (!lasting.Contains(effectPath)) lasting.Add(effectPath);
    }

    /// <summary>Takes off one that stays, unless another buff shows it too.</summary>
    public void CharacterRemoveEffect(string effectPath, int buff = 0)
    {
        if (!ServerOff() && WasLastReason(effectPath, buff)) lasting.Remove(effectPath);
    }

    /// <summary>Plays a looping row of <c>AudioSetting</c> until <see cref="StopLastingSound"/>.</summary>
    public void PlayLastingSound(int soundId)
    {
        if (!ServerOff()) lastingSounds.Add(soundId);
    }

    public void StopLastingSound(int soundId)
    {
        if (!ServerOff()) lastingSounds.Remove(soundId);
    }

    /// <summary>An effect that stays where the character is now.</summary>
    public void PlayEffectPositionWithTime(string effectPath, int time)
    {
        if (!ServerOff()) Rpc_playEffectPositionWithTime(effectPath, time);
    }

    public void PlayScreenEffectServer(string effectPath, int buff = 0)
    {
        if (ServerOff()) return;
        reasons.Add((effectPath, buff));
        if (!overScreen.Contains(effectPath)) overScreen.Add(effectPath);
    }

    public void RemoveScreenEffectServer(string effectPath, int buff = 0)
    {
        if (!ServerOff() && WasLastReason(effectPath, buff)) overScreen.Remove(effectPath);
    }

    /// <summary>For him and for whoever watches him, from now on.</summary>
    public void ShowScreenEffects()
    {
        foreach (var effect in overScreen) BattleScreenEffectHelper.PlayScreenEffect(effect);
    }

    /// <summary>For the client that simulates the character: plays here at once, and on the others through the server.</summary>
    public void PlayAndSyncClientEffect(string effect, Vector3 position, Quaternion rotation, int time)
    {
        if (ClientOff()) return;
        PlayEffectClient(effect, position, rotation, time);
        Cmd_syncClientEffect(effect, position, rotation, time);
    }

    public void PlayEffectClient(string effectPath, int time) => PlayEffectClient(effectPath, Transform.Position, Transform.Rotation, time);

    /// <summary>A path that shows already is moved and timed anew.</summary>
    public void PlayEffectClient(string effectPath, Vector3 position, Quaternion rotation, int time)
    {
        if (ClientOff()) return;
        if (!effectDict.TryGetValue(effectPath, out var effect)) effectDict[effectPath] = effect = new CharEffectCommon(Core, effectPath);
        effect.autoRecyleTime = time;
        effect.OnPlay(position, rotation);
    }

    public void ClearEffectClient(string effectPath)
    {
        if (!ClientOff() && effectDict.Remove(effectPath, out var effect)) effect.OnRemove();
    }

    public void PlayEffectPosition(string effectPath, int time)
    {
        if (!ClientOff()) BattleEffectManager.PlayEffectFullPath(effectPath, Transform.Position, Transform.Rotation, null, time);
    }

    public override void onClientStart()
    {
        lasting.Changed += OnLastingChanged;
        lastingSounds.Changed += OnLastingSoundChanged;
        overScreen.Changed += OnOverScreenChanged;
        if (IsLocalPlayer) ShowScreenEffects();
        foreach (var effect in lasting) PlayEffectClient(effect, 0);
        foreach (var sound in lastingSounds) soundPlayIds[sound] = Core.Actor.PlaySound(sound);
    }

    public override void onClientClear()
    {
        base.onClientClear();
        lasting.Changed -= OnLastingChanged;
        lastingSounds.Changed -= OnLastingSoundChanged;
        overScreen.Changed -= OnOverScreenChanged;
        foreach (var effect in effectDict.Values) effect.OnRemove();
        effectDict.Clear();
        foreach (var playId in soundPlayIds.Values) AudioMgr.instance?.StopAudio(playId);
        soundPlayIds.Clear();
        if (IsLocalPlayer) BattleScreenEffectHelper.RecyleAllEffect();
    }

    void OnLastingChanged(EListChange change, int place, string? old, string? now)
    {
        if (old != null) ClearEffectClient(old);
        if (now != null) PlayEffectClient(now, 0);
    }

    void OnLastingSoundChanged(EListChange change, int place, int old, int now)
    {
        if (change == EListChange.Add) soundPlayIds[now] = Core.Actor.PlaySound(now);
        else if (soundPlayIds.Remove(old, out var playId)) AudioMgr.instance?.StopAudio(playId);
    }

    void OnOverScreenChanged(EListChange change, int place, string? old, string? now)
    {
        if (!IsOnThisScreen) return;
        if (old != null) BattleScreenEffectHelper.ClearScreenEffect(old);
        if (now != null) BattleScreenEffectHelper.PlayScreenEffect(now);
    }

    bool WasLastReason(string effectPath, int buff) => reasons.Remove((effectPath, buff)) && !reasons.Any(reason => reason.Path == effectPath);

    /// <summary>One client names the path and all others load it, so it must be one of the effects that were shipped.</summary>
    static bool IsShippedEffect(string? path) =>
        path != null && path.StartsWith(BATTLE_EFFECT.Folder, StringComparison.Ordinal) && !path.Contains("..") && !path.Contains('\\')
        && path.EndsWith(".prefab", StringComparison.Ordinal) && ResManager.Has(path);

    [Command]
    void OnCmd_syncClientEffect(string? effect, Vector3 position, Quaternion rotation, int time)
    {
        var isPlace = float.IsFinite(position.LengthSquared() + rotation.LengthSquared());
        if (isPlace && IsShippedEffect(effect)) Rpc_playSyncClientEffect(NetId, effect, position, rotation, time);
    }

    [ClientCall]
    void OnRpc_playSyncClientEffect(uint netId, string? effect, Vector3 position, Quaternion rotation, int time)
    {
        if (!Core.Actor.IsLocal && IsShippedEffect(effect)) PlayEffectClient(effect!, position, rotation, time);
    }

    [ClientCall]
    void OnRpc_playCommonCharEffect(string effectPath, int time)
    {
        if (!CoverSights) PlayEffectClient(effectPath, time);
    }

    [ClientCall]
    void OnRpc_playEffectPositionWithTime(string effectPath, int time) => PlayEffectPosition(effectPath, time);
}
