/*
 * Builds the tree that the Select queries walk, and empties it for reuse. Insert keeps one leaf
 * for each value in leavesDict and sends it down from root: _Insert splits a full branch, and
 * _InsertSingleLeaf picks the quadrant or keeps a leaf that crosses a dividing line. A leaf thus
 * lies in one branch at a time. Queries read boxes back through leavesDict, so it and the branches
 * have to be emptied together, as Clear does.
 */
namespace Tavrin.Render;

/// <summary>Finds values by their boxes on the ground. Branches and leaves are pooled; nothing is moved or removed singly.</summary>
public sealed partial class QuadTree<T> : IDisposable where T : notnull
{
    public const int MAX_LIMIT_LEVEL = 32;
    public const int DEFAULT_MAX_LEVEL = 10;
    public const int DEFAULT_MAX_LEAF_PER_BRANCH = 50;

    public sealed class Branch
    {
        /// <summary>Stays with it through the pool.</summary>
        public int instID { get; } = GenerateInstID();
        public QuadTree<T>? belongTree { get; internal set; }
        public Branch? parent { get; internal set; }
        public QTAABB aabb { get; internal set; }
        /// <summary>The boxes of the quadrants.</summary>
        public QTAABB[] aabbs { get; } = new QTAABB[4];
        /// <summary>A quadrant has none until a leaf touches it.</summary>
        public Branch?[] branches { get; } = new Branch?[4];
        public List<Leaf> leaves { get; } = [];
        /// <summary>After a split: the leaves that touch more than one quadrant.</summary>
        public List<Leaf> crossBranchesLeaves { get; } = [];
        public int depth { get; internal set; }
        public bool hasSplit { get; internal set; }
        public bool hasRecycle { get; internal set; }
    }

    public sealed class Leaf
    {
        /// <summary>
        /// Null while the leaf is pooled or its box has missed the tree; Insert tells by it whether
        /// the leaf is placed.
        /// </summary>
        public Branch? branch { get; internal set; }
        public T value { get; internal set; } = default!;
        public QTAABB aabb { get; internal set; }
    }

    /// <summary>
    /// One counter for each T, shared by its trees. Queries mark visited branches by these numbers,
    /// so no two branches may have the same.
    /// </summary>
    static int _s_instID;

    readonly Dictionary<T, Leaf> leavesDict = [];
    readonly Stack<Branch> branchPool = [];
    readonly Stack<Leaf> leafPool = [];
    readonly int maxLevel;
    readonly int maxLeafPerBranch;

    /// <param name="maxLevel">The deepest branches that may still split.</param>
    public QuadTree(QTAABB aabb, int maxLevel = DEFAULT_MAX_LEVEL, int maxLeafPerBranch = DEFAULT_MAX_LEAF_PER_BRANCH)
    {
        this.maxLevel = maxLevel;
        this.maxLeafPerBranch = maxLeafPerBranch;
        root = _GetBranchFromPool(null, 0, aabb);
    }

    public QuadTree(float x, float y, float w, float h, int maxLevel = DEFAULT_MAX_LEVEL, int maxLeafPerBranch = DEFAULT_MAX_LEAF_PER_BRANCH)
        : this(new QTAABB(x, y, w, h), maxLevel, maxLeafPerBranch)
    {
    }

    public Branch root { get; private set; }

    static int GenerateInstID() => ++_s_instID;

    /// <summary>False when the box lies outside the tree. A value that is in already only gets the new box, and stays in its branch.</summary>
    public bool Insert(T value, in QTAABB aabb)
    {
        if (!leavesDict.TryGetValue(value, out var leaf)) leavesDict[value] = leaf = leafPool.TryPop(out var pooled) ? pooled : new Leaf();
        leaf.value = value;
        leaf.aabb = aabb;
        // A refused leaf keeps its entry without a branch, so the next Insert of its value tries
        // the root again.
        return leaf.branch != null || _Insert(root, leaf);
    }

    /// <summary>Empties it; its box and limits stay.</summary>
    public void Clear()
    {
        _RecycleBranchToPool(root);
        leavesDict.Clear();
        root = _GetBranchFromPool(null, 0, root.aabb);
    }

    public void Dispose()
    {
        // Clear fills the branch and leaf pools, so it has to run before they are emptied.
        Clear();
        branchPool.Clear();
        leafPool.Clear();
        listDataPool.Dispose();
        aabbs_helper_pool.Dispose();
        selectedSet.Clear();
    }

    bool _Insert(Branch branch, Leaf leaf)
    {
        if (!branch.aabb.IsIntersect(leaf.aabb)) return false;
        // With the default limits, the 51st leaf splits a branch of 50. If all 51 lie in one
        // quadrant, that child is full as well and splits in turn, and so on down. Branches at
        // depth 10 still split; those at depth 11 take any number.
        if (!branch.hasSplit && branch.depth <= maxLevel && branch.leaves.Count >= maxLeafPerBranch)
        {
            branch.hasSplit = true;
            _SrcLeavesInsertToSubBranches(branch);
        }
        if (branch.hasSplit) return _InsertSingleLeaf(branch, leaf);
        branch.leaves.Add(leaf);
        leaf.branch = branch;
        return true;
    }

    void _SrcLeavesInsertToSubBranches(Branch branch)
    {
        // Leaves go to a child or to crossBranchesLeaves, not back into this list, which must not
        // change during the loop. A box that Insert has replaced meanwhile is sorted by its new
        // place.
        foreach (var leaf in branch.leaves) _InsertSingleLeaf(branch, leaf);
        branch.leaves.Clear();
    }

    bool _InsertSingleLeaf(Branch branch, Leaf leaf)
    {
        Branch? touched = null;
        var count = 0;
        for (var i = 0; i < branch.aabbs.Length; i++)
        {
            if (!branch.aabbs[i].IsIntersect(leaf.aabb)) continue;
            touched = branch.branches[i] ??= _GetBranchFromPool(branch, branch.depth + 1, branch.aabbs[i]);
            count++;
        }
        if (count == 1) return _Insert(touched!, leaf);
        // A box without width on a dividing line touches no quadrant, and stays here too.
        branch.crossBranchesLeaves.Add(leaf);
        leaf.branch = branch;
        return true;
    }

    Branch _GetBranchFromPool(Branch? parent, int depth, QTAABB aabb)
    {
        var branch = branchPool.TryPop(out var pooled) ? pooled : new Branch();
        branch.belongTree = this;
        branch.parent = parent;
        branch.depth = depth;
        branch.aabb = aabb;
        branch.hasRecycle = false;
        // A box at 0, 0 with sides of 100 gives four of 50 by 50, which start at 0, 0, then 50, 0,
        // then 50, 50, then 0, 50.
        var quadrant = aabb with { w = aabb.extentX, h = aabb.extentY };
        branch.aabbs[0] = quadrant;
        branch.aabbs[1] = quadrant with { x = aabb.centerX };
        branch.aabbs[2] = quadrant with { min = aabb.center };
        branch.aabbs[3] = quadrant with { y = aabb.centerY };
        return branch;
    }

    void _RecycleBranchToPool(Branch? branch)
    {
        if (branch == null) return;
        branch.hasSplit = false;
        branch.hasRecycle = true;
        branch.belongTree = null;
        branch.parent = null;
        branchPool.Push(branch);
        _RecycleLeavesToPool(branch.leaves);
        _RecycleLeavesToPool(branch.crossBranchesLeaves);
        foreach (var child in branch.branches) _RecycleBranchToPool(child);
        // A reused branch would otherwise begin with the children of its last use, which are in
        // the pool themselves.
        Array.Clear(branch.branches);
    }

    void _RecycleLeavesToPool(List<Leaf> leaves)
    {
        foreach (var leaf in leaves)
        {
            // Insert would take a pooled leaf that still had a branch for placed, and not put it
            // into the tree.
            leaf.branch = null;
            leaf.value = default!;
            leafPool.Push(leaf);
        }
        leaves.Clear();
    }
}
