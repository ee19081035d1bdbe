using System.Numerics;
using Tavrin.ContentBuilder.Pictures;
using Tavrin.Engine;

namespace Tavrin.Preview;

/// <summary>Lays out what there is to see of one asset, or of many.</summary>
sealed partial class Sheets(PreviewOptions options)
{
    const int SheetWidth = 1600;
    /// <summary>Icons must read at this height.</summary>
    const int SmallestIcon = 32;

    static readonly Vector2 threeQuarters = new(18, 220);
    static readonly (string Name, Vector2 Look)[] views = [("front", new(0, 180)), ("side", new(0, 270)), ("back", new(10, 20)), ("three quarters", threeQuarters)];

    readonly Studio studio = new();
    readonly Subjects subjects = new(options);

    public Sheet Of(List<string> assets)
    {
        if (assets.TrueForAll(static asset => AssetFormats.Of(asset) is SoundFormat)) return SoundSheet.Of(assets, options.Size);
        if (assets.Exists(IsClip) && !assets.Exists(static a => AssetFormats.Of(a) is MeshFormat or PictureFormat or TemplateFormat)) return OfClips(assets.FindAll(IsClip));
        if (assets is not [var asset]) return OfMany(assets);
        return AssetFormats.Of(asset) switch
        {
            TemplateFormat when IsEffect(asset) => OfEffect(asset),
            MeshFormat or TemplateFormat => OfModel(asset),
            _ => OfMany(assets),
        };
    }

    Sheet OfModel(string asset)
    {
        var sheet = new Sheet(3);
        var size = options.Size ?? new Vector2(530, 440);
        var subject = subjects.Show(asset);
        Pose(subject);
        var points = Studio.PointsOf(subject);
        foreach (var (name, look) in views[..^1]) sheet.Add(studio.Shoot(points, look, size), name);
        var bounds = new Bounds(points.Aggregate(Vector3.Min), points.Aggregate(Vector3.Max));
        var label = $"{NameOf(asset, subject)}, {bounds.Size.X:0.##} × {bounds.Size.Y:0.##} × {bounds.Size.Z:0.##} m";
        sheet.Add(studio.Shoot(points, options.Look ?? threeQuarters, size), label);

        studio.ShowsOutlines = true;
        var outlines = new Raster((int)size.X, (int)size.Y);
        var quarter = size / 2;
        for (var i = 0; i < views.Length; i++)
        {
            var small = points.ConvertAll(point => bounds.Center + (point - bounds.Center) * 3);
            outlines.Paste(studio.Shoot(small, views[i].Look, quarter), i % 2 * (int)quarter.X, i / 2 * (int)quarter.Y);
        }
        studio.ShowsOutlines = false;
        sheet.Add(outlines, "small, in black");

        if (!Assets.Source.Has(Subjects.Hero)) return sheet;
        var hero = subjects.Copy(Subjects.Hero);
        hero.Transform.Position = new Vector3(bounds.Max.X + 0.7f, 0, bounds.Max.Z);
        sheet.Add(studio.Shoot([.. points, .. Studio.PointsOf(hero)], new Vector2(8, 205), size), "beside the hero");
        return sheet;
    }

    Sheet OfMany(List<string> assets)
    {
        var shown = assets.FindAll(asset => AssetFormats.Of(asset) is MeshFormat or PictureFormat || IsThing(asset));
        var columns = Math.Clamp((int)MathF.Ceiling(MathF.Sqrt(shown.Count * 1.6f)), 1, 10);
        var size = options.Size ?? new Vector2(Math.Min(400, SheetWidth / columns));
        var sheet = new Sheet(options.Size == null ? columns : Math.Max(1, SheetWidth / (int)size.X));
        foreach (var asset in shown)
        {
            if (AssetFormats.Of(asset) is PictureFormat)
            {
                var texture = Assets.Load<Texture>(asset)!;
                var room = shown.Count == 1 ? Vector2.Clamp(new Vector2(texture.Width, texture.Height + 3 * SmallestIcon), size, new Vector2(SheetWidth)) : size;
                sheet.Add(Framed(Raster.Of(texture), room), $"{Path.GetFileNameWithoutExtension(asset)}: {texture.Width} × {texture.Height}");
                continue;
            }
            var subject = subjects.Show(asset);
            if (IsEffect(asset)) Run(EffectPeakSeconds);
            Pose(subject);
            sheet.Add(studio.Shoot(Studio.PointsOf(subject), options.Look ?? threeQuarters, size), NameOf(asset, subject));
            subject.DestroyNow();
        }
        return sheet;
    }

    /// <summary>A picture on grey, where white and dark ones both show, with its small form in the corner.</summary>
    static Raster Framed(Raster picture, Vector2 size)
    {
        var cell = new Raster((int)size.X, (int)size.Y);
        cell.Clear(Palette.Of("slate"));
        var fitted = Scaled(picture, MathF.Min(1, MathF.Min(size.X / picture.Width, (size.Y - SmallestIcon) / picture.Height)));
        cell.Paste(fitted, (cell.Width - fitted.Width) / 2, (cell.Height + SmallestIcon - fitted.Height) / 2);
        cell.Paste(Scaled(picture, MathF.Min(1, (float)SmallestIcon / picture.Height)), 2, 2);
        return cell;
    }

    static Raster Scaled(Raster picture, float scale) => picture.Resized(Math.Max(1, (int)(picture.Width * scale)), Math.Max(1, (int)(picture.Height * scale)));

    bool IsThing(string asset) =>
        AssetFormats.Of(asset) is TemplateFormat && !WindowShot.IsPanel(asset) && subjects.Template(asset).GetInChildren<Renderer>(hidden: true) != null;

    static string NameOf(string asset, SceneObject subject) => $"{Path.GetFileName(asset)}: {Studio.TrianglesOf(subject)}";
}
