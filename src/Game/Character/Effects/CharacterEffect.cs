using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Character;

/// <summary>Shows effects on a figure, at most one for each path. It is not networked. No template carries it: players have an <see cref="EffectSyncComp"/>.</summary>
public sealed class CharacterEffect : Component
{
    readonly Dictionary<string, PooledEffect> effectDict = [];

    /// <summary>One that is playing begins anew.</summary>
    public void PlayEffect(string effectPath)
    {
        Log.logWarning("播放特效", effectPath);
        if (!effectDict.TryGetValue(effectPath, out var effect)) effectDict[effectPath] = effect = new PooledEffect(effectPath);
        if (!effect.Restart()) effect.LoadAt(Transform);
    }

    public void RecyleEffect(string effectPath)
    {
        Log.logWarning("回收某一特效", effectPath);
        if (effectDict.Remove(effectPath, out var effect)) effect.Remove();
    }

    public void recyleAllEffect()
    {
        foreach (var effect in effectDict.Values) effect.Remove();
        effectDict.Clear();
    }

    protected override void OnDestroyed() => recyleAllEffect();
}
