using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Home;

// In build mode a pin with its number points to each empty slot, and a work bench shows what the scripts say of it.
public sealed partial class HomeLandMainView
{
    const float SmallestTagScale = 0.4f;

    /// <summary>Tags show for slots that are nearer to the player than so many metres.</summary>
    public float MaxTagDistance = 5;

    /// <summary>The hidden patterns of both kinds of tag.</summary>
    SceneObject suiteTag = null!, processSuiteTag = null!;
    bool updateTagEnable;

    /// <summary>By slot.</summary>
    public Dictionary<int, SuiteTagCommon> nodeTagDict { get; } = [];
    /// <summary>By slot.</summary>
    public Dictionary<int, SuiteTagProcess> processTagDict { get; } = [];

    /// <summary>After the camera has moved.</summary>
    void UpdateTags()
    {
        if (!updateTagEnable || GameMain.instance?.UICamera == null) return;
        if (HomeLandManager.instance is not { HomeType: EHomeLandType.BuildMode, player: { fpCamera: { } camera } player, homeDesign: { } design }) return;
        var feet = player.Transform.Position;
        foreach (var slot in design.nodeTrDict.Values)
        {
            var suite = design.GetIndexSuite(slot.SlotsId);
            var place = slot.nodeTr.Position;
            var farShare = Vector3.Distance(feet, place) / MaxTagDistance;
            if (BenchTag(slot.SlotsId, suite) is { } benchTag)
            {
                benchTag.Show(farShare < 1);
                Place(benchTag, camera, place + Vector3.UnitY * benchTag.suiteData.tagHeight, farShare);
                benchTag.UpdateBench();
            }
            if (suite != null)
            {
                nodeTagDict.GetValueOrDefault(slot.SlotsId)?.Show(false);
                continue;
            }
            if (!nodeTagDict.TryGetValue(slot.SlotsId, out var tag)) nodeTagDict[slot.SlotsId] = tag = new SuiteTagCommon(slot, suiteTag);
            tag.Show(farShare < 1 && HomeWalkRules.IsInSight(feet, place));
            Place(tag, camera, place, farShare);
        }
    }

    /// <summary>The tag of the bench that stands on a slot now; that of an earlier one goes.</summary>
    SuiteTagProcess? BenchTag(int slot, SuiteModeData? suite)
    {
        if (processTagDict.TryGetValue(slot, out var tag) && tag.suiteData == suite) return tag;
        tag?.Destroy();
        processTagDict.Remove(slot);
        if (suite == null || suite.suiteType == EHomeLandQuickType.build) return null;
        return processTagDict[slot] = new SuiteTagProcess(suite, processSuiteTag);
    }

    static void Place(SuiteTag tag, Camera camera, Vector3 point, float farShare)
    {
        if (!tag.isShow) return;
        var onScreen = camera.WorldToScreen(point);
        var isBehind = onScreen.Z < 0;
        tag.tagRect.Position = Canvas.ScreenToWorld(isBehind ? -onScreen.AsVector2() : onScreen.AsVector2());
        tag.tagRect.LocalScale = new Vector3(Maths.Lerp(1, SmallestTagScale, farShare));
    }

    void RefreshTags()
    {
        DestroyTags();
        ApplyHomeType();
    }

    void ApplyHomeType()
    {
        if (HomeLandManager.instance is not { } manager) return;
        updateTagEnable = manager.HomeType == EHomeLandType.BuildMode;
        if (updateTagEnable) OfferNearSlot();
        else foreach (var tag in AllTags()) tag.Show(false);
    }

    void DestroyTags()
    {
        foreach (var tag in AllTags()) tag.Destroy();
        nodeTagDict.Clear();
        processTagDict.Clear();
    }

    SuiteTag[] AllTags() => [.. nodeTagDict.Values, .. processTagDict.Values];
}
