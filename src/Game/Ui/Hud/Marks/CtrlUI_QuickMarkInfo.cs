using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Social;
using Tavrin.View;
using Tavrin.World;

namespace Tavrin.Ui;

/// <summary>Lets the player mark places and things for his team, and shows the team's marks.</summary>
public sealed partial class CtrlUI_QuickMarkInfo : CtrlUI_Base
{
    const int CannotMarkText = 311;
    const int MostMetres = 800;
    const float LookSeconds = 0.2f;

    readonly MarkStore<MarkInfo> marks = new();
    readonly BattleCamera fpCamera = new();
    Transform recMarkPool = null!;

    ((int Id, Vector3? Place) Aim, double Due)? clicked;

    /// <summary>When to report next what the player looks at; null while nobody wants to know.</summary>
    double? nextLookTime;

    /// <summary>The kind of mark that stands for a row of QuickTag or for an item.</summary>
    static int getMarkId(int itemId) => QuickTags.IsTag(itemId) ? itemId : QuickTags.Item;

    public override void onCreate()
    {
        base.onCreate();
        recMarkPool = Find("recMarkPool").Transform;
        initUI();
    }

    public override void onAddListener()
    {
        base.onAddListener();
        ListenToButtons();
        Listen(Events.Switch_Realtime_Show_Mark, switchRealtimeShowMark);
        Listen(Events.Transfer_Quick_Mark, showOtherMark);
        Listen(Events.ROOM_STATE_CHANGE, (_, _) => marks.Clear()); // what was marked on the deck flies away with it
    }

    public override void onUpdate()
    {
        UpdateGestures();
        if (clicked is var ((id, place), due) && Time.Now >= due)
        {
            clicked = null;
            if (player is { IsLocalPlayer: true } actor) Mark(actor, id, place);
        }
        if (Time.Now >= nextLookTime) rayCastCheckItem();
    }

    public override void onLateUpdate()
    {
        foreach (var mark in marks.All)
            if (mark.Age() && player is { } actor && fpCamera.Current is { } camera) mark.refreshMarkinfo(actor.Transform.Position, camera);
    }

    /// <summary>Marks what lies under the crosshair. A phrase that leaves no mark is also said to the sky.</summary>
    /// <param name="markId">A row of QuickTag; −1 lets the thing decide.</param>
    public void rayCastChcek(bool isDoubleClick, int markId)
    {
        if (player is not { IsLocalPlayer: true } actor)
        {
            // Who watches has nothing to mark.
            if (Configs.QuickTag.GetValueOrDefault(markId)?.LeavesMark() == false) sendMarkMessage(CharacterManager.GetOwnNetId(), markId, default);
            return;
        }
        clicked = null;
        var (id, place) = Aim();
        if (isDoubleClick) id = QuickTags.Enemy;
        else if (markId >= 0) id = markId;
        Mark(actor, id, place);
    }

    /// <summary>Marks what lies under the crosshair now, unless a second click says in time that an enemy is there: his mates hear one thing, not two.</summary>
    public void Click(float secondsForSecond) => clicked = (Aim(), Time.Now + secondsForSecond);

    (int Id, Vector3? Place) Aim() => fpCamera.LooksAt(out var hit) ? (IdOf(hit.SceneObject), hit.Point) : (QuickTags.Place, null);

    void Mark(CharacterActor actor, int id, Vector3? place)
    {
        if (place == null && Configs.QuickTag.GetValueOrDefault(id)?.LeavesMark() != false)
        {
            Log.log("检测不到碰撞体");
            Refuse();
            return;
        }
        showMarkInfo(actor.NetId, id, place ?? default);
        sendMarkMessage(actor.NetId, id, place ?? default);
    }

    /// <param name="itemId">A row of QuickTag, or an item.</param>
    internal void showMarkInfo(uint netId, int itemId, Vector3 position)
    {
        var markId = getMarkId(itemId);
        Log.log("标记id", markId, itemId);
        if (!Configs.QuickTag.TryGetValue(markId, out var kind))
        {
            Log.logError("快捷标记表id有误");
            return;
        }
        var isNeedCacheMark = markId != itemId || kind.LeavesMark();
        if (!isNeedCacheMark || !checkCanMark(netId, position)) return;

        marks.Take(netId, kind, () => new(loadMarkPrefab(markId), markId)).Set(itemId, position);
        if (markId is QuickTags.Enemy or QuickTags.Item) EventCenter.fire(Events.Send_To_Map_Mark, netId, markId, position);
        checkOverlay(markId, position);
    }

    static int IdOf(SceneObject thing)
    {
        if (thing.GetInParents<Item>() is { } item) return item.ItemId;
        var kind = thing.GetInParents<ICanCheck>()?.ClientBehaviourType;
        return kind == typeof(ExpressBox) ? QuickTags.DeathBox : kind == typeof(DecorateAirdrop) ? QuickTags.Airdrop : QuickTags.Place;
    }

    static void sendMarkMessage(uint netId, int itemId, Vector3 position) =>
        EventCenter.fire(Events.Quick_Mark, netId, itemId, position, !QuickTags.IsTag(itemId));

    static void Refuse() => LuaHelper.ShowFlowText(CannotMarkText);

    bool checkCanMark(uint netId, Vector3 position)
    {
        if (player is not { } actor || MathF.Floor(Vector3.Distance(actor.Transform.Position, position)) <= MostMetres) return true;
        if (netId == actor.NetId) Refuse();
        return false;
    }

    SceneObject loadMarkPrefab(int markId) =>
        ResHelper.LoadGameObject(markId == QuickTags.Item ? BATTLE_RES_PATH.ITEM_MARK : BATTLE_RES_PATH.QUICK_MARK, recMarkPool)!;

    /// <summary>A mark ends those of other kinds on the very same spot.</summary>
    void checkOverlay(int markId, Vector3 position)
    {
        foreach (var mark in marks.All)
            if (mark.markId != markId && Maths.Approximately(mark.pos, position)) mark.leftTime = 0;
    }

    /// <summary>The player's own marks were shown when he set them.</summary>
    void showOtherMark(uint netId, int itemId, Vector3 position, bool isItem)
    {
        Log.log("收到转发消息", netId, itemId, position);
        if (player is { } actor && !(actor.IsLocalPlayer && actor.NetId == netId)) showMarkInfo(netId, itemId, position);
    }

    void switchRealtimeShowMark(bool isOn) => nextLookTime = isOn ? Time.Now : null;

    void rayCastCheckItem()
    {
        nextLookTime = Time.Now + LookSeconds;
        if (player is not { } actor || !fpCamera.LooksAt(out var hit)) return;
        var item = hit.SceneObject.GetInParents<Item>();
        EventCenter.fire(Events.Realtime_Show_Mark, actor.NetId, item?.NetId ?? 0, item?.ItemId ?? 0, hit.Point);
    }
}
