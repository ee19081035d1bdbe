using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Network;
using Tavrin.Render;

namespace Tavrin.Character;

public sealed partial class CharacterActor
{
    const string AvatarName = "avatar";

    /// <summary>What a worn special item shows of itself while the body is hidden.</summary>
    const float HiddenSpecialAlpha = 0.5f;

    static readonly (CharEqpItemType Slot, AvatarPartType Part)[] wornParts =
    [
        (CharEqpItemType.Helmet, AvatarPartType.helmet),
        (CharEqpItemType.Armor, AvatarPartType.armor),
        (CharEqpItemType.Bag, AvatarPartType.bag),
    ];

    Action? CharEqpAvatarChangeUpdate;

    /// <summary>The avatar was ready before the rest of the client side, as happens when all its parts are in the pool.</summary>
    bool avatarIsWaiting;

    public CharacterBone CharBone { get; } = new();

    /// <summary>The dressed body. Null on a dedicated server.</summary>
    public AvatarChar? avatar { get; private set; }

    /// <summary>The node that holds body and animator. It turns into the direction of a sprint.</summary>
    public Transform? AvatarRoot => field.IsAlive() ? field : field = Transform.Find("avatarRoot");

    /// <inheritdoc cref="AvatarRoot"/>
    Transform? modelTrans => AvatarRoot;

    Transform? autoAimAnchor { get; set; }

    public bool clientAvatarRenderable { get; private set; } = true;

    public float clientavatarAlpha { get; private set; } = 1;

    /// <summary>The rows of <c>Avatar</c> that make up the body now: worn equipment, clothes, the uniform of Team battle, and defaults for the rest.</summary>
    public int[] combineAvatarAndEquip()
    {
        var data = Core.CharData;
        var outfit = new Outfit();
        foreach (var (slot, part) in wornParts)
            if (data.GetEqpDataOrin(slot) is { } worn) outfit.Put(part, worn.ItemID);

        if (data.GetEqpDataOrin(CharEqpItemType.Special) == null)
        {
            foreach (var id in data.avatartProjectDic.GetValueOrDefault(data.curUseIndex) ?? []) outfit.Offer(id);
            foreach (var item in data.avatartProjectItemDic.GetValueOrDefault(data.curUseIndex) ?? []) outfit.Offer(item.ConfigId);
        }
        Uniform.PutOn(outfit, Uniform.IsOurs(Core));
        return outfit.Complete(data.curSex);
    }

    /// <summary>Dresses the body anew.</summary>
    public void AvatarChanged()
    {
        if (avatar.IsAlive()) avatar.CoverAllParts(combineAvatarAndEquip(), UpdateWeaponMgr);
    }

    /// <summary>Dresses the body anew, and calls back once that is on screen.</summary>
    public void AvatarChangedAndAction(Action? action)
    {
        CharEqpAvatarChangeUpdate = action;
        AvatarChanged();
    }

    /// <summary>The body has been rebuilt: whatever hangs on its bones takes hold again.</summary>
    void UpdateWeaponMgr()
    {
        CharBone.Rebind(AvatarRoot, AvatarName);
        var hasOtherSkeleton = aimIK != null && aimIK.Aimed != CharBone.GetBone(CharacterBonePartType.Head);
        if (hasOtherSkeleton) BindToSkeleton();
        m_WeaponsManger?.UpdateAvatar();
        var action = CharEqpAvatarChangeUpdate;
        CharEqpAvatarChangeUpdate = null;
        action?.Invoke();
    }

    public void findAutoAimAnchor()
    {
        if (avatar.IsAlive()) autoAimAnchor = CharBone.GetBone(CharacterBonePartType.Head);
    }

    public void HideSelfBody()
    {
        if (avatar.IsAlive()) avatar.SceneObject.Active = false;
    }

    public void SetRenderAlpha(float alpha)
    {
        if (!avatar.IsAlive()) return;
        clientavatarAlpha = alpha;
        avatar.SetRenderAlpha(alpha);
        Core.ItemNetComp.CallNodeCharacterAlphaChange(alpha);
    }

    public void SetRenderable(bool isShown)
    {
        if (!avatar.IsAlive()) return;
        clientAvatarRenderable = isShown;
        avatar.SetRenderEnable(isShown, isForce: false);
        Core.ItemNetComp.CallNodeCharacterAlphaChange(isShown ? clientavatarAlpha : HiddenSpecialAlpha);
        EventCenter.targetFire(this, Events.CLIENT_CHARACTER_ACTOR_RENDERER_CHANGE, isShown);
    }

    /// <summary>The rim light of somebody who cannot be hurt.</summary>
    public void SetRenderRim(bool isOn)
    {
        if (avatar.IsAlive()) avatar.SetRenderRim(isOn);
    }

    /// <summary>Shows the body, unless the camera is inside it.</summary>
    public void SetVisble()
    {
        if (!IsAim && !NearWall) SetRenderable(true);
    }

    void recyleAvatarActor()
    {
        if (!avatar.IsAlive()) return;
        resetBoxCollider();
        AvatarManager.instance.ClearAvatar(avatar);
        avatar = null;
    }

    void CreateAvatar()
    {
        CharBone.Rebind(AvatarRoot, AvatarName);
        var layer = IsLocalPlayer ? ELayer.IgonreRaycast : ELayer.Damageable;
        SceneObject.SetLayerOfAll(layer);
        if (AvatarRoot == null) return;
        BlobShadow.AddTo(this);
        if (IsLocalPlayer) OwnRing.AddTo(this);
        avatar = AvatarManager.instance.CreateAvatarByAvatarRoot(AvatarRoot.SceneObject, combineAvatarAndEquip(), layer, afterAvatarInit, underBattle: true);
        Core.CharData.AddUseIndexChangeCB(() => OnClothesChanged(Events.ON_CLOTHES_USE_INDEX_CHANGED));
        Core.CharData.AddAvatarProjectChangeCB((_, _, _) => OnClothesChanged(Events.ON_CLOTHES_PROJECT_CHANGED));
        Core.CharData.AddAvatarItemChangeCB((_, _, _) => OnClothesChanged(Events.ON_CLOTHES_ITEM_CHANGED));
    }

    void OnClothesChanged(EventName notice)
    {
        AvatarChanged();
        EventCenter.targetFire(this, notice);
    }

    void afterAvatarInit()
    {
        if (IsDestroyed) return;
        avatarIsWaiting = !createLogiHasComplete;
        if (avatarIsWaiting) return;
        CharBone.Rebind(AvatarRoot, AvatarName);
        BindToSkeleton();
        m_WeaponsManger?.Init();
        Core.ItemNetComp.FirstRenderPlayerEquip();
        clientHasLoaderOver = true;
        Get<NetworkAnimator>()?.Resend();
        onAvatarLoadOver();
    }

    void BindToSkeleton()
    {
        setBoxCollider();
        initIKSystem();
        PlaceFootEffects();
    }
}
