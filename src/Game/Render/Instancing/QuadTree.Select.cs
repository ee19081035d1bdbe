using System.Numerics;

namespace Tavrin.Render;

/// <summary>Values of partly covered branches come first, then those of wholly covered ones, each in the order of the walk.</summary>
public sealed partial class QuadTree<T>
{
    readonly HashSet<int> selectedSet = [];
    readonly ListPool<T> listDataPool = new();
    readonly ListPool<QTAABB> aabbs_helper_pool = new();

    /// <summary>The boxes from the first that is out of range on are left out, but never the very first.</summary>
    public void Select(in MultiAABBSelectInfo<T> info)
    {
        info.ret.Clear();
        if (info.aabbs is not { Count: > 0 }) return;
        var inRange = aabbs_helper_pool.FromPool();
        foreach (var aabb in info.aabbs)
        {
            var isOut = _IsCullingDistance(aabb, info.orignalPos, info.cullingDistance);
            if (!isOut || inRange.Count == 0) inRange.Add(aabb);
            if (isOut) break;
        }
        var whole = Walk(inRange, info.ret);
        if (info.moreActually)
        {
            RemoveOutside(info.ret, inRange);
            _CullingValueListByDistance(info.ret, info.orignalPos, info.cullingDistance);
            _CullingValueListByDistance(whole, info.orignalPos, info.cullingDistance);
        }
        Finish(info.ret, whole, inRange);
    }

    /// <summary>Values are tested by distance where one is given, else by their boxes; those of wholly covered branches never.</summary>
    public void Select(in AABBSelectInfo<T> info)
    {
        info.ret.Clear();
        if (_IsCullingDistance(info.aabb, info.orignalPos, info.cullingDistance)) return;
        var aabbs = aabbs_helper_pool.FromPool();
        aabbs.Add(info.aabb);
        var whole = Walk(aabbs, info.ret);
        if (info.moreActually && info.cullingDistance > 0) _CullingValueListByDistance(info.ret, info.orignalPos, info.cullingDistance);
        else if (info.moreActually) RemoveOutside(info.ret, aabbs);
        Finish(info.ret, whole, aabbs);
    }

    /// <summary>Values are tested by distance where one is given, else by their boxes.</summary>
    public void Select(in PosSelectInfo<T> info)
    {
        info.ret.Clear();
        if (_IsCullingDistance(info.pos, info.orignalPos, info.cullingDistance)) return;
        selectedSet.Clear();
        _SelectByPos(info.pos, info.ret, root);
        if (!info.moreActually) return;
        if (info.cullingDistance > 0) _CullingValueListByDistance(info.ret, info.orignalPos, info.cullingDistance);
        else Keep(info.ret, info.pos, static (aabb, pos) => aabb.Contains(pos));
    }

    /// <summary>Fills <paramref name="ret"/> from the partly covered branches, and gives the values of the others in a pooled list.</summary>
    List<T> Walk(List<QTAABB> aabbs, List<T> ret)
    {
        var whole = listDataPool.FromPool();
        selectedSet.Clear();
        _SelectByAABBS(aabbs, ret, whole, root);
        return whole;
    }

    void Finish(List<T> ret, List<T> whole, List<QTAABB> aabbs)
    {
        ret.AddRange(whole);
        listDataPool.ToPool(whole);
        aabbs_helper_pool.ToPool(aabbs);
    }

    void _SelectByAABBS(List<QTAABB> aabbs, List<T> ret, List<T> compeleteInAABB_ret, Branch? branch)
    {
        if (branch == null) return;
        if (branch.aabb.AnyContainsBy(aabbs))
        {
            _SelectAllValues(branch, compeleteInAABB_ret);
            return;
        }
        if (!branch.aabb.AnyIntersect(aabbs) || !Collect(branch, ret)) return;
        foreach (var child in branch.branches) _SelectByAABBS(aabbs, ret, compeleteInAABB_ret, child);
    }

    void _SelectAllValues(Branch? branch, List<T> ret)
    {
        if (branch == null || !Collect(branch, ret)) return;
        foreach (var child in branch.branches) _SelectAllValues(child, ret);
    }

    void _SelectByPos(Vector2 pos, List<T> ret, Branch? branch)
    {
        if (branch == null || !branch.aabb.Contains(pos) || !Collect(branch, ret)) return;
        foreach (var child in branch.branches) _SelectByPos(pos, ret, child);
    }

    /// <summary>Adds a branch's own values; false when they are in already.</summary>
    bool Collect(Branch branch, List<T> ret)
    {
        if (!selectedSet.Add(branch.instID)) return false;
        foreach (var leaf in branch.leaves) ret.Add(leaf.value);
        foreach (var leaf in branch.crossBranchesLeaves) ret.Add(leaf.value);
        return true;
    }

    void RemoveOutside(List<T> values, List<QTAABB> aabbs) => Keep(values, aabbs, static (aabb, query) => aabb.AnyIntersect(query));

    void _CullingValueListByDistance(List<T> values, Vector2 orignalPos, float cullingDistance) =>
        Keep(values, (orignalPos, cullingDistance), static (aabb, range) => !_IsCullingDistance(aabb.center, range.orignalPos, range.cullingDistance));

    /// <summary>Removes the values whose boxes fail a test. The query is passed in, since a closure would be garbage.</summary>
    void Keep<TQuery>(List<T> values, TQuery query, Func<QTAABB, TQuery, bool> passes)
    {
        var kept = 0;
        for (var i = 0; i < values.Count; i++)
            if (passes(leavesDict[values[i]].aabb, query)) values[kept++] = values[i];
        values.RemoveRange(kept, values.Count - kept);
    }

    /// <summary>By the box's nearest point: its corners can all be far off while its edge is near.</summary>
    static bool _IsCullingDistance(QTAABB aabb, Vector2 orignalPos, float cullingDistance) =>
        _IsCullingDistance(Vector2.Clamp(orignalPos, aabb.min, aabb.max), orignalPos, cullingDistance);

    static bool _IsCullingDistance(Vector2 selectPos, Vector2 orignalPos, float cullingDistance) =>
        cullingDistance > 0 && cullingDistance * cullingDistance < Vector2.DistanceSquared(selectPos, orignalPos);
}
