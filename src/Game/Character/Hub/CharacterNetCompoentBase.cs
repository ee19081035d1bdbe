using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;
using Tavrin.View;

namespace Tavrin.Character;

/// <summary>
/// The base of a player's networked components. They run no life cycle of their own: each hook reaches them through
/// the <see cref="CharacterNetCore"/> beside them, in the order of the template.
/// </summary>
public abstract class CharacterNetCompoentBase : NetWorkBehaviourBase
{
    readonly List<uint> tempWatchIds = [];

    /// <summary>The hub of the same object, from the object's creation on.</summary>
    public CharacterNetCore Core { get; internal set; } = null!;

    [Obsolete(CharacterNetCore.OwnerIsUnclear, error: true)] public new Connection? Owner => Identity.Owner;

    /// <summary>Server: a spectator's soul has begun to watch this player.</summary>
    public virtual void onServerWatchSelfPlayerAdd(uint soulNetId) { }

    public virtual void onServerPlayerDisconnect() { }

    public virtual void onServerPlayerReconnect() { }

    public virtual void onServerPlayerDied() { }

    public virtual void onServerPlayerReborn() { }

    /// <summary>This client has loaded the character's logic and its figure.</summary>
    public virtual void onClientCreateOver() { }

    /// <summary>Server: calls back for each connected soul that watches this player. The callback may change who watches.</summary>
    public void ForeachAllWatchSelfPlayer(Action<CharacterSoul> callback) =>
        ForeachAllWatchSelfPlayer(callback, static (soul, action) => action(soul));

    /// <summary>The same with a value for the callback, which then needs no closure: for what runs at every hit.</summary>
    public void ForeachAllWatchSelfPlayer<T>(T value, Action<CharacterSoul, T> callback)
    {
        // A callback may start another walk, so each walk owns only its own stretch of the list.
        var start = tempWatchIds.Count;
        foreach (var id in Core.CharData.watchedPlayerList) tempWatchIds.Add(id);
        var end = tempWatchIds.Count;
        try
        {
            for (var i = start; i < end; i++)
            {
                var soul = CharacterManager.GetCharacterSoulServer(tempWatchIds[i]);
                if (soul.IsAlive() && soul.Owner != null) callback(soul, value);
            }
        }
        finally
        {
            tempWatchIds.RemoveRange(start, end - start);
        }
    }

    protected sealed override void OnServerStart() { }

    protected sealed override void OnServerStop() { }

    protected sealed override void OnClientStart() { }

    protected sealed override void OnClientStop() { }

    protected override void OnDestroyed() { }
}
