using System.Numerics;
using Tavrin.ContentBuilder.Pictures;
using Tavrin.Engine;

namespace Tavrin.Preview;

/// <summary>Pictures in rows, each with a line below it.</summary>
sealed class Sheet(int columns)
{
    const int LabelHeight = 22, LetterSize = 14, Gap = 2;

    readonly List<(Raster Picture, string Label)> cells = [];

    public void Add(Raster picture, string label) => cells.Add((picture, label));

    public void Save(string file)
    {
        if (cells.Count == 0) throw new PreviewException("There is nothing here for a sheet. Panels and scenes are drawn one at a time.");
        var rows = cells.Chunk(columns).ToList();
        var width = rows.Max(static row => row.Sum(static cell => cell.Picture.Width + Gap));
        var sheet = new Raster(width, rows.Sum(HeightOf));
        sheet.Clear(Palette.Of("ink"));
        var bottom = sheet.Height;
        foreach (var row in rows)
        {
            bottom -= HeightOf(row);
            var left = 0;
            foreach (var (picture, label) in row)
            {
                sheet.Paste(picture, left, bottom + LabelHeight);
                var size = MathF.Min(LetterSize, picture.Width / MathF.Max(1, label.Sum(static c => Font.Regular.Advance(c))));
                sheet.Write(label, Font.Regular, new Vector2(left + picture.Width / 2f, bottom + LabelHeight / 2f), size, Palette.Of("snow"));
                left += picture.Width + Gap;
            }
        }
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, Png.Encode(sheet.Width, sheet.Height, sheet.ToTexture().Pixels));
    }

    static int HeightOf((Raster Picture, string Label)[] row) => row.Max(static cell => cell.Picture.Height) + LabelHeight;
}
