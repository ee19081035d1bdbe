/*
 * Goes through the commands of a widget list in order; the painter draws the stretches of
 * triangles, and DrawModel draws the models between them. DrawScreen does this for the window with
 * a view of its own, DrawWorld for each canvas that a camera sees. Every list has a buffer that is
 * filled again only when its version changes. Models use the queue, instances and sheet given from
 * outside, and whatever these held before is lost.
 */
namespace Tavrin.Engine.Desktop;

/// <summary>Draws the widgets of the window and those that stand in the world, with the models between them.</summary>
sealed unsafe class UiDrawer(Painter painter, InstanceBuffer instances, SheetBuffer sheet, RenderQueue queue)
{
    readonly GpuStore<UiDrawList, SheetBuffer> buffers = new(static buffer => buffer.Free());
    readonly View view = new();
    readonly List<Renderer> renderers = [];

    /// <summary>What the window shows on top of the cameras' pictures.</summary>
    public void DrawScreen()
    {
        var list = Canvases.DrawList;
        if (list.Commands.Count == 0) return;
        view.SetUi(Canvas.Size);
        view.SetStudio();
        // Widgets cover each other by the order of the commands alone. DrawModel switches depth
        // testing on for a while and must leave it off again.
        Gl.Disable(Gl.CullFace);
        Gl.Disable(Gl.DepthTest);
        Draw(list, view, isWorld: false);
    }

    /// <summary>The canvases in the world that a camera sees.</summary>
    public void DrawWorld(Camera camera, View cameraView)
    {
        var canvases = Canvases.World;
        for (var i = 0; i < canvases.Count; i++)
        {
            // The mask has one bit per layer: layer 5 is seen if the bit of value 32 is set.
            if ((camera.CullingMask & 1 << (int)canvases[i].SceneObject.Layer) == 0 || canvases[i].DrawList.Commands.Count == 0) continue;
            if (!canvases[i].IsSeenFrom(camera.Transform.Position)) continue;
            Draw(canvases[i].DrawList, cameraView, isWorld: true);
        }
    }

    public void EndFrame() => buffers.Sweep();

    void Draw(UiDrawList list, View from, bool isWorld)
    {
        var buffer = buffers.Find(list);
        if (buffer == null) buffers.Add(list, buffer = new SheetBuffer());
        // A new buffer starts at version -1, so that a list's first version counts as a change.
        if (buffer.Version != list.Version)
        {
            buffer.Version = list.Version;
            buffer.Upload(list.Vertices.AsSpan(0, list.VertexCount), list.Indices.AsSpan(0, list.IndexCount));
        }
        for (var i = 0; i < list.Commands.Count; i++)
        {
            var command = list.Commands[i];
            if (command.Model == null) painter.DrawSheet(buffer, command, from);
            else if (command.Model.IsAlive()) DrawModel(command, from, isWorld);
        }
    }

    /// <summary>A tree of renderers. In the window it has fresh depth, so that nothing before it can hide it.</summary>
    void DrawModel(in UiCommand command, View from, bool isWorld)
    {
        renderers.Clear();
        command.Model!.GetAllInChildren(renderers);
        // All three are emptied before the first Add, because lines and particles write to the
        // sheet while they are queued. Finish fills the instances, so uploading has to wait for
        // it.
        instances.Clear();
        sheet.Clear();
        queue.Clear();
        for (var i = 0; i < renderers.Count; i++)
            if (renderers[i].IsRunning) queue.Add(renderers[i], from);
        queue.Finish();
        if (queue.Batches.Length == 0) return;
        if (instances.Count > 0) instances.Upload();
        if (sheet.IndexCount > 0) sheet.Upload();

        if (!isWorld)
        {
            // Clearing depth obeys the depth mask, so writing must be on. It also obeys the
            // scissor, which is why Cut comes after it.
            Gl.DepthMask(1);
            Gl.Clear(Gl.DepthBit);
            Gl.Enable(Gl.DepthTest);
            if (command.Clip is { } clip) Cut(clip);
        }
        Gl.Enable(Gl.CullFace);
        painter.Draw(queue.Batches[..queue.SolidCount], from);
        // Sheets and see-through things show both of their sides. Culling stays off afterwards, as
        // the widgets that follow need it.
        Gl.Disable(Gl.CullFace);
        painter.Draw(queue.Batches[queue.SolidCount..], from);
        // In the world the depth test was left as the camera had it, so there is nothing to put
        // back.
        if (isWorld) return;
        Gl.Disable(Gl.DepthTest);
        Gl.Disable(Gl.ScissorTest);
    }

    static void Cut(Rect clip)
    {
        var (min, max) = (Canvas.WorldToScreen(new(clip.Min, 0)), Canvas.WorldToScreen(new(clip.Max, 0)));
        Gl.Enable(Gl.ScissorTest);
        // OpenGL refuses a negative width or height, so a clip turned inside out becomes an empty
        // one and hides the model.
        Gl.Scissor((int)min.X, (int)min.Y, Math.Max(0, (int)(max.X - min.X)), Math.Max(0, (int)(max.Y - min.Y)));
    }
}
