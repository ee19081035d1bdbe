/*
 * Turns terrain and obstacles into a grid of one-metre cells, each with at most one spot to stand
 * on and links to the neighbours one can step to. The constructor files the obstacles by place and
 * marks the cells near them, so that open land is spared the costlier tests. Bake then makes its
 * passes over the shared arrays: a spot for each cell, links between the spots, and regions from
 * the links. Each pass needs the one before it to be complete. FindFloor judges for spots and
 * links alike whether a body has room at a point, and how high it stands.
 */
using System.Numerics;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.World;

namespace Tavrin.ContentBuilder.Maps;

/// <summary>Finds where a figure can stand and step, on one level: the ground, floors just above it, and bridges.</summary>
sealed class NavigationBaker
{
    const float BodyRadius = CharacterActor.ControllerRadius, BodyHeight = CharacterActor.STAND_CONTROLLER_HEIGHT, StepMetres = CharacterActor.CONTROLLER_STEP_OFFSET;
    /// <summary>The third number in row 42 of BattleConfig.</summary>
    const float SwimmingDepth = 1.2f;
    /// <summary>Between two spots the body may brush a corner, since it slides past.</summary>
    const float BrushingRadius = 0.4f;
    const byte NoArea = byte.MaxValue;

    static readonly float steepestRise = MathF.Tan(CharacterActor.SlopeDegrees * Maths.ToRadians);
    /// <summary>
    /// Shared by rows that run in parallel, so nothing may be added to it.
    /// </summary>
    static readonly List<Obstacle> none = [];
    static readonly Vector2[] corners = [new(0, 0), new(1, 0), new(0, 1), new(1, 1)];

    /// <summary>The spots of a cell, from its centre outward.</summary>
    static readonly (int X, int Z)[] spots =
    [
        .. Enumerable.Range(0, NavigationCell.Spots * NavigationCell.Spots).Select(static i => (X: i % NavigationCell.Spots, Z: i / NavigationCell.Spots))
            .OrderBy(static spot => Vector2.DistanceSquared(new Vector2(spot.X, spot.Z), new Vector2(NavigationCell.Spots / 2))),
    ];

    readonly Buckets<Obstacle> obstacles = new(squareMetres: 4);
    readonly Vector2 origin;
    readonly Layout? land;
    readonly int width, depth;
    readonly NavigationCell[] cells;
    readonly byte[] areas;
    readonly bool[] isNearObstacle;

    /// <param name="land">Null for a deck in the air, where only obstacles give ground.</param>
    public NavigationBaker(Rect bounds, IEnumerable<Obstacle> all, Layout? land)
    {
        this.land = land;
        origin = bounds.Min;
        width = (int)MathF.Ceiling(bounds.Width);
        depth = (int)MathF.Ceiling(bounds.Height);
        cells = new NavigationCell[width * depth];
        areas = new byte[cells.Length];
        isNearObstacle = new bool[cells.Length];
        foreach (var obstacle in all) Add(obstacle);
    }

    /// <summary>The grid, to be placed at the south-west corner of the bounds and height 0.</summary>
    public NavigationGrid Bake()
    {
        ForRows(first: 0, step: 1, FindSpot);
        // A link is written into the next row too, so neighbouring rows take turns.
        ForRows(first: 0, step: 2, FindLinks);
        // Rows 0 and 2 write into rows 0–1 and 2–3, so they share no cell. With step 1, two
        // threads could change the same Links at once and lose a bit.
        ForRows(first: 1, step: 2, FindLinks);
        return new NavigationGrid(width, depth, cells, NavigationRegions.Number(width, cells, areas, NoArea));
    }

    void Add(Obstacle obstacle)
    {
        // A cell looks up its obstacles once, at its centre, but tests bodies as far out as its
        // corners, half a metre away on each axis. The metre covers that, and the radius covers
        // the reach of the body.
        var margin = new Vector2(1 + BodyRadius);
        var min = obstacle.Bounds.Min.XZ() - margin;
        var max = obstacle.Bounds.Max.XZ() + margin;
        obstacles.Add(obstacle, min, max);
        // Clamped to the grid: a range from −2.3 to 4.7 marks 0 to 4, and an obstacle wholly
        // outside marks nothing.
        for (var z = Math.Max(0, (int)(min.Y - origin.Y)); z <= Math.Min(depth - 1, max.Y - origin.Y); z++)
            for (var x = Math.Max(0, (int)(min.X - origin.X)); x <= Math.Min(width - 1, max.X - origin.X); x++) isNearObstacle[z * width + x] = true;
    }

    /// <summary>
    /// The number of rows is rounded up: at depth 5 and step 2, first 0 gives three rows (0, 2, 4)
    /// and first 1 gives two (1, 3).
    /// </summary>
    void ForRows(int first, int step, Action<int> visit) => Parallel.For(0, (depth - first + step - 1) / step, row =>
    {
        for (var x = 0; x < width; x++) visit((first + row * step) * width + x);
    });

    Vector2 CornerOf(int cell) => origin + new Vector2(cell % width, cell / width);

    void FindSpot(int cell)
    {
        var corner = CornerOf(cell);
        var near = isNearObstacle[cell] ? obstacles.At(corner + new Vector2(0.5f)) : none;
        areas[cell] = NoArea;
        // The first spot with room wins, so the one nearest the centre is taken. If none has room,
        // the cell keeps NoArea.
        foreach (var spot in spots)
        {
            var point = corner + new Vector2(spot.X + 0.5f, spot.Z + 0.5f) / NavigationCell.Spots;
            if (FindFloor(point, near, BodyRadius) is not { } floor) continue;
            var water = land?.WaterLevelAt(point) ?? float.NegativeInfinity;
            var isOpen = near.Count == 0 || (spot == spots[0] && AreCornersFree(corner, near));
            // A body stands on the bed until the water is deeper than SwimmingDepth, and then
            // floats that far below the surface: water at 10 gives 8.8 over a bed at 7, but 9.5
            // over a bed at 9.5. Both count as water.
            cells[cell] = new NavigationCell(MathF.Max(floor, water - SwimmingDepth), spot.X, spot.Z, isOpen);
            areas[cell] = (byte)(water > floor ? ENaveMeshArea.Water : ENaveMeshArea.Terrain);
            return;
        }
    }

    bool AreCornersFree(Vector2 corner, List<Obstacle> near) => Array.TrueForAll(corners, offset => FindFloor(corner + offset, near, BodyRadius) != null);

    void FindLinks(int cell)
    {
        if (areas[cell] == NoArea) return;
        var (z, x) = Math.DivRem(cell, width);
        var from = cells[cell].Spot;
        // Half of the directions are enough, since a link is written at both of its ends. This
        // needs Steps[i + 4] to be the opposite of Steps[i], and the first four steps never to
        // lead to a lower row, as z is compared with depth alone.
        const int wayBack = 4;
        for (var step = 0; step < wayBack; step++)
        {
            var (toX, toZ) = NavigationGrid.Steps[step];
            var next = cell + toZ * width + toX;
            // As a uint, column −1 becomes huge, so one comparison covers both sides of the grid.
            if ((uint)(x + toX) >= width || z + toZ >= depth || areas[next] == NoArea) continue;
            var way = cells[next].Spot + new Vector3(toX, 0, toZ) - from;
            if (MathF.Abs(way.Y) > MathF.Max(StepMetres, steepestRise * way.XZ().Length())) continue;
            // Away from obstacles the ground is bare terrain, and the test of the rise above is
            // enough.
            if ((isNearObstacle[cell] || isNearObstacle[next]) && !CanStep(CornerOf(cell) + from.XZ(), way.XZ())) continue;
            cells[cell].Links |= (byte)(1 << step);
            // The plus binds before the shift: step 1 sets bit 1 here and bit 5 in the neighbour.
            cells[next].Links |= (byte)(1 << step + wayBack);
        }
    }

    /// <summary>Nothing stands in the way, and there is no ledge in it.</summary>
    bool CanStep(Vector2 from, Vector2 way)
    {
        // Five points, both ends included. Each floor is compared with the one before it, so a
        // steady climb passes where a sudden edge fails.
        const int parts = 4;
        float? last = null;
        for (var i = 0; i <= parts; i++)
        {
            var point = from + way * i / parts;
            if (FindFloor(point, obstacles.At(point), BrushingRadius) is not { } floor || MathF.Abs(floor - (last ?? floor)) > StepMetres) return false;
            last = floor;
        }
        return true;
    }

    /// <summary>The height at which a body stands at a point; null when there is no room for it.</summary>
    float? FindFloor(Vector2 point, List<Obstacle> near, float radius)
    {
        var ground = land?.Terrain.HeightAt(point) ?? float.NegativeInfinity;
        foreach (var obstacle in near)
            if (obstacle.IsGround && obstacle.TopAt(point) is { } top) ground = MathF.Max(ground, top);
        if (float.IsInfinity(ground)) return null;
        // Low things raise the floor, but they are measured from the ground and not from each
        // other, so their order does not matter and one cannot serve as a step up to the next.
        var floor = ground;
        foreach (var obstacle in near)
            if (obstacle.Bounds.Min.Y < ground + StepMetres && obstacle.TopAt(point) is { } top && top <= ground + StepMetres) floor = MathF.Max(floor, top);
        // Two balls stand for the body. At BodyRadius the lower one ends StepMetres above the
        // floor, so that what one can step onto is not in the way, and the upper one ends at
        // BodyHeight.
        var hips = new Vector3(point.X, floor + StepMetres + BodyRadius, point.Y);
        var head = hips with { Y = floor + BodyHeight - BodyRadius };
        foreach (var obstacle in near)
            if (obstacle.IsNear(hips, radius) || obstacle.IsNear(head, radius)) return null;
        return floor;
    }
}
