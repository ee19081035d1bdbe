using System.Numerics;
using Tavrin.Battle;
using Tavrin.Engine;

namespace Tavrin.Skills;

/// <summary>Pooled things that hang on the objects of a skill.</summary>
static class SkillEffects
{
    /// <summary>Shows it only once it is in its place, so that no burst begins where it last was.</summary>
    public static void Hang(SceneObject effect, Transform parent)
    {
        effect.Active = false;
        effect.Transform.SetParent(parent, keepLocal: true);
        effect.Transform.SetLocal(Vector3.Zero, Quaternion.Identity, Vector3.One);
        effect.Active = true;
    }

    /// <summary>Loads a template onto an object; should that have gone meanwhile, back it goes.</summary>
    /// <param name="milliseconds">With 0 it stays until <see cref="RecycleAll"/>.</param>
    public static void Play(string path, Transform parent, int milliseconds) => BattleEffectManager.PlayEffectFullPathAsync(path, milliseconds, effect =>
    {
        if (effect == null) return;
        effect.Name = path;
        if (parent.IsAlive()) Hang(effect, parent);
        else BattleEffectManager.RecyleEffect(effect);
    });

    /// <summary>For an object that has no children but what <see cref="Play"/> gave it.</summary>
    public static void RecycleAll(Transform parent)
    {
        for (var i = parent.ChildCount - 1; i >= 0; i--) BattleEffectManager.RecyleEffect(parent.GetChild(i).SceneObject);
    }
}
