using System.Globalization;
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>The little sparks at each click or tap outside a fight.</summary>
public sealed class TapEffects
{
    const int TapsPerEffectRow = 36, EffectCountRow = 37;
    const string EffectPathStart = "Assets/GameAssets/Effect/Prefabs/UIEffect/fx_ui_click_y_";

    UiRect? m_UIAllFxParentRect;
    /// <summary>With 0 there are none.</summary>
    int m_MaxEffectCount = 1;
    /// <summary>So many taps show one effect, before another is drawn.</summary>
    int m_MaxRandomIndex = 1;
    /// <summary>How many of them are left.</summary>
    int m_RandomIndex;
    string m_CurFxAssetPath = "";
    readonly List<UIAllFxObj> m_ActiveFxList = [];
    readonly Queue<UIAllFxObj> m_FxPool = [];

    public void OnFrame()
    {
        AgeEffects();
        foreach (var pointer in Input.Pointers)
        {
            if (pointer.WasPressed) Play(pointer.Position);
        }
    }

    /// <summary>Null where the table says nothing; 0 for what is no number.</summary>
    static int? ReadNumber(int row)
    {
        if (Configs.GlobalBaseConfig.GetValueOrDefault(row)?.Para is not [var text, ..]) return null;
        return int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : 0;
    }

    void AgeEffects()
    {
        for (var i = m_ActiveFxList.Count - 1; i >= 0; i--)
        {
            var effect = m_ActiveFxList[i];
            effect.m_FxLifeTime -= Time.Delta;
            if (effect.m_FxLifeTime > 0) continue;
            m_ActiveFxList.RemoveAt(i);
            PoolHelper.RecylePrefabToPool(effect.m_AssetsPath, effect.m_FxObj);
            effect.Reset();
            m_FxPool.Enqueue(effect);
        }
    }

    void Play(Vector2 screenPoint)
    {
        var isFighting = BattleSceneHelper.IsInBattleScene && !Util.BattleSettingViewOpenBoo;
        // Until the scripts run there are neither tables nor effects.
        if (isFighting || Input.IsMouseCaptured || LuaManager.mainTable == null) return;
        m_UIAllFxParentRect ??= Scenes.FindObject("Canvas/FxParent")?.Rect;
        if (!m_UIAllFxParentRect.IsAlive()) return;
        if (m_RandomIndex == 0) DrawEffect();
        if (m_MaxEffectCount == 0) return;
        m_RandomIndex--;
        if (PoolHelper.LoadPrefabFromPool(m_CurFxAssetPath, m_UIAllFxParentRect) is not { } shown) return;
        m_UIAllFxParentRect.ScreenToLocal(screenPoint, out var place);
        shown.Transform.LocalPosition = new Vector3(place, 0);

        var effect = m_FxPool.TryDequeue(out var idle) ? idle : new UIAllFxObj();
        effect.m_AssetsPath = m_CurFxAssetPath;
        effect.m_FxObj = shown;
        m_ActiveFxList.Add(effect);
    }

    void DrawEffect()
    {
        m_MaxRandomIndex = ReadNumber(TapsPerEffectRow) ?? m_MaxRandomIndex;
        m_MaxEffectCount = ReadNumber(EffectCountRow) ?? m_MaxEffectCount;
        m_RandomIndex = m_MaxRandomIndex;
        m_CurFxAssetPath = $"{EffectPathStart}{Randoms.Range(1, m_MaxEffectCount + 1)}.prefab";
    }
}
