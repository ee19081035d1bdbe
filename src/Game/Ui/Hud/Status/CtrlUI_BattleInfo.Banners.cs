using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.Ui;

public sealed partial class CtrlUI_BattleInfo
{
    /// <summary>Seconds that a banner stays.</summary>
    const float _EffectTime = 1.5f;
    const string _TxtEffectPath = BATTLE_EFFECT.Folder + "UIEffect/fx_ui_10_2.prefab";
    const string _DownEffectPath = BATTLE_EFFECT.Folder + "UIEffect/fx_ui_10_01.prefab", _NormalKillEffectPath = BATTLE_EFFECT.Folder + "UIEffect/fx_ui_10_02.prefab";
    const string _HeadKillEffectPath = BATTLE_EFFECT.Folder + "UIEffect/fx_ui_10_03.prefab", _AssistEffectPath = BATTLE_EFFECT.Folder + "UIEffect/fx_ui_10_04.prefab";

    /// <summary>Where the count stands, from the middle of the picture.</summary>
    static readonly Vector3 m_DefaultV3 = new(15, -70, 0);

    readonly Queue<BattleEffectInfo> m_InfoQue = [];
    Transform _BattleEffectBoxTrs = null!;
    /// <summary>The banner that is up or being loaded.</summary>
    BattleEffectInfo? _CurInfoCla;
    string _CurInfoEffectPath = _NormalKillEffectPath;
    SceneObject? _KillEffectObj, _InfoTxtEffectObj;

    /// <summary>A kill is shown at once. An assist only fills a gap: it makes way, and the next one's count makes up for one that is left out.</summary>
    void _AddBattleKillTypeInfo(BattleInfoEffectType type, int count)
    {
        if (type == BattleInfoEffectType.Assist && _CurInfoCla != null) return;
        m_InfoQue.Enqueue(new(type, count));
        if (_CurInfoCla is { m_Type: BattleInfoEffectType.Assist }) EndBanner();
        else _CheckInfoShow();
    }

    void _CheckInfoShow()
    {
        if (_CurInfoCla != null || !m_InfoQue.TryDequeue(out var info)) return;
        _CurInfoCla = info;
        _CurInfoEffectPath = info.m_Type switch
        {
            BattleInfoEffectType.Down => _DownEffectPath,
            BattleInfoEffectType.NormalKill => _NormalKillEffectPath,
            BattleInfoEffectType.HeadKill => _HeadKillEffectPath,
            BattleInfoEffectType.Assist => _AssistEffectPath,
            _ => _CurInfoEffectPath,
        };
        LoadBanner(_CurInfoEffectPath, Vector3.Zero, picture =>
        {
            _KillEffectObj = picture;
            picture?.Transform.MoveToFirst();
            After(_EffectTime, _RecycleEffectAndCheckShow);
        });
        LoadBanner(_TxtEffectPath, m_DefaultV3, count =>
        {
            _InfoTxtEffectObj = count;
            count?.Child(0).Get<Text>()?.Value = info.m_Type == BattleInfoEffectType.Down ? "" : $"X{info.m_Num}";
        });
    }

    /// <summary>The last kill's makes way for the victory's.</summary>
    void DropBanners()
    {
        m_InfoQue.Clear();
        EndBanner();
    }

    void EndBanner()
    {
        StopWaiting(_RecycleEffectAndCheckShow);
        _RecycleEffectAndCheckShow();
    }

    /// <summary>One that comes after its turn, or after the HUD has gone, goes straight back.</summary>
    void LoadBanner(string path, Vector3 place, Action<SceneObject?> shown)
    {
        var turn = _CurInfoCla;
        PoolHelper.LoadPrefabFromPoolAsync(path, banner =>
        {
            if (!ReferenceEquals(turn, _CurInfoCla) || !_BattleEffectBoxTrs.IsAlive())
            {
                PoolHelper.RecylePrefabToPool(path, banner);
                return;
            }
            banner?.Transform.SetParent(_BattleEffectBoxTrs);
            banner?.Transform.SetLocal(place, Quaternion.Identity, Vector3.One);
            banner?.Active = true;
            shown(banner);
        });
    }

    void _RecycleEffectAndCheckShow()
    {
        PoolHelper.RecylePrefabToPool(_CurInfoEffectPath, _KillEffectObj);
        PoolHelper.RecylePrefabToPool(_TxtEffectPath, _InfoTxtEffectObj);
        _KillEffectObj = _InfoTxtEffectObj = null;
        _CurInfoCla = null;
        _CheckInfoShow();
    }
}
