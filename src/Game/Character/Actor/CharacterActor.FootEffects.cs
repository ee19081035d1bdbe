using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Engine;
using Tavrin.Skills;

namespace Tavrin.Character;

public sealed partial class CharacterActor
{
    readonly Dictionary<string, SceneObject> m_EffectDic = [];
    SceneObject? m_FootEffectParent;

    /// <summary>Shows an effect under the feet while they are on the ground.</summary>
    public void insertFootEffect(string path)
    {
        if (m_EffectDic.ContainsKey(path) || !m_FootEffectParent.IsAlive()) return;
        BattleEffectManager.PlayEffectFullPathAsync(path, -1, Keep, m_FootEffectParent.Transform);

        void Keep(SceneObject? effect)
        {
            if (effect == null) return;
            effect.Name = path;
            if (m_FootEffectParent.IsAlive() && m_EffectDic.TryAdd(path, effect)) SkillEffects.Hang(effect, m_FootEffectParent.Transform);
            else BattleEffectManager.RecyleEffect(effect);
        }
    }

    public void removeFootEffect(string path)
    {
        if (m_EffectDic.Remove(path, out var effect) && effect.IsAlive()) BattleEffectManager.RecyleEffect(effect);
    }

    void _InitFootEffect() => m_FootEffectParent = new SceneObject("FootEffectParent", SceneObject);

    /// <summary>The bone comes with the avatar, later than the holder.</summary>
    void PlaceFootEffects()
    {
        if (!m_FootEffectParent.IsAlive()) _InitFootEffect();
        m_FootEffectParent?.Transform.SetParent(CharBone.GetBone(CharacterBonePartType.Footsteps) ?? Transform, keepLocal: true);
    }

    void _SetFootEffectShow(bool isShown) => m_FootEffectParent.SafeSetActive(isShown);
}
