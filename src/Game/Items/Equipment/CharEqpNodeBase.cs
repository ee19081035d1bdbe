using Tavrin.App;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Engine;

namespace Tavrin.Items;

/// <summary>
/// Mirrors one equipment slot of a character on a client: it turns the slot's record into a controller and a model, and
/// hands them to the <see cref="WeaponsManger"/>. It sends nothing to the server.
/// </summary>
public class CharEqpNodeBase
{
    public CharEqpItemType EqpType;
    public CharacterNetCore CharCore = null!;

    /// <summary>The slots whose models must be there before this one's is loaded, and those that wait for this one.</summary>
    List<CharEqpItemType>? dependTypes;
    List<CharEqpItemType>? beDependTypes;
    /// <summary>The path of the model that is loaded or loading.</summary>
    string curModelUrl = "";
    /// <summary>Counts the models that were given up. One that arrives under an earlier count goes back to the pool.</summary>
    int modelRequest;
    bool hasReportedFirstLoad;

    /// <summary>The model has arrived and was handed over.</summary>
    public bool HasLoaderOver { get; private set; }

    /// <summary>The net id of the item that it shows; 0 for none.</summary>
    public uint curNetId { get; private set; }

    public SceneObject? curModel { get; private set; }

    /// <summary>Null once the character is going.</summary>
    protected WeaponsManger? Weapons => CharCore.IsAlive() && CharCore.Actor.IsAlive() ? CharCore.Actor.m_WeaponsManger : null;

    /// <summary>It is the local player's, and he has started: what comes now, he has picked up.</summary>
    protected bool IsPickedUpByLocalPlayer => CharCore.IsLocalPlayer && CharCore.Actor.ClientHasLoadOver;

    protected bool IsOwnOrWatched => CharCore.IsLocalPlayer || CharCore.CharData.isBeWatchByLocal;

    public virtual void OnCreate() { }

    public virtual void OnEqpAdd(CharEqpItemBase itemData) => setCurItemId(itemData);

    /// <summary>The slot's record was set anew.</summary>
    public void OnEqpChange(CharEqpItemBase itemData)
    {
        if (itemData.NetID == curNetId)
        {
            OnEqpDataChange(itemData);
            return;
        }
        setCurItemId(itemData);
        OnEqpSwap(itemData);
    }

    /// <summary>Another item fills the slot.</summary>
    public virtual void OnEqpSwap(CharEqpItemBase itemData) { }

    /// <summary>The same item has changed.</summary>
    public virtual void OnEqpDataChange(CharEqpItemBase itemData) { }

    public virtual void OnChangeAlpha(float alpha) { }

    /// <param name="itemData">Null when all slots were emptied at once.</param>
    public virtual void OnRemove(CharEqpItemBase? itemData) => clearCurItemId();

    public virtual void OnDestory() => clearCurItemId();

    public void setCurItemId(CharEqpItemBase itemData) => curNetId = itemData.NetID;

    public void clearCurItemId() => curNetId = 0;

    public T? getSelfEqpData<T>() where T : CharEqpItemBase => CharCore.IsAlive() ? CharCore.CharData.GetEqpData<T>(EqpType) : null;

    public void setLoadDependType(CharEqpItemType type) => AddOnce(dependTypes ??= [], type);

    public void setLoadBeDependType(CharEqpItemType type) => AddOnce(beDependTypes ??= [], type);

    /// <summary>Loads the model, unless one that it depends on is still missing.</summary>
    public void BeginLoadModel()
    {
        if (dependTypes?.Exists(type => CharCore.ItemNetComp.GetEqpNode(type) is not { HasLoaderOver: true }) != true) loadModel();
    }

    /// <summary>The path of the model; empty for none.</summary>
    protected virtual string setModelUrl() => "";

    protected virtual void onModelLoadOver(bool isSuccess, SceneObject? model)
    {
        if (isSuccess) setLoadState(true);
    }

    /// <summary>Gives the model back, and gives up one that is on its way.</summary>
    protected void recyleModel()
    {
        modelRequest++;
        setLoadState(false);
        if (curModel != null) PoolHelper.RecylePrefabToPool(curModelUrl, curModel);
        curModel = null;
        curModelUrl = "";
    }

    /// <summary>
    /// A character starts when the models of his first weapons and scopes are there. Each of their nodes says so once,
    /// also when its model is missing or no longer wanted.
    /// </summary>
    protected void ReportFirstLoad()
    {
        if (hasReportedFirstLoad || !CharCore.IsAlive()) return;
        hasReportedFirstLoad = true;
        CharCore.ItemNetComp.OnItemLoadOver();
    }

    static void AddOnce(List<CharEqpItemType> types, CharEqpItemType type)
    {
        if (!types.Contains(type)) types.Add(type);
    }

    void loadModel()
    {
        var url = setModelUrl();
        if (url == "" || url == curModelUrl) return;
        recyleModel();
        curModelUrl = url;
        var request = modelRequest;
        PoolHelper.LoadPrefabFromPoolAsync(url, model =>
        {
            if (request != modelRequest)
            {
                PoolHelper.RecylePrefabToPool(url, model);
                return;
            }
            curModel = model;
            model.SafeSetActive(true);
            onModelLoadOver(model != null, model);
        });
    }

    void setLoadState(bool flag)
    {
        HasLoaderOver = flag;
        if (!flag || beDependTypes == null) return;
        foreach (var type in beDependTypes) CharCore.ItemNetComp.GetEqpNode(type)?.BeginLoadModel();
    }
}
