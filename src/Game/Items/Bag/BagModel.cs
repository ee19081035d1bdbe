using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.World;

namespace Tavrin.Items;

/// <summary>
/// The client's picture of what the local or the watched player carries and has lying near him. It decides nothing: it
/// turns the server's records into rows, tells the screens by events, and answers what they ask before they send a command.
/// </summary>
public sealed partial class BagModel : Singleton<BagModel>
{
    const int BagTabText = 78;
    const int ClothesTabText = 80;

    readonly List<BagTabInfo> _BagTabInfoList = [];

    readonly Subscriptions listeners = new();

    /// <summary>The local player, or the one who is watched.</summary>
    static CharacterNetCore? Player => CharacterManager.GetLocalCharacter();

    /// <summary>Prepares the model for a battle: the tabs, the default clothes, the capacity.</summary>
    public void Test()
    {
        _BagTabInfoList.Add(new BagTabInfo { index = BagShowType.Bag, itemType = LanguageUtil.GetDescTextByKey(BagTabText) });
        _BagTabInfoList.Add(new BagTabInfo { index = BagShowType.Clothes, itemType = LanguageUtil.GetDescTextByKey(ClothesTabText) });
        ConfigsHelper.ReadDefaultAvatars(defaultAvatarDic);
        _UpdateBagBear();
    }

    public List<BagTabInfo> GetBagTabInfoList() => _BagTabInfoList;

    public void AddEventListener()
    {
        listeners.Add(Events.UpdateNeighboursGoods, _ChangeNearItemList);
        listeners.Add(Events.MSG_AUTOPICKUP_LIST, _UpdateNearHightList);
        listeners.Add(Events.CLIENT_END_BATTLE, OnBattleEnd);
        // Whoever comes back to a battle may stand on goods already.
        Player?.Get<GoodsGridChecker>()?.UpdateNeighbourGoods();
    }

    public void RemoveEventListener() => listeners.Clear();

    public void OnBattleEnd() => ResetData();

    /// <summary>Empties the model, and tells nobody.</summary>
    public void ResetData()
    {
        ForgetCarried();
        ForgetNearGoods();
        _ClothesList.Clear();
        _BagTabInfoList.Clear();
        defaultAvatarDic.Clear();
        isAutoPickBoo = true;
        isAutoPickPlayerBoo = false;
        Log.log("背包数据清理，暂时用警告，确认清理了。");
    }

    /// <summary>Empties bag and equipment, and tells nobody: for whoever feeds them anew.</summary>
    public void ForgetCarried()
    {
        ForgetEntries();
        _BagGrendeAndNearweaponList.Clear();
        foreach (var record in Records) record.Reset();
    }

    /// <summary>The table that an item comes from.</summary>
    public BagItemType GetItemTypeByID(int itemID)
    {
        if (Configs.ItemIdx.TryGetValue(itemID / 100_000, out var kind))
            return Enum.TryParse<BagItemType>(kind.ExcelName, out var type) ? type : BagItemType.none;
        EngineLog.Error($"itemID:{itemID} is error");
        return BagItemType.none;
    }
}
