using System.Globalization;
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Ui;

namespace Tavrin.Tools;

/// <summary>Counts the frames and tells how many there are a second. It also answers each tap on the screen with a little effect.</summary>
public sealed class ShowGameFps : Component
{
    const int TapsPerEffectRow = 36, EffectCountRow = 37;
    const string EffectPathStart = "Assets/GameAssets/Effect/Prefabs/UIEffect/fx_ui_click_y_";

    /// <summary>Seconds between two reports.</summary>
    public float m_UpdateInterval = 0.5f;

    /// <summary>The real time of the last report.</summary>
    double m_LastInterval;
    int frames;
    UiRect? m_UIAllFxParentRect;
    int m_MaxEffectCount = 1;
    /// <summary>So many taps show one effect, before another is drawn.</summary>
    int m_MaxRandomIndex = 1;
    /// <summary>How many of them are left.</summary>
    int m_RandomIndex;
    string m_CurFxAssetPath = "";
    readonly List<UIAllFxObj> m_ActiveFxList = [];
    readonly Queue<UIAllFxObj> m_FxPool = [];

    public int curFps { get; private set; }

    protected override void OnStart()
    {
        m_UIAllFxParentRect = Scenes.FindObject("Canvas/FxParent")?.Rect;
        m_LastInterval = Time.Real;
        frames = 0;
    }

    protected override void OnFrame()
    {
        CountFrame();
        AgeEffects();
        for (var i = 0; i < Input.Pointers.Count; i++)
        {
            if (Input.Pointers[i].WasPressed) PlayTapEffect(Input.Pointers[i].Position);
        }
    }

    /// <summary>Null where the table says nothing; 0 for what is no number.</summary>
    static int? ReadNumber(int row)
    {
        if (Configs.GlobalBaseConfig.GetValueOrDefault(row)?.Para is not [var text, ..]) return null;
        return int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : 0;
    }

    void CountFrame()
    {
        frames++;
        var seconds = Time.Real - m_LastInterval;
        if (seconds <= m_UpdateInterval) return;
        curFps = (int)(frames / seconds);
        m_LastInterval = Time.Real;
        frames = 0;
        EventCenter.fire(Events.GAME_FPS_INFO, curFps);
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

    void PlayTapEffect(Vector2 screenPoint)
    {
        var isFighting = BattleSceneHelper.IsInBattleScene && !Util.BattleSettingViewOpenBoo;
        if (!m_UIAllFxParentRect.IsAlive() || isFighting || Input.IsMouseCaptured) return;
        // Until the scripts run there are neither tables nor effects.
        if (LuaManager.mainTable == null) return;
        if (m_RandomIndex == 0) DrawEffect();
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
