using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Preview;

/// <summary>Clips: moments of a figure over a ground line, with what it holds.</summary>
sealed partial class Sheets
{
    const int MomentsOfMany = 4;

    static readonly Vector2 fromTheSide = new(0, 270), fromTheFront = new(5, 205), fromBehind = new(14, 350);

    static bool IsClip(string asset) => AssetFormats.Of(asset) is ClipFormat;

    /// <summary>One clip is seen from three sides, many from one.</summary>
    Sheet OfClips(List<string> clips)
    {
        var moments = options.Moments ?? (clips.Count <= 4 ? Moments : MomentsOfMany);
        var size = options.Size ?? new Vector2(198, clips.Count <= 4 ? 250 : 200);
        Vector2[] looks = options.Look is { } look ? [look] : clips.Count == 1 ? [fromTheSide, fromTheFront, fromBehind] : [new Vector2(4, 240)];
        var sheet = new Sheet(Math.Max(1, SheetWidth / (int)size.X / moments) * moments);
        foreach (var clip in clips)
        {
            var figure = subjects.Show(options.On ?? Subjects.Hero);
            // Framed with the figure at rest, a crouch is seen to be lower.
            var points = Studio.PointsOf(figure);
            var player = new FigurePlayer(figure, clip, subjects, options);
            var times = Enumerable.Range(0, moments).Select(i => player.TimeOf(i, moments)).ToList();
            points.AddRange(times.SelectMany(time => Studio.PointsOf(player.Show(time))));
            if (figure.GetInChildren<SkinnedMeshRenderer>() != null) AddGroundLine(figure);
            foreach (var side in looks)
                foreach (var time in times)
                {
                    player.Show(time);
                    sheet.Add(studio.Shoot(points, side, size), $"{Path.GetFileNameWithoutExtension(clip)} {time:0.00}");
                }
            figure.DestroyNow();
        }
        return sheet;
    }

    /// <summary>Puts a figure into the first pose of the clip that the command line names, if it does.</summary>
    void Pose(SceneObject subject)
    {
        if (options.Over is { } clip) new FigurePlayer(subject, clip, subjects, options).Show(0);
    }

    static void AddGroundLine(SceneObject figure)
    {
        const float thickness = 0.012f;
        var builder = new MeshBuilder { Color = Palette.Of("stone"), Place = Matrix4x4.CreateTranslation(0, -thickness / 2, 0) };
        new SceneObject("ground", figure).Add<MeshRenderer>().Mesh = builder.Cylinder(radius: 0.9f, thickness, sides: 24).ToMesh();
    }
}
