/*
 * Setting Props sorts the copies into square cells once and works out their boxes, so that Choose
 * only has to walk the cells for each view. A cell that neither shows nor may shade is skipped
 * whole. A near one adds a piece for each copy that shows or may shade. A far one adds its merged
 * mesh, which is built at first need and kept until Props is set again.
 */
using System.Numerics;

namespace Tavrin.Engine;

/// <summary>Shows props by cells of the ground. A near cell picks a level for each copy; a far one is a single mesh.</summary>
public sealed class PropRenderer : SceneryRenderer
{
    const float CellMetres = 64;
    const float MergedFromMetres = 220;

    readonly record struct Prop(Mesh Kind, Matrix4x4 Place, Bounds Bounds);

    sealed class Cell(Prop[] props)
    {
        public readonly Prop[] Props = props;
        /// <summary>
        /// Aggregate without a seed throws on an empty sequence; a cell is made from a group, which
        /// has at least one prop.
        /// </summary>
        public readonly Bounds Bounds = props.Select(static prop => prop.Bounds).Aggregate(static (all, one) => all.With(one));
        public Mesh? Merged;
    }

    Cell[] cells = [];
    Bounds bounds;

    [Saved]
    public PropField? Props
    {
        get;
        set
        {
            field = value;
            cells = value == null ? [] : SortIntoCells(value);
            bounds = cells.Length == 0 ? default : cells.Select(static cell => cell.Bounds).Aggregate(static (all, one) => all.With(one));
        }
    }

    public override Bounds Bounds => bounds;

    public override void Choose(in SceneryView view, List<SceneryPiece> pieces)
    {
        foreach (var cell in cells)
        {
            if (!view.Shows(cell.Bounds) && !view.MayShade(cell.Bounds)) continue;
            if (view.SeemingDistance(cell.Bounds) < MergedFromMetres) ChooseEach(cell, view, pieces);
            else if ((cell.Merged ??= Merge(cell)).Triangles.Length > 0) pieces.Add(new SceneryPiece(cell.Merged, Matrix4x4.Identity, cell.Bounds, CastsShadows: false));
        }
    }

    static void ChooseEach(Cell cell, in SceneryView view, List<SceneryPiece> pieces)
    {
        foreach (ref readonly var prop in cell.Props.AsSpan())
        {
            var mayShade = view.MayShade(prop.Bounds);
            if ((mayShade || view.Shows(prop.Bounds)) && prop.Kind.At(view.SeemingDistance(prop.Bounds)) is { Triangles.Length: > 0 } level)
                pieces.Add(new SceneryPiece(level, prop.Place, prop.Bounds, mayShade));
        }
    }

    static Mesh Merge(Cell cell)
    {
        var merged = MeshJoiner.Borrow();
        // The places go into the joined mesh, which is why Choose adds it with the identity
        // matrix.
        foreach (var prop in cell.Props) merged.Add(prop.Kind.At(MergedFromMetres), prop.Place);
        merged.RemoveUndersides();
        return merged.ToMesh();
    }

    /// <summary>
    /// Floor keeps both sides of zero apart, as a cast to int would not: -10 m falls in cell -1,
    /// and 10 m in cell 0.
    /// </summary>
    static Cell[] SortIntoCells(PropField props) =>
    [
        .. props.Copies
            .Select(copy => new Prop(props.Kinds[copy.Kind], copy.Place, props.Kinds[copy.Kind].Bounds.Transform(copy.Place)))
            .GroupBy(static prop => (MathF.Floor(prop.Place.M41 / CellMetres), MathF.Floor(prop.Place.M43 / CellMetres)))
            .Select(static group => new Cell([.. group])),
    ];
}
