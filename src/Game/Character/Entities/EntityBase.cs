using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;
using Tavrin.View;

namespace Tavrin.Character;

/// <summary>A networked being that is no player. The <see cref="EntityManager"/> may hand it to a client, which then moves it.</summary>
public partial class EntityBase : NetWorkBehaviourBase
{
    AudioPlayCacheCom? audioPlayer;

    public Transform selfTrans => Transform;

    public Animator? animator { get; protected set; }

    public NetworkAnimator? NetAnimator { get; private set; }

    /// <summary>It may be handed to a client.</summary>
    public virtual bool CanAuthority => false;

    /// <summary>Before the dress-up of either side.</summary>
    public virtual void beforeInit() { }

    /// <summary>This client simulates it from now on.</summary>
    public virtual void OnGranted() { }

    public virtual void OnRevoked() { }

    public override void onServerDressUp() => beforeInit();

    public override void onServerStart() => EventCenter.fire(Events.SERVER_ON_ENTITY_CREATE, this);

    public override void onServerClear() => EventCenter.fire(Events.SERVER_ON_ENTITY_CLEAR, this);

    public override void onClientDreeUp() => beforeInit();

    public override void onClientStart() => EventCenter.fire(Events.CLIENT_ON_ENTITY_CREATE, this);

    public override void onClientClear()
    {
        if (audioPlayer != null) AudioMgr.instance?.RecycleAudioPlayCacheComFromPool(audioPlayer);
        audioPlayer = null;
        EventCenter.fire(Events.CLIENT_ON_ENTITY_CLEAR, this);
    }

    /// <summary>Plays a sound at a place, for everybody. The client that simulates the entity hears it at once.</summary>
    public void PlayAudio(int audioId, string? url, Vector3 position, float changeRate)
    {
        if (!NetworkClient.IsActive)
        {
            Rpc_PlayAudio(audioId, url, position, changeRate);
            return;
        }
        PlayHere(audioId, url, null, position, changeRate);
        Cmd_BroadcastPlayAudio(audioId, url, position, changeRate);
    }

    /// <summary>The same for a sound that moves with the entity.</summary>
    public void PlaySelfAudio(int audioId, string? url, float changeRate)
    {
        if (!NetworkClient.IsActive)
        {
            Rpc_PlaySelfAudio(audioId, url, changeRate);
            return;
        }
        PlayHere(audioId, url, Transform, Vector3.Zero, changeRate);
        Cmd_BroadcastPlaySelfAudio(audioId, url, changeRate);
    }

    protected override void OnCreated()
    {
        animator = Get<Animator>();
        NetAnimator = Get<NetworkAnimator>();
    }

    /// <summary>Every other client will look it up among the shipped sounds, and must not be led out of them.</summary>
    static bool IsSoundName(string url) => !url.StartsWith('/') && !url.Contains("..") && url.AsSpan().IndexOfAny('\\', ':') < 0;

    static bool MayRelay(string? url, Vector3 position, float changeRate) =>
        IsSoundName(url ?? "") && float.IsFinite(position.LengthSquared()) && float.IsFinite(changeRate);

    [Command]
    void OnCmd_BroadcastPlayAudio(int audioId, string? url, Vector3 position, float changeRate)
    {
        if (MayRelay(url, position, changeRate)) Rpc_PlayAudio(audioId, url, position, changeRate);
    }

    [Command]
    void OnCmd_BroadcastPlaySelfAudio(int audioId, string? url, float changeRate)
    {
        if (MayRelay(url, Vector3.Zero, changeRate)) Rpc_PlaySelfAudio(audioId, url, changeRate);
    }

    [ClientCall]
    void OnRpc_PlayAudio(int audioId, string? url, Vector3 position, float changeRate)
    {
        if (!HasAuthority) PlayHere(audioId, url, null, position, changeRate);
    }

    [ClientCall]
    void OnRpc_PlaySelfAudio(int audioId, string? url, float changeRate)
    {
        if (!HasAuthority) PlayHere(audioId, url, Transform, Vector3.Zero, changeRate);
    }

    void PlayHere(int audioId, string? url, Transform? parent, Vector3 at, float changeRate)
    {
        if (audioId < 1 && string.IsNullOrEmpty(url)) return;
        audioPlayer ??= AudioMgr.instance?.GetAudioPlayCacheComFromPool();
        audioPlayer?.PlayAudio(audioId, StateTrackType.SELF, url, parent, (int)at.X, (int)at.Y, (int)at.Z, changeRate);
    }
}
