/*
 * Turns batches into OpenGL calls. For each batch, VariantOf picks the features of the shader
 * program, the view and SetMaterial supply its values, and the private Draw sends sheet indices or
 * copies of a mesh. The instance and sheet buffers belong to the caller, who must have uploaded
 * them before drawing. SetMaterial skips values a program already has, which relies on
 * program.Material and the bound field being kept true. EndFrame lets go of meshes whose engine
 * object is gone.
 */
using System.Numerics;

namespace Tavrin.Engine.Desktop;

/// <summary>Draws batches: finds the program for a material, gives it its values, and calls OpenGL.</summary>
sealed unsafe class Painter(Programs programs, Textures textures, InstanceBuffer instances, SheetBuffer sheet)
{
    readonly GpuStore<Mesh, GpuMesh> meshes = new(static mesh => mesh.Free());
    readonly Material plainUi = new(Shaders.Ui);
    /// <summary>
    /// Has no attributes. Core OpenGL wants some vertex array bound even when the shader makes the
    /// corners itself.
    /// </summary>
    readonly uint noVertices = Gl.NewVertexArray();
    readonly uint meshVertices = GpuMesh.NewVertexArray();
    readonly Matrix4x4[] boneMatrices = new Matrix4x4[SkinnedMeshRenderer.MaxBones];
    /// <summary>
    /// Three rows for each bone, filled anew for each skinned batch.
    /// </summary>
    readonly Vector4[] boneRows = new Vector4[SkinnedMeshRenderer.MaxBones * 3];
    /// <summary>The program whose textures are bound. All programs use the same places for them.</summary>
    GpuProgram? bound;

    public DrawCounts Counts { get; } = new();

    /// <summary>Draws in the light and air of a view; with <paramref name="instead"/>, everything in that material.</summary>
    public void Draw(ReadOnlySpan<Batch> batches, View view, Material? instead = null)
    {
        var hasBodyDepth = false;
        foreach (ref readonly var batch in batches)
        {
            var material = instead ?? batch.Material;
            // Done once, just before the first such batch, for all of them in the span. Solid
            // things drawn earlier are thus already in the depth buffer.
            if (material.Kind.HidesOwnInside && !hasBodyDepth)
            {
                DrawBodyDepth(batches, view);
                hasBodyDepth = true;
            }
            // Has to follow the depth pass, which leaves blending off and depth writing on.
            SetBlending(material.Kind.Blend);
            if (material.Kind.IgnoresDepth) Gl.Disable(Gl.DepthTest);
            Draw(batch, material, view);
            if (material.Kind.IgnoresDepth) Gl.Enable(Gl.DepthTest);
        }
    }

    /// <summary>Draws the depth alone of see-through bodies, so that only their nearest surface gets a colour afterwards.</summary>
    void DrawBodyDepth(ReadOnlySpan<Batch> batches, View view)
    {
        // Opaque blending turns depth writing on, which the usual blending of these bodies would
        // keep off. Colours are masked meanwhile, and the mask must be lifted again or nothing
        // later would show.
        SetBlending(EBlend.Opaque);
        Gl.ColorMask(0, 0, 0, 0);
        foreach (ref readonly var batch in batches)
            if (batch.Material.Kind.HidesOwnInside) Draw(batch, batch.Material, view);
        Gl.ColorMask(1, 1, 1, 1);
    }

    void Draw(in Batch batch, Material material, View view)
    {
        var variant = VariantOf(material, batch, view);
        // Curtains have a program without variants, so fog, fading and the like are not selected
        // for them.
        var program = batch.Kind == EBatch.Sheet ? programs.Get("sheet", "sheet", variant)
            : material.Kind.Name == Shaders.Curtain ? programs.Get("surface", "curtain")
            : programs.Get("surface", "surface", variant);
        view.Apply(program);
        SetMaterial(program, material, batch.Overrides);
        if (batch.Fading != EFading.None) program.Set("fading", ValuesOf(batch.Fading));
        Draw(batch, program);
    }

    /// <summary>
    /// The share that always goes, whether it goes whole together with the walls, within how many metres of the lens it
    /// goes whole, and the share that stays under the crosshair.
    /// </summary>
    static Vector4 ValuesOf(EFading fading) => fading switch
    {
        EFading.Prop => new(0.88f, 1, 0.8f, 0.12f),
        EFading.Living => new(0.8f, 0, 0.8f, 0.12f),
        EFading.Threat => new(0, 0, 0.2f, 0.5f),
        EFading.Spark => new(0, 0, 0.8f, 1),
        _ => new(0, 1, 0, 0),
    };

    /// <summary>Draws widgets from a buffer of their own.</summary>
    public void DrawSheet(SheetBuffer buffer, in UiCommand command, View view)
    {
        var material = command.Material ?? plainUi;
        // Widgets always blend, even with an opaque material, and so never write depth.
        SetBlending(material.Kind.Blend == EBlend.Opaque ? EBlend.Alpha : material.Kind.Blend);
        var program = programs.Get("sheet", "sheet", VariantOf(material, new Batch { Kind = EBatch.Sheet, Material = material }, view));
        view.Apply(program);
        SetMaterial(program, material);
        // Follows SetMaterial, which would otherwise put the material's own texture back.
        if (command.Texture != null) SetMainTexture(program, textures.Get(command.Texture, isWorld: false));
        buffer.Draw(command.FirstIndex, command.IndexCount);
        Counts.Add(command.IndexCount / 3);
    }

    /// <summary>Draws depth alone, as the sun sees it.</summary>
    public void DrawShadows(ReadOnlySpan<Batch> batches, in Matrix4x4 matrix)
    {
        foreach (ref readonly var batch in batches)
        {
            var program = programs.Get("shadow", "shadow", batch.Kind == EBatch.Skinned ? EVariant.Skinned : EVariant.None);
            Gl.UseProgram(program.Id);
            // Uniforms belong to a program, and batches may switch between the skinned and the
            // plain one, so the matrix is set for each batch.
            program.Set("viewProjection", matrix);
            Draw(batch, program);
        }
    }

    /// <summary>Draws over the whole picture, with the program that was set up last.</summary>
    public void DrawWhole()
    {
        Gl.BindVertexArray(noVertices);
        // One triangle covers the picture; its corners are worked out from their index, as no
        // buffer is read.
        Gl.DrawArrays(Gl.Triangles, 0, 3);
        Counts.Add(1);
    }

    /// <summary>
    /// Depth writing goes with blending: only opaque things write it, so blended ones don't cut
    /// each other off. For alpha, half covering on a picture already at 0.5 gives 0.5 + 0.5 * (1 −
    /// 0.5) = 0.75.
    /// </summary>
    public void SetBlending(EBlend blend)
    {
        if (blend == EBlend.Opaque)
        {
            Gl.Disable(Gl.Blend);
            Gl.DepthMask(1);
            return;
        }
        Gl.Enable(Gl.Blend);
        Gl.DepthMask(0);
        // The picture's own alpha counts how much of it is covered.
        Gl.BlendFuncSeparate(Gl.SourceAlpha, blend == EBlend.Add ? Gl.One : Gl.OneMinusSourceAlpha, Gl.One, Gl.OneMinusSourceAlpha);
    }

    /// <summary>Gives a program the values that it reads from a material, unless it has them.</summary>
    public void SetMaterial(GpuProgram program, Material? material, ShaderValues? overrides = null)
    {
        // A null material never counts as known, so setting program.Material to null forces the
        // values to be sent again.
        var isKnown = material != null && program.Material == material && program.Overrides == overrides;
        // Numbers stay with the program, but texture units are shared. A known material must be
        // sent again if another program has bound its textures since.
        if (isKnown && (bound == program || !program.HasTextures)) return;
        (program.Material, program.Overrides) = (material, overrides);
        if (program.HasTextures) bound = program;
        foreach (ref readonly var value in program.MaterialValues.AsSpan())
        {
            if (value.Unit >= 0)
            {
                // The override wins, then the material, then the globals; white is the last
                // resort. Find follows the same order for numbers.
                var texture = overrides?.GetTexture(value.Name) ?? material?.GetTexture(value.Name) ?? Shaders.Globals.GetTexture(value.Name);
                // Bringing a texture up to date binds it.
                Gl.ActiveTexture(Gl.Texture0 + value.Unit);
                SetTexture(value, textures.Get(texture ?? Texture.White, isWorld: true));
                continue;
            }
            var v = Find(value.Name, material, overrides);
            // A single number is the first component of the vector, so the same pointer serves
            // both calls.
            if (value.IsFloat) Gl.Uniform1(value.Location, 1, (float*)&v);
            else Gl.Uniform4(value.Location, 1, (float*)&v);
        }
    }

    /// <summary>Sets another texture than the material's. The next material sets its own again.</summary>
    public static void SetMainTexture(GpuProgram program, uint texture)
    {
        // The program no longer holds what its material says, so it must not pass as known.
        program.Material = null;
        foreach (ref readonly var value in program.MaterialValues.AsSpan())
            if (value.Name == "_MainTex") SetTexture(value, texture);
    }

    static void SetTexture(in MaterialValue value, uint texture)
    {
        Gl.ActiveTexture(Gl.Texture0 + value.Unit);
        Gl.BindTexture(Gl.Texture2D, texture);
        Gl.Uniform1I(value.Location, value.Unit);
        // Unit 0 is made active again for code that binds textures without choosing a unit.
        Gl.ActiveTexture(Gl.Texture0);
    }

    public void EndFrame() => meshes.Sweep();

    void Draw(in Batch batch, GpuProgram program)
    {
        // First and Count are indices for a sheet, but copies in the instance buffer for a mesh.
        if (batch.Kind == EBatch.Sheet)
        {
            sheet.Draw(batch.First, batch.Count);
            Counts.Add(batch.Count / 3);
            return;
        }
        if (batch.Skinned != null)
        {
            // Instance.Set is borrowed to turn each matrix into three rows, with the translation
            // in their last components. Two bones fill six vectors, and only those are sent.
            var count = batch.Skinned.GetBoneMatrices(boneMatrices);
            for (var i = 0; i < count; i++)
            {
                Instance bone = default;
                bone.Set(boneMatrices[i], default);
                (boneRows[i * 3], boneRows[i * 3 + 1], boneRows[i * 3 + 2]) = (bone.Row0, bone.Row1, bone.Row2);
            }
            program.Set("bones", boneRows.AsSpan(0, count * 3));
        }
        // Batches other than sheets must have a mesh. Its buffers are made at the first draw and
        // found again afterwards.
        var mesh = meshes.Find(batch.Mesh!);
        if (mesh == null) meshes.Add(batch.Mesh!, mesh = new GpuMesh());
        Gl.BindVertexArray(meshVertices);
        mesh.Draw(batch.Mesh!, instances, batch.First, batch.Count);
        // Counts triangles: 300 indices in 20 copies add 300 / 3 * 20 = 2000.
        Counts.Add(mesh.IndexCount / 3 * batch.Count);
    }

    static Vector4 Find(string name, Material? material, ShaderValues? overrides)
    {
        if (overrides?.Has(name) == true) return overrides.GetVector(name);
        if (material?.Values.ContainsKey(name) == true) return material.GetVector(name);
        if (Shaders.Globals.Has(name)) return Shaders.Globals.GetVector(name);
        // Defaults for names set nowhere: the texture fills its area once without offset, colours
        // are white, and unknown names are zero.
        return name switch
        {
            "_MainTex_ST" => new Vector4(1, 1, 0, 0),
            "_Color" or "_GlowColor" => Vector4.One,
            "_RimColor" => new Vector4(0.5f, 0.5f, 0.45f, 0),
            _ => Vector4.Zero,
        };
    }

    static EVariant VariantOf(Material material, in Batch batch, View view)
    {
        var kind = material.Kind;
        // Such shaders need only the corners in the right place, so skinning is kept and fog,
        // light and the rest are left out.
        if (InsteadOfColors(kind.Name) is var plain and not EVariant.None) return batch.Kind == EBatch.Skinned ? EVariant.Skinned | plain : plain;
        var variant = EVariant.None;
        if (Has(material, batch.Overrides, "_Area")) variant |= EVariant.Clipped;
        if (view.HasFog && kind.Blend != EBlend.Add) variant |= EVariant.Fog;
        if (view.HasDarkness) variant |= EVariant.Darkness;
        // Sheets leave here and get no light or shadows. Fading cuts them away whatever their
        // blending, unlike surfaces, which must be opaque and not deep water.
        if (batch.Kind == EBatch.Sheet) return variant | SheetVariantOf(material) | (batch.Fading != EFading.None ? EVariant.Cutaway : EVariant.None);

        if (batch.Kind == EBatch.Skinned) variant |= EVariant.Skinned;
        if (batch.Fading != EFading.None && kind is { Blend: EBlend.Opaque, Name: not Shaders.DeepWater }) variant |= EVariant.Cutaway;
        if (material.MainTexture != null || batch.Overrides?.GetTexture("_MainTex") != null) variant |= EVariant.Textured;
        if (kind.IsLit)
        {
            variant |= EVariant.Lit;
            // Water leaves early, without shadows, rim, grain, cutoff or dissolving. Deep water
            // gets both Deep and Water.
            if (kind.Name is Shaders.Water or Shaders.DeepWater)
            {
                if (kind.Name == Shaders.DeepWater) variant |= EVariant.Deep;
                if (Quality.ShaderDetail < 500) variant |= EVariant.Still;
                return variant | EVariant.Water;
            }
            if (view.Shadows != null && batch.ReceivesShadows) variant |= view.HasSoftShadows ? EVariant.Shadows | EVariant.SoftShadows : EVariant.Shadows;
            if (batch.ReceivesShadows) variant |= view.DepthShadowVariant;
            if (material.HasKeyword("_RIM_ON")) variant |= EVariant.Rim;
            if (Quality.HasGrain && material.HasKeyword(Grains.Keyword)) variant |= EVariant.Grain;
        }
        // The presence of the value decides, not its size: a cutoff of 0 still selects the
        // variant.
        if (Has(material, batch.Overrides, "_Cutoff")) variant |= EVariant.Cutoff;
        if (Has(material, batch.Overrides, "_DissolveFactor")) variant |= EVariant.Dissolve;
        return variant;
    }

    /// <summary>Shaders that show something else than how a surface looks.</summary>
    static EVariant InsteadOfColors(string shader) => shader switch
    {
        Shaders.Glow => EVariant.Mask,
        Shaders.Overdraw => EVariant.Overdraw,
        Shaders.DepthMap => EVariant.DepthMap,
        _ => EVariant.None,
    };

    static EVariant SheetVariantOf(Material material) => material.Kind.Name switch
    {
        Shaders.UiCircle => EVariant.Circle,
        Shaders.UiGray => material.HasKeyword("GRAY_SCALE_CHANNEL") ? EVariant.Gray | EVariant.GrayByCorner : EVariant.Gray,
        _ => EVariant.None,
    };

    /// <summary>
    /// Globals are not asked, though Find would use them, so a global value alone selects no
    /// variant.
    /// </summary>
    static bool Has(Material material, ShaderValues? overrides, string name) =>
        material.Values.ContainsKey(name) || overrides?.Has(name) == true;
}
