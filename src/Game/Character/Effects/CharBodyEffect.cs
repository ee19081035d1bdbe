using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Skills;

namespace Tavrin.Character;

/// <summary>An effect that goes with a character's body, and may end by itself.</summary>
public class CharBodyEffect(CharacterNetCore owner, string effectPath)
{
    readonly PooledEffect effect = new(effectPath);

    /// <summary>The milliseconds from a play to the end; below 1 it stays.</summary>
    public int autoRecyleTime { get; set; }

    public SceneObject? effectObj => effect.Shown;

    public void OnPlay() => OnPlay(owner.Transform.Position, owner.Transform.Rotation);

    /// <summary>Shows it at a place in the world. Should it load first, it keeps its offset from the character meanwhile.</summary>
    public void OnPlay(Vector3 position, Quaternion rotation)
    {
        var offset = position - owner.Transform.Position;
        if (effect.Restart()) Place(effect.Shown!);
        else effect.Load(Place);

        void Place(SceneObject shown)
        {
            shown.Transform.SetParent(owner.Transform);
            shown.Transform.SetPositionAndRotation(owner.Transform.Position + offset, rotation);
            shown.Get<SummonBase>()?.Master = owner.Transform;
            checkAutoRecyle();
        }
    }

    public void OnRemove()
    {
        TimerManager.instance.ClearTimer(autoRecyle);
        effect.Remove();
    }

    void checkAutoRecyle()
    {
        if (autoRecyleTime < 1) TimerManager.instance.ClearTimer(autoRecyle);
        else TimerManager.instance.Once(autoRecyleTime, autoRecyle, coverBefore: true);
    }

    void autoRecyle()
    {
        if (owner.IsAlive()) owner.EffectComp.ClearEffectClient(effectPath);
    }
}
