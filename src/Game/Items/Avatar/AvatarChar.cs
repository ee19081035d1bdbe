using System.Collections;
using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;

namespace Tavrin.Items;

/// <summary>
/// Builds a visible body from rows of <c>Avatar</c>, as a suit or from loose parts, below an avatar root whose animator
/// moves it. Every completion that it is given is called once, when nothing is left to load. Scripts use it too.
/// </summary>
public sealed partial class AvatarChar : Component
{
    const string avatarRootPath = "Assets/GameAssets/Config/Avatar/avatarRoot.prefab";
    /// <summary>The name of the shown skeleton below the avatar root, where bones are looked up.</summary>
    const string SkeletonName = "avatar";
    /// <summary>New parts get this many frames to be posed before anybody is told.</summary>
    const int ChangeOverFrames = 5;

    public float curAlpha = 1;

    /// <summary>The outfit that was asked for, what is hidden included.</summary>
    readonly Dictionary<AvatarPartType, int> partIdCache = [];
    readonly CharacterBone charBone = new();
    bool inited;
    SceneObject? avatarRoot;
    Animator? avatarAnimtor;
    AnimatorRig? defaultAvatar;
    AvatarEmotes? emotes;
    AvatarShowcase? showcase;
    ELayer mlayer;
    CallBack? initOverCallBack;
    CallBack? changeAvatarCallBack;
    bool renderable = true;
    bool hasRim;
    bool isChangeOverAnnounced;

    /// <summary>The body is that of a character in a battle.</summary>
    public bool UnderBattle { get; private set; }

    public EAvatarShowType curType { get; private set; }

    bool IsChangePending => curType == EAvatarShowType.suitAvatar ? IsSuitLoading : inLoadPrograss || isChangeOverAnnounced;

    /// <summary>Starts with an avatar root of its own.</summary>
    public void Init(int[] partIds, ELayer layer, CallBack? initOverCallBack)
    {
        if (inited) return;
        var root = ResHelper.LoadGameObject(avatarRootPath, Transform);
        if (root == null) Log.logError("avata跟节点加载失败");
        InitWithAvatarRoot(root ?? new SceneObject("avatarRoot", SceneObject), partIds, layer, initOverCallBack, underBattle: false);
    }

    public void InitWithAvatarRoot(SceneObject root, int[] partIds, ELayer layer, CallBack? initOverCallBack, bool underBattle)
    {
        if (inited) return;
        inited = true;
        mlayer = layer;
        UnderBattle = underBattle;
        avatarRoot = root;
        avatarAnimtor = root.Get<Animator>();
        defaultAvatar = avatarAnimtor?.Rig;
        if (root != SceneObject) root.Transform.SetParent(Transform);
        root.Transform.LocalPosition = Vector3.Zero;
        emotes = new AvatarEmotes(this, root, avatarAnimtor, charBone);
        showcase = new AvatarShowcase(Transform, avatarAnimtor, charBone, emotes);
        InitCallBack(initOverCallBack);
        CoverAllParts(partIds, null);
    }

    /// <summary>Adds a completion for the next change-over. One that still waits is kept: a character's start may hang on it.</summary>
    public void InitCallBack(CallBack? callBack) => initOverCallBack = initOverCallBack - callBack + callBack;

    /// <summary>Replaces the whole outfit. Of several ids for one part, the last counts.</summary>
    public void CoverAllParts(int[] partIds, CallBack? callBack)
    {
        if (!BeginChange(callBack)) return;
        partIdCache.Clear();
        foreach (var id in partIds)
        {
            if (Configs.Avatar.TryGetValue(id, out var item)) partIdCache[(AvatarPartType)item.Part] = id;
        }
        if (partIdCache.TryGetValue(AvatarPartType.suit, out var suitId)) ShowSuit(suitId);
        else ShowLoose(partIds);
    }

    /// <summary>Puts one thing on. Under a suit it only waits for the suit to go, and so does the completion.</summary>
    public void ChangePartAsync(int avatarId, CallBack? callBack)
    {
        if (!Configs.Avatar.TryGetValue(avatarId, out var item) || !BeginChange(callBack)) return;
        var type = (AvatarPartType)item.Part;
        partIdCache[type] = avatarId;
        if (type == AvatarPartType.suit) ShowSuit(avatarId);
        else if (!partIdCache.ContainsKey(AvatarPartType.suit)) ChangeLoosePart(item);
    }

    /// <summary>Takes one thing off. What it hid stays away until the next <see cref="CoverAllParts"/>.</summary>
    /// <param name="part">An <see cref="AvatarPartType"/>.</param>
    public void RemovePart(int part, CallBack? callBack)
    {
        if (!BeginChange(callBack)) return;
        partIdCache.Remove((AvatarPartType)part);
        if (partIdCache.ContainsKey(AvatarPartType.suit)) return;
        if (curType == EAvatarShowType.looseAvatar) RemoveLoosePart((AvatarPartType)part);
        else ShowLoose([.. partIdCache.Values]);
    }

    public void SetRenderEnable(bool canRender, bool isForce)
    {
        if (canRender == renderable && !isForce) return;
        renderable = canRender;
        ApplyDisplayFlags();
    }

    public void SetRenderAlpha(float alpha)
    {
        if (avatarRoot == null || alpha == curAlpha) return;
        curAlpha = alpha;
        ApplyDisplayFlags();
    }

    public void SetRenderRim(bool rim)
    {
        hasRim = rim;
        ApplyDisplayFlags();
    }

    /// <inheritdoc cref="AvatarEmotes.Play(int, Action, bool, bool)"/>
    public void Play(int id, Action? action, bool canIsUI, bool isLoop) => emotes?.Play(id, action, canIsUI, isLoop);

    /// <inheritdoc cref="AvatarEmotes.Play(string, bool)"/>
    public void Play(string animationName, bool async) => emotes?.Play(animationName, async);

    /// <inheritdoc cref="AvatarEmotes.SkillPlay"/>
    public void SkillPlay(string animationName, bool blend) => emotes?.SkillPlay(animationName, blend);

    /// <inheritdoc cref="AvatarEmotes.ForgetSkill"/>
    public void ForgetSkill() => emotes?.ForgetSkill();

    /// <inheritdoc cref="AvatarEmotes.Stop"/>
    public void Stop() => emotes?.Stop();

    public void SetIdleAnimatioin(string animationName) => emotes?.SetIdleAnimatioin(animationName);

    /// <inheritdoc cref="AvatarEmotes.SetVFXCallBack"/>
    public void SetVFXCallBack(CallBack<SceneObject>? callback) => emotes?.SetVFXCallBack(callback);

    /// <inheritdoc cref="AvatarShowcase.SetAvatarWeapon"/>
    public void SetAvatarWeapon(int weaponId) => showcase?.SetAvatarWeapon(weaponId);

    /// <inheritdoc cref="AvatarShowcase.ReleaseWeapon"/>
    public void ReleaseWeapon() => showcase?.ReleaseWeapon();

    public Transform? GetCurWeapon() => showcase?.GetCurWeapon();

    /// <summary>Gives all models back. What still loads goes to the pool when it arrives, and no completion is called any more.</summary>
    internal void TearDown()
    {
        if (avatarRoot == null) return;
        ForgetListeners();
        if (isChangeOverAnnounced) TimerManager.instance.ClearTimer(OnChangeOverDue);
        emotes?.End();
        showcase?.ReleaseWeapon();
        DropSuit();
        DropLoose();
        curType = EAvatarShowType.none;
        avatarRoot = null;
        avatarAnimtor = null;
    }

    protected override void OnDestroyed() => TearDown();

    protected override void ForgetListeners()
    {
        initOverCallBack = changeAvatarCallBack = null;
        emotes?.ForgetListeners();
    }

    bool BeginChange(CallBack? callBack)
    {
        if (!avatarRoot.IsAlive()) return false;
        changeAvatarCallBack = changeAvatarCallBack - callBack + callBack;
        return true;
    }

    void ApplyDisplayFlags()
    {
        curSuitData?.SetRenderEnable(renderable);
        curSuitData?.SetRenderAlpha(curAlpha);
        curSuitData?.SetRenderRim(hasRim);
        foreach (var part in partDict.Values) ApplyDisplayFlags(part);
        foreach (var part in needClearPartArr) ApplyDisplayFlags(part);
        ShowCombinedOrParts();
    }

    void ApplyDisplayFlags(PartData part)
    {
        part.SetRenderEnable(renderable);
        part.SetRenderAlpha(curAlpha);
        part.SetRenderRim(hasRim);
    }

    /// <summary>Lets the root's animator find the bones of a new skeleton. The skeleton's own animator only carries its rig.</summary>
    void ResetAnimator(SceneObject skeleton)
    {
        var own = skeleton.Get<Animator>();
        own?.Enabled = false;
        CoroutineMgr.instance.StartCoroutine(RebindAtEndOfFrame(own?.Rig ?? defaultAvatar));
    }

    IEnumerator RebindAtEndOfFrame(AnimatorRig? rig)
    {
        yield return Wait.EndOfFrame;
        if (avatarAnimtor.IsAlive())
        {
            if (rig != null) avatarAnimtor.Rig = rig;
            avatarAnimtor.Rebind();
        }
        ChangeOver();
    }

    void AnnounceChangeOver()
    {
        isChangeOverAnnounced = true;
        TimerManager.instance.FrameOnce(ChangeOverFrames, OnChangeOverDue, coverBefore: true);
    }

    void OnChangeOverDue()
    {
        isChangeOverAnnounced = false;
        ChangeOver();
    }

    void ChangeOver()
    {
        if (!avatarRoot.IsAlive()) return;
        ApplyDisplayFlags();
        charBone.Rebind(avatarRoot.Transform, SkeletonName);
        showcase?.Hang();
        if (!IsChangePending) Complete();
    }

    void Complete()
    {
        // A completion may ask for the next change.
        var completions = initOverCallBack + changeAvatarCallBack;
        initOverCallBack = changeAvatarCallBack = null;
        completions?.Invoke();
    }
}
