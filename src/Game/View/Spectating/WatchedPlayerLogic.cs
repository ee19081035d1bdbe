using Tavrin.App;
using Tavrin.Character;

namespace Tavrin.View;

/// <summary>The logic of a character that appears while this client spectates it: its clothes and buffs count as the local player's.</summary>
public sealed class WatchedPlayerLogic(CharacterActor owner) : PlayerLogic(owner)
{
    /// <summary>An actor keeps its logic when the spectator moves on.</summary>
    bool IsWatched => Owner.Core.CharData.isBeWatchByLocal;

    protected override void OnAddActorEventListener()
    {
        base.OnAddActorEventListener();
        Listeners.Add(Owner, Events.ON_CLOTHES_ITEM_CHANGED, OnClothesChanged);
        Listeners.Add(Owner, Events.ON_CLOTHES_USE_INDEX_CHANGED, OnClothesChanged);
        Listeners.Add(Owner, Events.ON_CLOTHES_PROJECT_CHANGED, OnClothesChanged);
        Listeners.Add(Owner, Events.ON_ADD_BUFFER, OnAddBuffer);
        Listeners.Add(Owner, Events.ON_REMOVE_BUFFER, OnRemoveBuffer);
    }

    static void OnClothesChanged() => EventCenter.fire(Events.CLIENT_LOCALpLAYER_CLOSE_CHANGE);

    void OnAddBuffer(int newItem)
    {
        if (IsWatched) EventCenter.fire(Events.BUFFER_LOCAL_PLAYER_ADD_BUFFER, newItem);
    }

    void OnRemoveBuffer(int oldItem)
    {
        if (IsWatched) EventCenter.fire(Events.BUFFER_LOCAL_PLAYER_REMOVE_BUFFER, oldItem);
    }
}
