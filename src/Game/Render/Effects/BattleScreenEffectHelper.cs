using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.Render;

/// <summary>The overlays that fill the screen, at most one of each template.</summary>
public static class BattleScreenEffectHelper
{
    static readonly Dictionary<string, CharScreenEffect> screenEffectDict = [];

    static BattleScreenEffectHelper() => Statics.OnReset(screenEffectDict.Clear);

    public static void PlayScreenEffect(string path)
    {
        if (screenEffectDict.ContainsKey(path)) return;
        var effect = screenEffectDict[path] = new CharScreenEffect(path);
        effect.OnPlay();
    }

    /// <summary>Takes an overlay away, also one that is still loading.</summary>
    public static void ClearScreenEffect(string path)
    {
        if (screenEffectDict.Remove(path, out var effect)) effect.OnRemove();
    }

    public static void RecyleAllEffect()
    {
        foreach (var effect in screenEffectDict.Values) effect.OnRemove();
        screenEffectDict.Clear();
    }
}
