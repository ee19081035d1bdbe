using System.Collections;
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Items;

/// <summary>What the lobby's figure holds: a weapon, which it shows off now and then.</summary>
public sealed class AvatarShowcase(Transform body, Animator? avatarAnimtor, CharacterBone charBone, AvatarEmotes emotes)
{
    const float NoWeaponHold = -1;

    static readonly Vector3 arrowInHand = new(-0.5f, -0.06f, -0.04f);
    static readonly Vector3 arrowInHandEuler = new(7.1f, -94.9f, 5.9f);

    int curWeaponId;
    SceneObject? curWeapon;
    SceneObject? arrowObj;
    Routine? randomShowAnimationCoroutine;
    /// <summary>Counts the weapons that were put away. A model that arrives for one of them goes back to the pool.</summary>
    int showcaseRequest;

    string WeaponPath => ItemConfigUtils.GetItemConfigModelUrl(curWeaponId) ?? "";

    /// <param name="weaponId">0 for none.</param>
    public void SetAvatarWeapon(int weaponId)
    {
        if (weaponId == curWeaponId) return;
        ReleaseWeapon();
        curWeaponId = weaponId;
        if (weaponId == 0) return;
        if (BattleHelper.IsBowSpecialType(weaponId)) LoadShowcaseModel(ItemConfigUtils.GetArrowModelURL(weaponId), arrow => arrowObj = arrow);
        if (WeaponPath != "") LoadShowcaseModel(WeaponPath, ShowWeapon);
    }

    /// <summary>Takes the weapon away. Its id is remembered: asking for the same one next does nothing.</summary>
    public void ReleaseWeapon()
    {
        showcaseRequest++;
        randomShowAnimationCoroutine?.Stop();
        if (arrowObj != null) GiveBack(ItemConfigUtils.GetArrowModelURL(curWeaponId), arrowObj);
        if (curWeapon != null) GiveBack(WeaponPath, curWeapon);
        arrowObj = curWeapon = null;
        if (avatarAnimtor.IsAlive()) avatarAnimtor.SetFloat(AnimHelper.weaponTypeFloatHashId, NoWeaponHold);

        static void GiveBack(string path, SceneObject model)
        {
            if (model.IsAlive()) model.SetLayerOfAll(ELayer.Default);
            PoolHelper.RecylePrefabToPool(path, model);
        }
    }

    public Transform? GetCurWeapon()
    {
        if (curWeapon == null) Log.logError("未获取到当前装备的武器");
        return curWeapon?.Transform;
    }

    void LoadShowcaseModel(string path, Action<SceneObject> hold)
    {
        var request = showcaseRequest;
        PoolHelper.LoadPrefabFromPoolAsync(path, model =>
        {
            if (model == null || request != showcaseRequest)
            {
                PoolHelper.RecylePrefabToPool(path, model);
                return;
            }
            model.SetLayerOfAll(ELayer.UIModel);
            hold(model);
            Hang();
        });
    }

    void ShowWeapon(SceneObject model)
    {
        curWeapon = model;
        var display = WeaponDisplay.Of(curWeaponId);
        if (display.IdleClip != "") emotes.SetIdleAnimatioin(display.IdleClip);
        if (display.ShowClips.Length > 0) randomShowAnimationCoroutine = CoroutineMgr.instance.StartCoroutine(ShowOffNowAndThen(display));
    }

    /// <summary>Runs again at each change-over: a model may arrive before the body, and a suit has hands of its own.</summary>
    public void Hang()
    {
        if (arrowObj.IsAlive()) HangOn(arrowObj, CharacterBonePartType.RightHand, arrowInHand, arrowInHandEuler, 1);
        if (!curWeapon.IsAlive()) return;
        var display = WeaponDisplay.Of(curWeaponId);
        HangOn(curWeapon, display.Bone, display.Offset, display.Euler, display.Scale);

        void HangOn(SceneObject model, CharacterBonePartType part, Vector3 position, Vector3 euler, float scale)
        {
            var bone = charBone.GetBone(part);
            model.ShowBelow(bone ?? body, position, euler, scale);
            model.Active = bone != null || part == CharacterBonePartType.None;
        }
    }

    IEnumerator ShowOffNowAndThen(WeaponDisplay display)
    {
        Util.GetMinMaxFromArray(display.IntervalSeconds, out var least, out var most, 0);
        while (true)
        {
            emotes.PlayWhenLoaded(display.ShowClips[Randoms.Range(0, display.ShowClips.Length)], "");
            yield return Wait.Seconds(Randoms.Range(least, most));
        }
    }
}
