/*
 * Turns renderers, scenery pieces and draw requests into a sorted list of batches, for a view or
 * for casting shadows. Clear starts a round, Add or AddCaster stores one item with a 64-bit key,
 * and Finish sorts by key, joins equal neighbours and writes their matrices and tints to the
 * instance buffer. Particles without a mesh, lines and trails go into the sheet buffer while they
 * are being added, so their items hold only a range of indices. Clear touches neither buffer, so
 * the caller must empty and upload both.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Tavrin.Engine.Desktop;

/// <summary>Collects what a view shows, sorts it once, and joins equal meshes into one draw call.</summary>
sealed class RenderQueue(InstanceBuffer instances, SheetBuffer sheet)
{
    /// <summary>What is wider than these stands, and is no player, gun or glider. In metres.</summary>
    const float WidestWings = 10, WidestProp = 3;

    /// <summary>The glow of loot fades, and smoke doesn't. Both count with the room to turn and swell.</summary>
    const float WidestGlow = 10;

    static readonly Material plain = new(Shaders.Solid);
    static readonly Material grained = Grains.NewMaterial();
    static readonly Material plainSheet = new(Shaders.Transparent);
    static readonly Material missing = new(Shaders.Unlit) { Color = Color.Magenta };
    /// <summary>
    /// Casters share this one material, so those of equal mesh join whatever their own materials
    /// are.
    /// </summary>
    static readonly Material casting = new(Shaders.Solid);

    struct Item
    {
        public Mesh? Mesh;
        public Material Material;
        public ShaderValues? Overrides;
        public Renderer? Renderer;
        /// <summary>Matrices of <see cref="Graphics.Matrices"/>, the place of a piece of scenery, or indices of the sheet buffer.</summary>
        public int First, Count;
        public bool ReceivesShadows;
        public EFading Fading;
    }

    readonly List<Batch> batches = [];
    readonly List<Matrix4x4> sceneryPlaces = [];
    readonly Ribbons ribbons = new(sheet);
    Item[] items = new Item[256];
    /// <summary>
    /// keys[i] belongs to items[i] until Finish sorts; from then on keys stand in drawing order,
    /// and order[i] names the item.
    /// </summary>
    ulong[] keys = new ulong[256];
    int[] order = new int[256];
    int count;
    bool isSorted = true;

    /// <summary>In the order of drawing: solid things from near to far, then the ground, then the others from far to near.</summary>
    public ReadOnlySpan<Batch> Batches => CollectionsMarshal.AsSpan(batches);

    /// <summary>The number of batches that hide what is behind them.</summary>
    public int SolidCount { get; private set; }

    public void Clear()
    {
        // Wiping the used slots lets go of meshes and renderers. The overloads for casters and
        // requests also rely on it: fields they don't set must be null or zero.
        Array.Clear(items, 0, count);
        count = 0;
        isSorted = true;
        batches.Clear();
        sceneryPlaces.Clear();
    }

    public void Add(Renderer renderer, View view)
    {
        renderer.NoteDrawn();
        var mesh = renderer switch
        {
            MeshRenderer r => r.Mesh,
            SkinnedMeshRenderer r => r.Mesh,
            ParticleSystem r => r.Mesh,
            _ => null,
        };
        if (mesh != null) mesh = view.LevelOf(mesh, renderer);
        if (mesh is { Triangles.Length: 0 }) return;
        // Ribbons writes its triangles at once, so the range is what the sheet gained: growing
        // from 300 to 312 indices gives First 300 and Count 12. A renderer with neither a mesh nor
        // new triangles leaves no item.
        var first = sheet.IndexCount;
        if (mesh == null && (!ribbons.Add(renderer, view) || sheet.IndexCount == first)) return;
        ref var item = ref Next();
        item.Mesh = mesh;
        item.Material = Known(renderer.SharedMaterial) ?? (mesh == null ? plainSheet : plain);
        // Empty overrides become null, so that they don't keep an item from joining those without
        // any.
        item.Overrides = renderer.Overrides is { IsEmpty: false } own ? own : null;
        item.Renderer = renderer;
        (item.First, item.Count) = mesh == null ? (first, sheet.IndexCount - first) : (0, renderer is ParticleSystem p ? p.Count : 1);
        item.ReceivesShadows = renderer.ReceivesShadows;
        item.Fading = FadingOf(renderer, view);
        if (mesh != null && IsSolid(item.Material)) SetSolidKey(ref item, renderer.Bounds, view);
        else SetKey(KeyOf(renderer.Bounds.Center, renderer.SortingOrder, view));
    }

    public void Add(SceneryRenderer renderer, in SceneryPiece piece, View view)
    {
        ref var item = ref Next(renderer, piece, Known(renderer.SharedMaterial) ?? grained);
        item.ReceivesShadows = renderer.ReceivesShadows;
        // The ground doesn't fade, even where it lies before a figure.
        item.Fading = renderer is not TerrainRenderer && view.IsBeforeFigure(piece.Bounds, null) ? EFading.Standing : EFading.None;
        SetSolidKey(ref item, piece.Bounds, view);
    }

    public void Add(in DrawRequest request, View view)
    {
        ref var item = ref Next();
        item.Mesh = request.Mesh;
        item.Material = Known(request.Material) ?? plain;
        item.Overrides = request.Overrides is { IsEmpty: false } own ? own : null;
        (item.First, item.Count) = (request.FirstMatrix, request.Count);
        item.ReceivesShadows = request.ReceivesShadows;
        item.Fading = view.IsBeforeFigure(request.Bounds, null) ? EFading.Standing : EFading.None;
        if (IsSolid(item.Material)) SetSolidKey(ref item, request.Bounds, view);
        else SetKey(KeyOf(request.Bounds.Center, 0, view));
    }

    /// <summary>Something that throws a shadow: only its shape counts.</summary>
    public void AddCaster(Renderer renderer, Mesh mesh)
    {
        // A renderer without a material counts as solid; one whose material blends is left out.
        if (mesh.Triangles.Length == 0 || renderer.SharedMaterial is { } material && !IsSolid(material)) return;
        renderer.NoteDrawn();
        ref var item = ref Next();
        (item.Mesh, item.Material, item.Renderer) = (mesh, casting, renderer);
        item.Count = 1;
        // With the mesh alone as key, equal meshes become neighbours and join. Bit 63 stays clear,
        // so casters count as solid in Finish.
        SetKey(Hash(mesh));
    }

    public void AddCaster(SceneryRenderer renderer, in SceneryPiece piece)
    {
        Next(renderer, piece, casting);
        SetKey(Hash(piece.Mesh));
    }

    public void AddCaster(in DrawRequest request)
    {
        ref var item = ref Next();
        (item.Mesh, item.Material, item.First, item.Count) = (request.Mesh, casting, request.FirstMatrix, request.Count);
        SetKey(Hash(request.Mesh));
    }

    /// <summary>
    /// Only things before a figure fade, and the first test that fits decides, so a threat stays
    /// Threat whatever its size. Size is the diagonal of the bounds: a plain mesh of 2 m is a Prop
    /// and one of 4 m is Standing, while a skinned one of 4 m is still Living.
    /// </summary>
    static EFading FadingOf(Renderer renderer, View view)
    {
        var isFigure = renderer is SkinnedMeshRenderer;
        if (renderer is ParticleSystem glow)
        {
            // Of those with a mesh, only the sparks that hang on a thing fade. Flashes, fire and splinters are seen at the lens, too.
            if (glow is not ({ Mesh: null } or { Loops: true, UsesWorldSpace: false })) return EFading.None;
            if (glow.Bounds.Size.Length() >= WidestGlow || !view.IsBeforeFigure(glow.Bounds, glow.Transform)) return EFading.None;
            return glow.Mesh == null ? EFading.Prop : EFading.Spark;
        }
        if (!isFigure && renderer is not MeshRenderer || !view.IsBeforeFigure(renderer.Bounds, renderer.Transform)) return EFading.None;
        if (view.IsThreat(renderer.Transform)) return EFading.Threat;
        if (renderer.Bounds.Size.Length() >= (isFigure ? WidestWings : WidestProp)) return EFading.Standing;
        return isFigure ? EFading.Living : EFading.Prop;
    }

    /// <summary>
    /// Null passes through, so that each caller can choose its own fallback.
    /// </summary>
    static Material? Known(Material? material) => material != null && material.Kind == Shaders.Unknown ? missing : material;

    static bool IsSolid(Material material) => material.Kind.Blend == EBlend.Opaque;

    /// <summary>Sorts, fills the instance buffer and makes the batches.</summary>
    public void Finish()
    {
        for (var i = 0; i < count; i++) order[i] = i;
        // Sorting both spans together keeps each key with its item. Items that were added in
        // rising order skip this.
        if (!isSorted) keys.AsSpan(0, count).Sort(order.AsSpan(0, count));
        SolidCount = 0;
        var tint = Vector4.One;
        for (var i = 0; i < count; i++)
        {
            ref readonly var item = ref items[order[i]];
            // Only the last batch is tried, so just neighbours in the sorted order join. Skinned
            // meshes and ranges of the sheet each get a batch of their own.
            if (item.Mesh == null || item.Renderer is SkinnedMeshRenderer || batches.Count == 0 || !Joins(batches[^1], item))
            {
                // Worked out once per batch, because joined items share material and overrides and
                // so the tint. An override of _Color wins over the material's color.
                tint = item.Overrides?.Has("_Color") == true ? item.Overrides.GetVector("_Color") : item.Material.GetColor("_Color").AsVector;
                batches.Add(new Batch
                {
                    Kind = item.Mesh == null ? EBatch.Sheet : item.Renderer is SkinnedMeshRenderer ? EBatch.Skinned : EBatch.Copies,
                    Mesh = item.Mesh,
                    Material = item.Material,
                    Overrides = item.Overrides,
                    Skinned = item.Renderer as SkinnedMeshRenderer,
                    ReceivesShadows = item.ReceivesShadows,
                    Fading = item.Fading,
                    First = item.Mesh == null ? item.First : instances.Count,
                    Count = item.Mesh == null ? item.Count : 0,
                });
                // The keys are in drawing order by now, so they are read with i and not with
                // order[i]. Bit 63 marks what isn't solid and sorts it last, so the last solid
                // batch leaves the right count here.
                if (keys[i] >> 63 == 0) SolidCount = batches.Count;
            }
            if (item.Mesh == null) continue;
            // Batch is a struct, and the list's indexer would give a copy; the span reaches the
            // stored one. Copies are appended in the order of the batches, so First and Count
            // describe an unbroken run.
            CollectionsMarshal.AsSpan(batches)[^1].Count += item.Count;
            Fill(item, instances.Add(item.Count), tint);
        }
    }

    static bool Joins(in Batch batch, in Item item) =>
        batch.Kind == EBatch.Copies && batch.Mesh == item.Mesh && batch.Material == item.Material && batch.Overrides == item.Overrides
        && batch.ReceivesShadows == item.ReceivesShadows && batch.Fading == item.Fading;

    void Fill(in Item item, Span<Instance> copies, Vector4 tint)
    {
        if (item.Renderer == null)
        {
            // Only the range was stored when the request was added, so these matrices must still
            // be in place when Finish runs.
            var matrices = Graphics.Matrices.Slice(item.First, item.Count);
            for (var i = 0; i < copies.Length; i++) copies[i].Set(matrices[i], tint);
        }
        else if (item.Renderer is SceneryRenderer)
        {
            copies[0].Set(sceneryPlaces[item.First], tint);
        }
        else if (item.Renderer is ParticleSystem system)
        {
            var particles = system.Particles;
            for (var i = 0; i < copies.Length; i++) Fill(system, particles[i], ref copies[i], tint);
        }
        else
        {
            copies[0].Set(item.Renderer.Transform.LocalToWorld, tint);
        }
    }

    /// <summary>Bits of a mesh: they tumble about an axis of their own.</summary>
    static void Fill(ParticleSystem system, in Particle p, ref Instance copy, Vector4 tint)
    {
        var part = p.Age / p.Life;
        var size = system.SizeOf(p);
        // The axis comes from the particle's own size and life, so bits tumble differently without
        // storing an axis for each.
        var turn = Maths.AngleAxis(p.Angle, new Vector3(p.Size * 7 % 1, 1, p.Life * 3 % 1));
        var matrix = system.UsesWorldSpace
            ? Maths.Matrix(p.Position, turn, new Vector3(size))
            : Maths.Matrix(system.Transform.TransformPoint(p.Position), system.Transform.Rotation * turn, new Vector3(size));
        copy.Set(matrix, tint * Color.Lerp(system.StartColor, system.EndColor, part).AsVector);
    }

    ref Item Next(SceneryRenderer renderer, in SceneryPiece piece, Material material)
    {
        ref var item = ref Next();
        item = new Item { Mesh = piece.Mesh, Material = material, Renderer = renderer, First = sceneryPlaces.Count, Count = 1 };
        sceneryPlaces.Add(piece.Place);
        return ref item;
    }

    /// <summary>
    /// Hands out a slot by reference. A later call may replace the array, so the reference must not
    /// be used after that.
    /// </summary>
    ref Item Next()
    {
        if (count == items.Length)
        {
            Array.Resize(ref items, count * 2);
            Array.Resize(ref keys, count * 2);
            Array.Resize(ref order, count * 2);
        }
        return ref items[count++];
    }

    /// <summary>
    /// Call it once for each item, after Next, as it writes the key of the newest slot. Comparing
    /// with the key before it tells Finish whether it must sort.
    /// </summary>
    void SetKey(ulong key)
    {
        keys[count - 1] = key;
        isSorted &= count < 2 || keys[count - 2] <= key;
    }

    /// <summary>
    /// Solid things come first, near ones before far ones and the ground last, so that few pixels are worked out twice.
    /// A few bands of distance do for that; within one, equal meshes stay together.
    /// </summary>
    void SetSolidKey(ref Item item, in Bounds bounds, View view)
    {
        var metres = bounds.DistanceTo(view.Eye);
        // Beyond the shadow distance the flag is dropped, so things there join whether or not they
        // asked for shadows.
        item.ReceivesShadows &= metres < Quality.ShadowDistance;
        if (item.Renderer is TerrainRenderer)
        {
            // Bit 62 puts the ground behind all bands, which use only bits 60 and 61; whole metres
            // then order its pieces.
            SetKey(1UL << 62 | (ulong)metres);
            return;
        }
        var band = item.Fading != EFading.None ? 0UL : metres < 12 ? 1UL : metres < Quality.ShadowDistance ? 2UL : 3UL;
        // From the top: two bits of band, 29 of material, 31 of mesh. The material's hash loses
        // two bits to fit under the band. A thing 5 m away gets band 1, but band 0 if it fades,
        // which puts it before all others.
        SetKey(band << 60 | Hash(item.Material) >> 2 << 31 | Hash(item.Mesh!));
    }

    /// <summary>The others come by order, then from far to near.</summary>
    static ulong KeyOf(Vector3 place, int sortingOrder, View view)
    {
        // Lies between 0 and 20000 and grows toward the eye: 30 m ahead gives 9970, 5 m gives
        // 9995, so the farther one is drawn first. In millimetres it stays below bit 40, where the
        // sorting order begins, and bit 63 puts both behind solid things.
        var nearness = 10000 - Math.Clamp(Vector3.Dot(place - view.Eye, view.Forward), -10000, 10000);
        return 1UL << 63 | (ulong)Math.Clamp(sortingOrder + 32768, 0, 65535) << 40 | (ulong)(nearness * 1000);
    }

    /// <summary>
    /// Two objects may share a hash. That can only split up a batch, since Joins compares the
    /// objects and not the hashes.
    /// </summary>
    static ulong Hash(object o) => (uint)RuntimeHelpers.GetHashCode(o) & 0x7FFFFFFF;
}
