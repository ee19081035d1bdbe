/*
 * Plays the animations, effects and sounds of a skill's stages on a client. Effects load
 * asynchronously, so the caller gets a handle at once and the dictionary entry under it tells the
 * load callback whether the effect is still wanted. Recycling removes that entry, whether or not
 * the effect has arrived. Effects are hung on a bone or on the HUD, looked up only once loading is
 * done.
 */
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Content;
using Tavrin.Engine;

namespace Tavrin.Skills;

// What the stages show on a client.
public sealed partial class SkillExpressionComp
{
    /// <summary>By handle; null while it loads.</summary>
    readonly Dictionary<int, SceneObject?> m_ClientEffectCacheDic = [];
    /// <summary>
    /// Raised before use, so the first handle is 1 and 0 stays free to mean that nothing plays.
    /// </summary>
    int m_ClientEffectGuid;

    public void ClientPlayAnimAction(string clipName)
    {
        if (Core.Actor.avatar.IsAlive()) Core.Actor.avatar.SkillPlay(clipName, blend: true);
    }

    /// <summary>An effect on the HUD is for the owner alone.</summary>
    /// <param name="milliseconds">With 0 it stays until <see cref="ClientRecycleEffect"/>.</param>
    /// <returns>Its handle; 0 if it does not play.</returns>
    public int ClientPlayEffect(string path, SkillExpressionEffectPointType point, int milliseconds)
    {
        if (point == SkillExpressionEffectPointType.UI && !IsOwner) return 0;
        var handle = ++m_ClientEffectGuid;
        // Must precede the load: the callback takes a missing key to mean that the effect was
        // recycled meanwhile, and gives it back.
        m_ClientEffectCacheDic[handle] = null;
        BattleEffectManager.PlayEffectFullPathAsync(path, milliseconds, effect =>
        {
            if (effect == null) return;
            effect.Name = path;
            // Without a parent the effect goes back too, and the entry stays null until the handle
            // is recycled.
            if (m_ClientEffectCacheDic.ContainsKey(handle) && ParentOf(point) is { } parent)
            {
                m_ClientEffectCacheDic[handle] = effect;
                SkillEffects.Hang(effect, parent);
            }
            else BattleEffectManager.RecyleEffect(effect);
        });
        return handle;
    }

    /// <summary>One that is still loading is never shown.</summary>
    public void ClientRecycleEffect(int handle)
    {
        if (m_ClientEffectCacheDic.Remove(handle, out var effect)) BattleEffectManager.RecyleEffect(effect);
    }

    /// <returns>The play id.</returns>
    public int ClientPlayAudio(string path, int settingId) => Core.Actor.PlaySound(settingId, path);

    void ClientStopAnimAction()
    {
        if (Core.Actor.avatar.IsAlive()) Core.Actor.avatar.ForgetSkill();
        // SkillParabolic plays the aiming state directly on the animator, so it is left here by
        // name.
        if (Core.Actor.m_Animator.IsAlive()) Core.Actor.m_Animator.LeaveStates(AnimHelper.UpperLayer, "SkillUpper", SkillParabolic.AimState);
    }

    Transform? ParentOf(SkillExpressionEffectPointType point)
    {
        // Loading may outlast the character, and Core is reached through this component.
        if (!m_SkillRoleSyncComp.IsAlive()) return null;
        var bones = Core.Actor.CharBone;
        return point switch
        {
            SkillExpressionEffectPointType.UI => LuaHelper.CallGetViewObj("ControlPlayerView")?.Transform,
            SkillExpressionEffectPointType.RIGHT_HAND => bones.GetBone(CharacterBonePartType.RightHand),
            SkillExpressionEffectPointType.LEFT_HAND => bones.GetBone(CharacterBonePartType.LeftHand),
            SkillExpressionEffectPointType.FOOT => bones.GetBone(CharacterBonePartType.Footsteps),
            SkillExpressionEffectPointType.RUN_FOOT => bones.GetBone(CharacterBonePartType.Footsteps)?.Find("FootEffectParent"),
            _ => bones.GetBone(CharacterBonePartType.Spine),
        };
    }
}
