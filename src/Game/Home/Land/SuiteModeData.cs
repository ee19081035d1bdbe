/*
 * Looks up in its constructor what a slot holds, then runs the model that a caller hands to
 * SetSuiteModel. That call starts the item's own sound and a bench's idle effect; PlaySuiteAnim
 * and StopSuiteAnim then switch between work and rest. PlayBuildAnim sets two timers, one to raise
 * the model and a later one to report the end. The idle and work sounds of a bench belong to its
 * effects and end with them, and destorySelf ends timers, effects, sounds and model together.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.View;

namespace Tavrin.Home;

/// <summary>A piece of furniture or a work bench on its slot, or the house itself: its model, effects and sounds.</summary>
public sealed class SuiteModeData
{
    public const string EffectFolder = "Assets/GameAssets/Effect/Prefabs/HomeLand/";
    public const string BUILD_ANIM_PATH = EffectFolder + "fx_jy_01.prefab";

    const int FusionIdleSound = 156, FusionStartSound = 157, FusionWorkSound = 158, ProcessWorkSound = 161;
    const int BuildStartSound = 159, BuildEndSound = 160;
    /// <summary>
    /// Both count from PlayBuildAnim: the dust ends and the model starts to rise at 2000 ms, it has
    /// its full size at about 2500, and the callback runs at 3000.
    /// </summary>
    const int RaiseMilliseconds = 2000, BuildOverMilliseconds = 3000;
    const float RaiseSeconds = 0.5f;
    const int SpecialSlot = 1, ProcessBench = 1;

    readonly HomeEffect buildAnim = new(BUILD_ANIM_PATH, Vector3.Zero);
    /// <summary>A bench's effects at rest and at work.</summary>
    readonly HomeEffect? normalEffect, processEffect;
    /// <summary>The item's own sound; 0 for none.</summary>
    readonly int audioId;
    int? audioIndex;
    Animator? suiteAnimator;
    string? curAnimName;
    CallBack? buildanimOverCb;

    /// <summary>The house of a blueprint.</summary>
    public SuiteModeData(int index, int designID)
    {
        this.index = index;
        this.designID = designID;
        if (Configs.BluePrint.TryGetValue(designID, out var blueprint)) modelUrl = HomeDesign.fixDesignPath(blueprint.ModelUrl);
        else Log.logError("蓝图配置不存在", designID);
    }

    /// <summary>A suite on a slot of a blueprint.</summary>
    public SuiteModeData(int index, int designID, int suiteID)
    {
        this.index = index;
        this.designID = designID;
        this.suiteID = suiteID;
        // Without a row for the slot, modelUrl stays null and suiteType stays build, and nothing
        // is logged here.
        if (ConfigHelper.getBluePrintSettingCfg(designID, index) is not { } slot) return;
        var isBench = slot.IsSpecial == SpecialSlot;
        // The slot picks the table: the same suiteID means a WorkBench row on a special slot and a
        // HomeItem row on another.
        if (isBench && Configs.WorkBench.TryGetValue(suiteID, out var bench))
        {
            normalEffect = BenchEffect(bench.NormalEffect, bench.NEffectOffset);
            processEffect = BenchEffect(bench.ProcessEffect, bench.PEffectOffset);
            tagHeight = bench.TagHeight;
            modelUrl = HomeDesign.fixDesignPath(bench.ModelUrl);
            suiteType = bench.Type == ProcessBench ? EHomeLandQuickType.process : EHomeLandQuickType.fusion;
        }
        else if (!isBench && Configs.HomeItem.TryGetValue(suiteID, out var item))
        {
            audioId = item.AudioID;
            modelUrl = HomeDesign.fixDesignPath(item.ModelUrl);
        }
        else
        {
            Log.logError(isBench ? "WorkBench表中没有对应的id" : "HomeItem表中没有对应的id", suiteID);
        }
    }

    public int designID { get; }
    /// <summary>The slot; 0 for the house.</summary>
    public int index { get; }
    public int suiteID { get; }
    public EHomeLandQuickType suiteType { get; } = EHomeLandQuickType.build;
    /// <summary>Null when the tables do not know the suite.</summary>
    public string? modelUrl { get; }
    /// <summary>The model, once it is placed.</summary>
    public SceneObject? suiteMode { get; internal set; }
    /// <summary>Metres from the slot up to a bench's tag.</summary>
    public float tagHeight { get; } = 1;
    /// <summary>
    /// True from PlayBuildAnim until the dust is removed at 2000 ms, so it is false again a second
    /// before the callback.
    /// </summary>
    public bool inBuildAnim => buildAnim.IsWanted;
    public bool hasDestory { get; private set; }

    bool IsFusion => suiteType == EHomeLandQuickType.fusion;

    /// <summary>The model stands still until <see cref="PlaySuiteAnim"/>.</summary>
    public void SetSuiteModel(SceneObject? model)
    {
        if (model == null) return;
        suiteMode = model;
        if (audioId != 0) audioIndex = PlayAtModel(audioId);
        if (model.Transform.ChildCount > 0)
        {
            var body = model.Transform.GetChild(0).SceneObject;
            body.Find("jy_shuiche_lunzi/fx_shuiche")?.Active = true;
            suiteAnimator = body.Get<Animator>();
            StopSuiteAnim();
        }
        // Only a fusion bench has an idle sound. It starts when the effect appears, and the effect
        // keeps its play id to stop it on removal.
        if (!hasDestory) normalEffect?.Show(model.Transform, () => IsFusion ? PlayAtModel(FusionIdleSound) : null);
    }

    /// <summary>Lets a bench work. It may be called every frame.</summary>
    public void PlaySuiteAnim(string animName)
    {
        if (suiteAnimator != null)
        {
            suiteAnimator.Enabled = true;
            // Without this the clip would start again at each call. The work effect was already
            // asked for when the name changed.
            if (curAnimName == animName) return;
            curAnimName = animName;
            suiteAnimator.Play(animName);
        }
        showProcessEffect();
    }

    public void StopSuiteAnim()
    {
        // Forgetting the name lets the same clip start again, and with it the work effect, at the
        // next PlaySuiteAnim.
        curAnimName = null;
        suiteAnimator?.Enabled = false;
        processEffect?.Remove();
    }

    /// <summary>A cloud of dust, out of which the model rises. While one runs, another is dropped with its callback.</summary>
    public void PlayBuildAnim(Transform node, CallBack? callBack)
    {
        if (inBuildAnim) return;
        AudioMgr.instance?.PlayAudio(BuildStartSound);
        buildAnim.Show(node);
        buildanimOverCb = callBack;
        TimerManager.instance.Once(RaiseMilliseconds, EndBuildEffect);
        TimerManager.instance.Once(BuildOverMilliseconds, EndBuild);
    }

    public void PlayRaiseAnim()
    {
        if (suiteMode == null) return;
        suiteMode.Active = true;
        suiteMode.Transform.LocalScale = Vector3.Zero;
        Tweens.Scale(suiteMode.Transform, Vector3.One, RaiseSeconds).SetEase(EEase.OutBounce);
    }

    /// <summary>Gives everything back to the pools. A build that runs is never completed.</summary>
    public void destorySelf()
    {
        hasDestory = true;
        TimerManager.instance.ClearTimer(EndBuildEffect);
        TimerManager.instance.ClearTimer(EndBuild);
        buildanimOverCb = null;
        // The bench effects hang below the model, so they go back before it does. Removing them
        // also drops those still loading, whose sound callbacks would need suiteMode.
        normalEffect?.Remove();
        StopSuiteAnim();
        if (suiteMode != null)
        {
            // Completing the tween leaves the scale at one; stopped midway, it would send a
            // half-grown model to the pool.
            Tweens.Kill(suiteMode.Transform, complete: true);
            PoolHelper.RecylePrefabToPool(modelUrl!, suiteMode);
        }
        suiteMode = null;
        suiteAnimator = null;
        if (audioIndex is { } playId) AudioMgr.instance?.StopAudio(playId);
        audioIndex = null;
        buildAnim.Remove();
    }

    HomeEffect? BenchEffect(string name, float[] offset)
    {
        if (name == "") return null;
        var path = $"{EffectFolder}{name}.prefab";
        // Takes the first three numbers and ignores more: [0, 1.5, 0, 9] gives (0, 1.5, 0). A
        // shorter array gets the warning below and sits at its parent's origin.
        if (offset is [var x, var y, var z, ..]) return new HomeEffect(path, new(x, y, z));
        Log.logWarning($"WorkBench {suiteID}: the offset of {name} needs three numbers.");
        return new HomeEffect(path, Vector3.Zero);
    }

    void showProcessEffect()
    {
        // Goes on only for an effect that is neither shown nor loading, so calls in every frame
        // ask for it once.
        if (processEffect is not { IsWanted: false } || suiteMode == null) return;
        // Played at the request, while the work sound waits until the effect appears.
        if (IsFusion) PlayAtModel(FusionStartSound);
        processEffect.Show(suiteMode.Transform, () => PlayAtModel(IsFusion ? FusionWorkSound : ProcessWorkSound));
    }

    int? PlayAtModel(int sound) => AudioMgr.instance?.PlayAudioByVesk(sound, suiteMode!.Transform.Position);

    void EndBuildEffect()
    {
        AudioMgr.instance?.PlayAudio(BuildEndSound);
        PlayRaiseAnim();
        buildAnim.Remove();
    }

    void EndBuild()
    {
        // Emptied before the call, so that a build started by the callback keeps its own callback.
        var completion = buildanimOverCb;
        buildanimOverCb = null;
        completion?.Invoke();
    }
}
