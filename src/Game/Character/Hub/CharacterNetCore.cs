using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Buffs;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Net;
using Tavrin.Skills;

namespace Tavrin.Character;

/// <summary>
/// The hub of a player object, human or bot. It knows the object's components, and hands its life cycle and the
/// player's events to each of them, in the order of the template.
/// </summary>
public sealed partial class CharacterNetCore : NetWorkBehaviourBase
{
    readonly List<CharacterNetCompoentBase> netCompArr = [];
    readonly Dictionary<Type, CharacterNetCompoentBase?> compCache = [];
    bool hasInit;

    // Every player template carries these.
    public BufferSyncComp Buffer { get; private set; } = null!;
    public CharacterData CharData { get; private set; } = null!;
    public CharacterDataOwner CharDataOwner { get; private set; } = null!;
    public CharacterActor Actor { get; private set; } = null!;
    public ItemSyncComp ItemNetComp { get; private set; } = null!;
    public SyncComp SyncNetComp { get; private set; } = null!;
    public EffectSyncComp EffectComp { get; private set; } = null!;
    public CharStateSyncComp StateComp { get; private set; } = null!;
    public GameNetworkServerGridChecker CheckerComp { get; private set; } = null!;

    /// <summary>Server: the team that the player has joined; null in a solo match and in training.</summary>
    public TeamModel? teamModel { get; set; }

    /// <summary>Finds the components, once. The object's creation does it by itself.</summary>
    public void InitComp()
    {
        if (hasInit) return;
        hasInit = true;
        GetBaseNetCoreComp();
        SetNetCompNetCore();
    }

    /// <summary>Server: says who the player is, before the object is spawned.</summary>
    public void InitDataForServer(CreatePlayerMessage data)
    {
        CharData.Init(data);
        CharDataOwner.Init(data);
        Buffer.Init(data);
        GetNetComponent<SkillRoleSyncComp>()?.initSkillData(data);
    }

    /// <summary>A component that not every player has. A miss is remembered too.</summary>
    public T? GetNetComponent<T>() where T : CharacterNetCompoentBase
    {
        if (!compCache.TryGetValue(typeof(T), out var component)) compCache[typeof(T)] = component = Get<T>();
        return (T?)component;
    }

    /// <summary>Client: shows or hides the figure.</summary>
    public void SetVisible(bool visible) => Actor?.SetRenderable(visible);

    public void OnServerPlayerDied() => TellComponents(static component => component.onServerPlayerDied());

    public void OnServerPlayerReborn() => TellComponents(static component => component.onServerPlayerReborn());

    public void OnServerPlayerDisconnect() => TellComponents(static component => component.onServerPlayerDisconnect());

    public void OnServerPlayerReconnect() => TellComponents(static component => component.onServerPlayerReconnect());

    public void onClientCreateOver() => TellComponents(static component => component.onClientCreateOver());

    public void onWatchSelfPlayerAdd(uint soulNetId)
    {
        Log.log("当被观战数据更新", soulNetId);
        TellComponents(component => component.onServerWatchSelfPlayerAdd(soulNetId));
    }

    protected override void OnCreated() => InitComp();

    void GetBaseNetCoreComp()
    {
        CharData = Get<CharacterData>()!;
        CharDataOwner = Get<CharacterDataOwner>()!;
        Actor = Get<CharacterActor>()!;
        ItemNetComp = Get<ItemSyncComp>()!;
        SyncNetComp = Get<SyncComp>()!;
        EffectComp = Get<EffectSyncComp>()!;
        StateComp = Get<CharStateSyncComp>()!;
        CheckerComp = Get<GameNetworkServerGridChecker>()!;
        Buffer = Get<BufferSyncComp>()!;
    }

    void SetNetCompNetCore()
    {
        SceneObject.GetAll(netCompArr);
        foreach (var component in netCompArr) component.Core = this;
    }

    void TellComponents(Action<CharacterNetCompoentBase> hook)
    {
        foreach (var component in netCompArr) hook(component);
    }
}
