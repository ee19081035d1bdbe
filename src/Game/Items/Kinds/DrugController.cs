using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Items;

/// <summary>What the tables say of medicine or food, and its model in the hand of whoever uses it.</summary>
public sealed class DrugController(int configId) : BaseController(configId)
{
    internal const int BananaId = 40401001;
    const int GoldenBananaId = 40402004;
    const int IcedBananaId = 40402005;

    public int BuffId;
    /// <summary>Seconds that the use takes.</summary>
    public float CostTime;
    public DrugType _DrugType;
    /// <summary>The row's <c>Type</c>.</summary>
    public int Type;
    /// <summary>The share of his speed that the user loses meanwhile.</summary>
    public float ReduceRate;
    public Transform? handRoot;
    public SceneObject? showObj;

    string modelUrl = "";

    public bool IsBandage => ConfigId == Const.BandageId;

    public bool IsBananaAnim => ConfigId is BananaId or GoldenBananaId or IcedBananaId;

    public override void DataInit()
    {
        if (!Configs.Battle_Bag.TryGetValue(ConfigId, out var row)) return;
        BuffId = row.BuffId;
        CostTime = row.CastTime / 1000f;
        Type = row.Type;
        ReduceRate = row.SpeedPenalty / 100f;
        modelUrl = row.ModelUrl;
        _DrugType = row.Type switch
        {
            (int)BattleItemType.Power => DrugType.Popcan,
            (int)BattleItemType.Drug => DrugType.Bandage,
            (int)BattleItemType.Egg => DrugType.FlyEgg,
            (int)BattleItemType.Food => DrugType.HpFood,
            (int)BattleItemType.EnergyFood => DrugType.SpFood,
            _ => _DrugType,
        };
    }

    /// <summary>The seconds that its use takes a player, with his buffs.</summary>
    public float UseSeconds(CharacterDataOwner user)
    {
        var change = user.GetItemUseTimeChange((BattleItemType)Type);
        var seconds = CostTime * (1 + change);
        if (AppConst.DebugModelBoo) Log.log($"被动技能系统：使用物品原本时间 = {CostTime},变化比例 = {change}，最终时间 = {seconds}");
        return seconds;
    }

    /// <summary>Puts the model into a hand, once it is loaded.</summary>
    public void Equip(Transform root)
    {
        handRoot = root;
        if (modelUrl.Length > 0) PoolHelper.LoadPrefabFromPoolAsync(modelUrl, Equiped);
    }

    public void Equiped(SceneObject? model)
    {
        if (model == null) return;
        // The use may have ended, or begun again, while the model loaded.
        if (!handRoot.IsAlive() || showObj != null)
        {
            PoolHelper.RecylePrefabToPool(modelUrl, model);
            return;
        }
        var (position, euler) = ConfigId switch
        {
            BananaId => (new Vector3(-0.14f, 0.15f, -0.03f), new Vector3(31, 347, 271)),
            GoldenBananaId or IcedBananaId => (new Vector3(-0.18f, 0.11f, -0.08f), new Vector3(65, 106, 131)),
            _ => (new Vector3(-0.06f, -0.09f, 0.2f), new Vector3(0, -90, 0)),
        };
        showObj = model;
        model.Transform.SetParent(handRoot);
        model.Transform.SetLocal(position, Maths.Euler(euler), Vector3.One);
        ShowAsHeld(model, isHeld: true);
        model.Active = true;
        model.SetRenderVisible(true);
    }

    public void UnEquip()
    {
        if (showObj.IsAlive()) ShowAsHeld(showObj, isHeld: false);
        PoolHelper.RecylePrefabToPool(modelUrl, showObj);
        showObj = null;
        handRoot = null;
    }

    /// <summary>On the ground a model is oversized, to be seen from afar. Its second child fits the fist.</summary>
    static void ShowAsHeld(SceneObject model, bool isHeld)
    {
        if (model.Find("held") is not { } held) return;
        held.Active = isHeld;
        model.Find("lying").SafeSetActive(!isHeld);
    }
}
