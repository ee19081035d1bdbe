/*
 * Draws a frame in stages: PrepareScreen readies the picture, the running cameras draw, the
 * picture goes to the window, and the UI is drawn over it. Render gathers what a camera sees into
 * two queues that share the instance and sheet buffers, uploads these once, then draws shadows,
 * solids, sky and see-through things in that order. Apply, Blit and DrawRenderers serve image
 * effects, with effectArea as the clip they share. The view, the queues and the buffers are reused
 * by each camera, so their contents hold only until the next Render or DrawRenderers.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Tavrin.Engine.Desktop;

/// <summary>Draws cameras and the UI into the window and into textures.</summary>
sealed unsafe class GraphicsDevice : IGraphicsDevice
{
    readonly Programs programs = new();
    readonly Textures textures = new();
    readonly InstanceBuffer instances = new();
    readonly SheetBuffer sheet = new();
    readonly Painter painter;
    /// <summary>
    /// What the camera sees, and what throws shadows. Both write into the same two buffers, so both
    /// must be finished before an upload.
    /// </summary>
    readonly RenderQueue queue, casters;
    readonly View view = new();
    readonly ShadowMap shadowMap = new();
    readonly Material defaultSky = new(Shaders.Sky);
    readonly UiDrawer ui;
    readonly List<SceneryPiece> pieces = [];
    /// <summary>
    /// Null while cameras without a target draw straight into the window.
    /// </summary>
    GpuTarget? screen;
    /// <summary>
    /// True once this frame's shadow map is drawn, until a camera with a sky has it fitted anew.
    /// </summary>
    bool hasShadowMap;
    /// <summary>The part of each picture that an effect works on, in shares from the lower left corner. Null while none does.</summary>
    Rect? effectArea;

    public GraphicsDevice()
    {
        painter = new Painter(programs, textures, instances, sheet);
        queue = new RenderQueue(instances, sheet);
        casters = new RenderQueue(instances, sheet);
        ui = new UiDrawer(painter, instances, sheet, queue);
        // Equal depth has to pass: see-through bodies first lay down their depth and are then
        // drawn in colour at the same depth.
        Gl.DepthFunc(Gl.LessEqual);
        Gl.CullSide(Gl.Back);
    }

    public DrawCounts Counts => painter.Counts;

    /// <summary>Draws all cameras, then the UI.</summary>
    public void DrawFrame()
    {
        PrepareScreen();
        hasShadowMap = false;
        var cameras = Camera.Running;
        for (var i = 0; i < cameras.Count; i++) cameras[i].Render();
        screen?.Show(Screen.Width, Screen.Height);
        // Show leaves the picture bound for reading, so both bindings go back to the window. The
        // UI is thus drawn at full window size, whatever the picture's scale.
        Gl.BindFramebuffer(Gl.Framebuffer, 0);
        Gl.Viewport(0, 0, Screen.Width, Screen.Height);
        ui.DrawScreen();
        programs.EndFrame();
        textures.EndFrame();
        painter.EndFrame();
        ui.EndFrame();
        Counts.EndFrame();
    }

    public void Render(Camera camera)
    {
        BindTarget(camera.Target);
        Clear(camera);
        // A camera that shows no layer still clears its target.
        if (camera.CullingMask == 0) return;

        LodGroup.ChooseAll(camera);
        instances.Clear();
        sheet.Clear();
        queue.Clear();
        view.SetCamera(camera);
        // Comes before Collect, which reads view.Shadows, hasShadowMap and the map's matrix to
        // decide whether to gather casters.
        PrepareShadows(camera);
        if (camera.HasStudioLight) view.SetStudio();
        else view.SetOutdoors(Light.Main);
        Collect(camera);
        queue.Finish();
        casters.Finish();
        if (instances.Count > 0) instances.Upload();
        if (sheet.IndexCount > 0) sheet.Upload();

        Gl.Enable(Gl.DepthTest);
        Gl.Enable(Gl.CullFace);
        Gl.FrontFace(Gl.Clockwise);
        // True only for the camera whose casters were just gathered. Later cameras find the map
        // drawn and skip this.
        if (view.Shadows != null && !hasShadowMap) DrawShadowMap(camera);
        // Solid batches come first in the queue. The sky is drawn between the two parts, so that
        // see-through things blend over it.
        var solid = queue.SolidCount;
        painter.Draw(queue.Batches[..solid], view, camera.Replacement);
        // What one sees through has no back.
        Gl.Disable(Gl.CullFace);
        if (camera.Clear == EClear.Sky) DrawSky(camera);
        // A depth map holds only what throws shadows.
        if (camera.Replacement?.Shader != Shaders.DepthMap)
        {
            painter.Draw(queue.Batches[solid..], view, camera.Replacement);
            ui.DrawWorld(camera, view);
        }
        // Blended batches leave depth writing off, and OpenGL would then ignore a clearing of
        // depth.
        Gl.DepthMask(1);
        // Makes the texture readable for others. The screen is resolved later, by Show.
        if (camera.Target != null) textures.Target(camera.Target).Resolve();
    }

    /// <summary>
    /// Copies the affected area of the picture into a borrowed texture, lets the effect draw from
    /// it into a second one, and writes that back only when Run returns true.
    /// </summary>
    public void Apply(ImageEffect effect, Camera camera)
    {
        var area = effect.AreaOf(camera);
        // Leaves before anything is borrowed or any state is changed, so there is nothing to undo.
        if (area.Width * area.Height == 0) return;
        effectArea = area;
        var picture = camera.Target != null ? textures.Target(camera.Target) : screen;
        var width = picture?.Width ?? Screen.Width;
        var height = picture?.Height ?? Screen.Height;
        var (source, result) = (RenderTexture.Take(width, height), RenderTexture.Take(width, height));
        // The scissor test holds for framebuffer copies too, so only the area is copied.
        ClipToArea(width, height);
        if (picture == null) textures.Target(source).CopyWindow();
        else picture.CopyTo(textures.Target(source));
        if (effect.Run(source, result))
        {
            // Without a graphics card, half the samples of the pixels left of the area and below it are drawn too, and the result is black there.
            ClipToArea(width, height, picture?.Samples > 0 ? 1 : 0);
            // CopyTo writes the texture behind a target, not its samples. A picture with samples
            // therefore has the result drawn into it, or the next Resolve would overwrite the
            // result with the old samples.
            if (picture == null) textures.Target(result).Show(width, height);
            else if (picture.Samples == 0) textures.Target(result).CopyTo(picture);
            else Copy(textures.Target(result).Color, picture);
        }
        if (camera.Target != null) picture!.Resolve();
        Gl.Disable(Gl.ScissorTest);
        effectArea = null;
        source.GiveBack();
        result.GiveBack();
    }

    public void Blit(Texture? source, RenderTexture target, Material? material, int pass)
    {
        var picture = textures.Target(target);
        // The clip is worked out again for this target's own size, as effects may use smaller
        // ones: shares 0.25 to 0.5 are pixels 50 to 100 at a width of 200, but 25 to 50 at 100.
        if (effectArea != null) ClearAroundArea(picture);
        if (material == null)
        {
            Copy(textures.Get(source ?? Texture.White, isWorld: true), picture);
        }
        else
        {
            // Only the glow material picks its program by pass; with others the pass has no
            // effect.
            var program = material.Kind.Name == Shaders.Glow ? programs.Get("whole", "glow", pass: pass) : programs.Get("whole", "copy");
            BeginWhole(picture, program);
            // The material sets its own main texture, so the source has to follow it. A null
            // source keeps the material's.
            painter.SetMaterial(program, material);
            if (source != null) Painter.SetMainTexture(program, textures.Get(source, isWorld: true));
            painter.DrawWhole();
        }
        picture.Resolve();
    }

    /// <summary>
    /// Draws with the view as it was last set up, so the renderers line up with that camera's
    /// picture. It empties the shared queue and buffers, so it must not run while a Render still
    /// needs them.
    /// </summary>
    public void DrawRenderers(IReadOnlyList<Renderer> renderers, Material material, int pass, RenderTexture target)
    {
        // The whole target is to be cleared and drawn, not just an effect's area.
        Gl.Disable(Gl.ScissorTest);
        BindTarget(target);
        Gl.ClearColor(0, 0, 0, 1);
        Gl.DepthMask(1);
        Gl.Clear(Gl.ColorBit | Gl.DepthBit);
        instances.Clear();
        sheet.Clear();
        queue.Clear();
        for (var i = 0; i < renderers.Count; i++) queue.Add(renderers[i], view);
        queue.Finish();
        if (instances.Count > 0) instances.Upload();
        if (sheet.IndexCount > 0) sheet.Upload();
        painter.Draw(queue.Batches, view, material);
        textures.Target(target).Resolve();
    }

    public Texture ReadPixels(RenderTexture texture)
    {
        var pixels = new byte[texture.Width * texture.Height * 4];
        textures.Target(texture).ReadPixels(pixels);
        return new Texture(texture.Width, texture.Height, pixels);
    }

    public void Free(Texture texture) => textures.Free(texture);

    void Copy(uint texture, GpuTarget target)
    {
        var program = programs.Get("whole", "copy");
        BeginWhole(target, program);
        // Without a material the values come from the globals or from the painter's defaults, such
        // as a texture scale of 1 and no offset.
        painter.SetMaterial(program, null);
        Painter.SetMainTexture(program, texture);
        painter.DrawWhole();
    }

    /// <summary>Other effects have left their pictures there, which a blur would spread into the area.</summary>
    void ClearAroundArea(GpuTarget target)
    {
        // The clip would keep the clearing inside the area, so it goes off first and comes back
        // afterwards.
        Gl.Disable(Gl.ScissorTest);
        target.Bind();
        Gl.ClearColor(0, 0, 0, 1);
        Gl.Clear(Gl.ColorBit);
        ClipToArea(target.Width, target.Height);
    }

    /// <param name="margin">Pixels to leave out at the left and at the bottom, unless the picture ends there.</param>
    void ClipToArea(int width, int height, int margin = 0)
    {
        // Rounds outwards: shares 0.25 to 0.6 of 101 pixels are 25.25 to 60.6, so the clip runs
        // from 25 to 61 and is 36 wide. A margin of 1 moves the left edge to 26 and makes it 35
        // wide; the right edge stays. Needs effectArea to be set.
        var (min, max) = (effectArea!.Value.Min * new Vector2(width, height), effectArea.Value.Max * new Vector2(width, height));
        var (left, bottom) = ((int)min.X, (int)min.Y);
        if (left > 0) left += margin;
        if (bottom > 0) bottom += margin;
        Gl.Enable(Gl.ScissorTest);
        Gl.Scissor(left, bottom, (int)MathF.Ceiling(max.X) - left, (int)MathF.Ceiling(max.Y) - bottom);
    }

    void BeginWhole(GpuTarget target, GpuProgram program)
    {
        target.Bind();
        painter.SetBlending(EBlend.Opaque);
        Gl.Disable(Gl.DepthTest);
        Gl.Disable(Gl.CullFace);
        Gl.UseProgram(program.Id);
        // Forgetting the material makes the next SetMaterial send all values. Depth test and
        // culling stay off; Render turns them on for itself.
        program.Material = null;
    }

    /// <summary>
    /// The 3D picture has a target of its own where it needs several samples or another size than the window. Not for
    /// an effect: that comes in mid-battle, and the driver would compile every shader anew for the target's format.
    /// </summary>
    void PrepareScreen()
    {
        // Fractions are cut off: 1366 * 0.75 = 1024.5 becomes 1024. The comparison below uses the
        // cut value, so the target is kept while the settings stay the same.
        var width = (int)(Screen.Width * Quality.PictureScale);
        var height = (int)(Screen.Height * Quality.PictureScale);
        var isNeeded = Quality.Samples > 0 || Quality.PictureScale < 1;
        if (screen != null && (!isNeeded || screen.Width != width || screen.Height != height || screen.Samples != Quality.Samples))
        {
            screen.Free();
            screen = null;
        }
        if (isNeeded) screen ??= new GpuTarget(width, height, Quality.Samples);
        // Binds the screen if there is one, else the window, and clears it before the first
        // camera. Cameras that clear nothing rely on this.
        BindTarget(null);
        Gl.ClearColor(0, 0, 0, 1);
        Gl.DepthMask(1);
        Gl.Clear(Gl.ColorBit | Gl.DepthBit);
    }

    void BindTarget(RenderTexture? target)
    {
        if ((target != null ? textures.Target(target) : screen) is { } picture)
        {
            picture.Bind();
            return;
        }
        Gl.BindFramebuffer(Gl.Framebuffer, 0);
        Gl.Viewport(0, 0, Screen.Width, Screen.Height);
    }

    static void Clear(Camera camera)
    {
        if (camera.Clear == EClear.Nothing) return;
        Gl.DepthMask(1);
        var background = camera.Background;
        Gl.ClearColor(background.R, background.G, background.B, background.A);
        // The sky covers every pixel by itself.
        Gl.Clear(camera.Clear == EClear.Color ? Gl.ColorBit | Gl.DepthBit : Gl.DepthBit);
    }

    /// <summary>Only cameras that look at the open world throw shadows anew; those on top of them use the same map.</summary>
    void PrepareShadows(Camera camera)
    {
        // Ends in one of three states: no shadows, the map already drawn this frame, or a map
        // freshly fitted to this camera. The last has view.Shadows set and hasShadowMap false,
        // which tells Collect and Render to fill it.
        casters.Clear();
        view.Shadows = null;
        // Takes the lower of what the light and the settings allow, so the enum's values must rise
        // from Off to Soft. No main light counts as Off, which is why Light.Main can't be null
        // further down.
        var allowed = (EShadows)Math.Min((int)(Light.Main?.Shadows ?? EShadows.Off), (int)Quality.Shadows);
        if (allowed == EShadows.Off || camera.Target != null || camera.IsOrthographic) return;
        // A camera without a sky can only borrow a map, and none is drawn yet.
        if (camera.Clear != EClear.Sky && !hasShadowMap) return;
        view.Shadows = shadowMap;
        view.HasSoftShadows = allowed == EShadows.Soft;
        if (camera.Clear != EClear.Sky) return;
        hasShadowMap = false;
        shadowMap.Fit(camera, Light.Main!.Transform, Quality.ShadowDistance);
    }

    void Collect(Camera camera)
    {
        var distances = camera.LayerCullDistances;
        var castsAnew = view.Shadows != null && !hasShadowMap;
        var sunView = castsAnew ? new Frustum(shadowMap.Matrix) : default;
        foreach (var renderer in Renderer.Running)
        {
            var layer = (int)renderer.SceneObject.Layer;
            // The shift comes before the &: layer 3 tests bit 8 of the mask.
            if ((camera.CullingMask & 1 << layer) == 0 || renderer.IsBeyondDetail || renderer.IsInUi) continue;
            if (renderer is SceneryRenderer scenery)
            {
                Collect(scenery, SceneryView.Of(camera, (ELayer)layer, castsAnew && scenery.CastsShadows ? sunView : null));
                continue;
            }
            var bounds = renderer.Bounds;
            // A limit of 0, or a layer past the end of the array, means no limit.
            var limit = layer < distances.Length ? distances[layer] : 0;
            if (limit > 0 && bounds.DistanceTo(view.Eye) > limit) continue;
            if (view.Frustum.Touches(bounds)) queue.Add(renderer, view);
            // Tested against the sun's view apart from the camera's, because something outside the
            // picture can still throw its shadow into it.
            if (castsAnew && renderer.CastsShadows && MeshOf(renderer) is { } mesh && sunView.Touches(bounds)) casters.AddCaster(renderer, view.LevelOf(mesh, renderer));
        }
        foreach (ref readonly var request in Graphics.Requests)
        {
            // A request without a camera goes to each one that shows its layer.
            if ((camera.CullingMask & 1 << (int)request.Layer) == 0 || (request.Camera != null && request.Camera != camera)) continue;
            if (view.Frustum.Touches(request.Bounds)) queue.Add(request, view);
            if (castsAnew && request.CastsShadows && sunView.Touches(request.Bounds)) casters.AddCaster(request);
        }
    }

    void Collect(SceneryRenderer scenery, in SceneryView seen)
    {
        scenery.NoteDrawn();
        // The list is shared by all scenery, so it is emptied before Choose fills it.
        pieces.Clear();
        scenery.Choose(seen, pieces);
        foreach (ref readonly var piece in CollectionsMarshal.AsSpan(pieces))
        {
            if (view.Frustum.Touches(piece.Bounds)) queue.Add(scenery, piece, view);
            if (piece.CastsShadows) casters.AddCaster(scenery, piece);
        }
    }

    static Mesh? MeshOf(Renderer renderer) => renderer switch
    {
        MeshRenderer r => r.Mesh,
        SkinnedMeshRenderer r => r.Mesh,
        _ => null,
    };

    void DrawShadowMap(Camera camera)
    {
        // Runs after the upload, since the casters read the shared buffers. The map has its own
        // target, so the camera's is bound again at the end.
        shadowMap.Begin();
        painter.SetBlending(EBlend.Opaque);
        painter.DrawShadows(casters.Batches, shadowMap.Matrix);
        hasShadowMap = true;
        BindTarget(camera.Target);
    }

    void DrawSky(Camera camera)
    {
        // The default sky takes its colours anew each time, so it follows the current fog.
        var material = Atmosphere.Sky ?? defaultSky;
        if (Atmosphere.Sky == null)
        {
            defaultSky.SetColor("_Top", Palette.Of("sky"));
            defaultSky.SetColor("_Horizon", Atmosphere.FogColor);
            defaultSky.SetColor("_Ground", Atmosphere.FogColor);
        }
        painter.SetBlending(EBlend.Opaque);
        var hasVeil = material.GetFloat("_GradiantEndRadius") > 0;
        var program = programs.Get("whole", "sky", hasVeil ? EVariant.Veil : EVariant.None);
        view.Apply(program);
        // The rows are right, up and forward, with the first two reaching the picture's edges at
        // distance 1. For 60 degrees, half is tan 30° = 0.577; at an aspect of 16:9 the right
        // vector is 1.026 long.
        var half = MathF.Tan(camera.FieldOfView / 2 * Maths.ToRadians);
        var (right, up) = (view.Right * half * camera.Aspect, view.Up * half);
        program.Set("toWorld", new Matrix4x4(right.X, right.Y, right.Z, 0, up.X, up.Y, up.Z, 0, view.Forward.X, view.Forward.Y, view.Forward.Z, 0, 0, 0, 0, 1));
        painter.SetMaterial(program, material);
        painter.DrawWhole();
    }
}
