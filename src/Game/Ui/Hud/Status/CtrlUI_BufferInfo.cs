/*
 * Keeps a row of buff icons in step with the character on screen, with bufferDict as the record of
 * which buff ids have an icon. Events add, remove, activate and deactivate single icons, while
 * refreshView empties the row and rebuilds it from the synced lists when the local player is
 * created or the watched player changes. Icons come and go through addBufferShow and
 * removeBufferShow, which keep the dictionary and the prefab pool in agreement. RefreshSkillButton
 * reads the dictionary, so it has to run after the row has changed.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Buffs;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Ui;

/// <summary>The row of buffs above the health bar, newest first.</summary>
public sealed class CtrlUI_BufferInfo : CtrlUI_Base
{
    const string boxBufferUrl = "Assets/GameAssets/UI/Prefab/viewItems/boxBuffer.prefab";

    readonly Dictionary<int, BoxBuffer> bufferDict = [];
    UiRect boxBufferTr = null!;

    /// <summary>The button of the active buff skills. The HUD's script works it; this panel only says which there are.</summary>
    SceneObject skillButton = null!;

    /// <summary>What stands where the captions of the icons are, while an action takes its time.</summary>
    SceneObject timeBox = null!, cancelButton = null!;

    public override void onCreate()
    {
        base.onCreate();
        boxBufferTr = Find<UiRect>("BoxBuffer");
        skillButton = Find("BuffSkillBtn");
        timeBox = Find("TimeBox");
        cancelButton = Find("CancelBtn");
    }

    public override void onAddListener()
    {
        base.onAddListener();
        Listen(Events.BUFFER_LOCAL_PLAYER_ADD_BUFFER, localPlayerAddBuffer);
        Listen(Events.BUFFER_LOCAL_PLAYER_REMOVE_BUFFER, localRemoveBuffer);
        Listen(Events.BUFFER_LOCAL_PLAYER_ACTIVE_BUFFER, localPlayerActiveBuffer);
        Listen(Events.BUFFEBUFFER_LOCAL_PLAYER_DE_ACTIVE_BUFFERR_LOCAL_PLAYER_ACTIVE_BUFFER, localPlayerDeActiveBuffer);
    }

    public override void onUpdate()
    {
        base.onUpdate();
        // CtrlUI_TimeBox switches nodes of these same names, so the room is asked for anew in
        // every update instead of being told by an event.
        var hasRoom = !timeBox.Active && !cancelButton.Active;
        foreach (var icon in bufferDict.Values) icon.ShowCaption(hasRoom);
    }

    public override void setRecInfo() => setRecInfo(eCustomSelectType.Skill, boxBufferTr);

    public override void onLocalPlayerCreated()
    {
        base.onLocalPlayerCreated();
        refreshView();
    }

    /// <summary>
    /// The icons do not depend on the player's state, only the skill button does, so the row is not
    /// rebuilt here.
    /// </summary>
    public override void onLocalPlayerStateChange(EStateType type, ESubStateType subType) => RefreshSkillButton();

    public override void onWatchdPlayerChanged(uint netId)
    {
        base.onWatchdPlayerChanged(netId);
        refreshView();
    }

    public override void onDestory()
    {
        base.onDestory();
        clearAllBuffer();
    }

    public void refreshView()
    {
        clearAllBuffer();
        initView();
        RefreshSkillButton();
    }

    /// <summary>
    /// Reads the lists of the followed character if that is the local player, and those of the
    /// local soul otherwise. With neither at hand the row stays empty.
    /// </summary>
    void initView()
    {
        if (CharacterManager.GetLocalCharacter() is not { } followed) return;
        if (followed.IsLocalPlayer) Show(followed.Buffer.bufferList, followed.Buffer.activeBufferList);
        else if (CharacterManager.GetLocalCharacterSoul() is { } soul) Show(soul.bufferList, soul.activeBufferList);
    }

    /// <summary>
    /// The held buffs go first, because localPlayerActiveBuffer passes over an id that has no icon
    /// yet.
    /// </summary>
    void Show(SyncedList<int> held, SyncedList<int> active)
    {
        foreach (var id in held) addBufferShow(id);
        foreach (var id in active) localPlayerActiveBuffer(id);
    }

    void localPlayerAddBuffer(int id)
    {
        // Only a row that exists and has the flag at 0 stops here. An id without a row goes on and
        // is turned away by addBufferShow.
        if (ConfigHelper.getBufferItemCfg(id) is { UIActiveBoo: 0 }) return;
        addBufferShow(id);
        RefreshSkillButton();
    }

    void localRemoveBuffer(int id)
    {
        removeBufferShow(id);
        RefreshSkillButton();
    }

    void localPlayerActiveBuffer(int id)
    {
        if (bufferDict.GetValueOrDefault(id) is { cfg.UIActiveBoo: not 0 } icon) icon.OnActive();
    }

    void localPlayerDeActiveBuffer(int id) => bufferDict.GetValueOrDefault(id)?.OnDeActive();

    /// <summary>
    /// Adds at most one icon for an id: a second call logs a warning and changes nothing. A buff
    /// without a config row or with an empty icon name is left out, as is one for which the pool
    /// yields no box.
    /// </summary>
    void addBufferShow(int id)
    {
        if (bufferDict.ContainsKey(id))
        {
            Log.logWarning("buffer已显示", id);
            return;
        }
        if (ConfigHelper.getBufferItemCfg(id) is not { BuffIcon: not "" } row) return;
        if (PoolHelper.LoadPrefabFromPool(boxBufferUrl, boxBufferTr) is not { } made) return;
        Log.log("添加buffer显示", id);
        made.Transform.SetLocal(Vector3.Zero, Quaternion.Identity, Vector3.One);
        // First among its siblings, so adding 1, 2, 3 leaves them standing as 3, 2, 1.
        made.Transform.SiblingIndex = 0;
        var icon = bufferDict[id] = new BoxBuffer(made.Get<UiRect>()!, row);
        icon.OnShow();
    }

    void removeBufferShow(int id)
    {
        // The entry leaves the dictionary before the box goes back to the pool, so no later event
        // can reach a recycled icon through its id.
        if (!bufferDict.Remove(id, out var icon)) return;
        Log.log("移除buffer显示", id);
        icon.OnRemove();
        PoolHelper.RecylePrefabToPool(boxBufferUrl, icon.boxBuffer.SceneObject);
    }

    void clearAllBuffer()
    {
        // Walks a copy of the keys, since removeBufferShow takes entries out of the dictionary on
        // the way.
        foreach (var id in bufferDict.Keys.ToArray()) removeBufferShow(id);
    }

    void RefreshSkillButton()
    {
        // The pictures follow the dictionary's order, which is not promised to be the order in
        // which the buffs were gained.
        var skills = bufferDict.Values.Where(static icon => icon.cfg.TriggerType == (int)BEffectTriggerType.onUse).ToList();
        var isOnHisFeet = checkLocalPlayerState(EStateType.Alive) || checkLocalPlayerState(EStateType.Ready);
        skillButton.Active = skills.Count > 0 && isOnHisFeet;
        // One press uses them all.
        foreach (var (index, picture) in skillButton.Node("Icons").Transform.Children.Index())
        {
            // With two skills and three pictures, indexes 0 and 1 get a sprite and index 2 is
            // switched off.
            picture.SceneObject.Active = index < skills.Count;
            if (index < skills.Count) picture.SceneObject.Get<Image>()!.Sprite = skills[index].Picture;
        }
    }
}
