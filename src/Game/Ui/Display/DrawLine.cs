using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>A plain rectangle up and to the right of its pivot, long and thin for a line.</summary>
public sealed class DrawLine : Graphic
{
    [Saved] public Texture? texture { get; set { field = value; MarkMesh(); } }

    public override Texture Texture => texture ?? Texture.White;

    protected override void BuildMesh(UiMesh mesh) => mesh.AddQuad(new Rect(0, 0, Rect.Width, Rect.Height), new Rect(0, 0, 1, 1), Color);
}
