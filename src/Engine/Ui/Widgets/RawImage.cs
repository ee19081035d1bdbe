namespace Tavrin.Engine;

/// <summary>Shows a whole texture or a camera's picture.</summary>
public class RawImage : Graphic
{
    [Saved]
    public Texture? Picture
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            MarkMesh();
        }
    }

    /// <summary>The part that is shown, from the bottom left; more than 1 repeats a texture that repeats.</summary>
    [Saved] public Rect Part { get; set { if (field != value) { field = value; MarkMesh(); } } } = new(0, 0, 1, 1);

    public override Texture Texture => Picture ?? UiAtlas.Shared;

    protected override void BuildMesh(UiMesh mesh) => mesh.AddQuad(Rect.Area, Picture == null ? UiAtlas.Shared.Blank : Part, Color);
}
