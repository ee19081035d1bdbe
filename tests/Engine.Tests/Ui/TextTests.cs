using static Tavrin.Engine.Tests.UiWorld;

namespace Tavrin.Engine.Tests;

public sealed class TextTests
{
    [Fact]
    public void In_place_of_a_damaged_font_comes_the_other()
    {
        var whole = Path.Combine(Folders.Content, "Fonts", "noto-sc.otf");
        var damaged = Path.Combine(Folders.Data, "damaged.otf");
        var bytes = File.ReadAllBytes(whole);
        bytes[bytes.Length / 2] ^= 1;
        File.WriteAllBytes(damaged, bytes);
        Assert.Equal(new Font(whole).Advance('W'), new Font(damaged, whole).Advance('W'));
        Assert.NotEqual(new Font(whole).Advance('W'), new Font(damaged).Advance('W'));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Texts_are_measured_with_and_without_fonts(bool hasFonts)
    {
        var text = NewText(hasFonts, "one two three 四五六");
        text.Wraps = false;
        GameWorld.RunFrames(1);
        Assert.Equal(hasFonts, Canvases.DrawList.VertexCount > 0);
        var (width, height) = (text.PreferredWidth, text.PreferredHeight);
        Assert.InRange(width, 150, 320);

        text.Wraps = true;
        text.Rect.Width = width;
        Assert.Equal(height, text.PreferredHeight);
        text.Rect.Width = width * 0.6f;
        Assert.Equal(2 * height, text.PreferredHeight, 0.01f);
        text.Value = "one\ntwo\n";
        Assert.Equal(3 * height, text.PreferredHeight, 0.01f);
    }

    [Theory]
    [InlineData("don’t", "don't")]
    [InlineData("“one” two", "\"one\" two")]
    [InlineData("“你好”", "你你好好")]
    public void Quotes_are_as_wide_as_what_they_stand_beside(string value, string asWideAs) =>
        Assert.Equal(NewText(true, asWideAs).PreferredWidth, NewText(true, value).PreferredWidth, 0.01f);

    [Fact]
    public void A_letter_that_no_font_has_is_a_box()
    {
        NewText(true, "Ł한");
        GameWorld.RunFrames(1);
        Assert.Equal(2 * 4, Canvases.DrawList.VertexCount);
    }

    [Fact]
    public void A_text_of_megabytes_costs_little_memory()
    {
        var text = NewText(true, new string('x', 3_000_000));
        var before = GC.GetAllocatedBytesForCurrentThread();
        GameWorld.RunFrames(1);
        Assert.True(text.PreferredHeight > 0);
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 50_000_000);
    }

    [Fact]
    public void Tags_change_colour_size_and_weight_and_nothing_else_counts_as_one()
    {
        var text = NewText(true, "a<color=red>b<size=56>c</size></color>d");
        var plain = NewText(true, "ab d");
        GameWorld.RunFrames(1);
        var vertices = Canvases.DrawList.Vertices;
        Assert.Equal([uint.MaxValue, 0xFF0000FF, 0xFF0000FF, uint.MaxValue], new[] { 0, 4, 8, 12 }.Select(i => vertices[i].Color));
        Assert.True(vertices[9].Position.Y - vertices[8].Position.Y > 1.5f * (vertices[1].Position.Y - vertices[0].Position.Y));

        plain.Value = "x < y <i> <color=reddish>";
        text.HasTags = false;
        text.Value = plain.Value;
        Assert.Equal(text.PreferredWidth, plain.PreferredWidth);
        plain.Value = "<b>wide</b>";
        text.Value = "wide";
        Assert.True(plain.PreferredWidth > text.PreferredWidth);
    }

    [Theory]
    [InlineData("一二三四五，六", "一二三四五", "一二三四|五，六")]
    [InlineData("一二三四五六", "一二三四五", "一二三四|五六")]
    [InlineData("一二三四（五六", "一二三四五", "一二三四|（五六")]
    [InlineData("一二，三四五六", "一二三四五", "一二，|三四五六")]
    [InlineData("ab cd efgh ijkl", "ab cd ef", "abcd|efgh|ijkl")]
    [InlineData("mmmmmmmm", "mmmmm", "mmmmm|mmm")]
    public void Lines_break_between_words_and_keep_punctuation_in_place(string value, string fitting, string lines)
    {
        var text = NewText(true, fitting);
        text.Rect.Width = text.PreferredWidth;
        text.Value = value;
        GameWorld.RunFrames(1);
        // A line begins where the next character stands further left.
        var (broken, last) = ("", float.MinValue);
        foreach (var (letter, i) in value.Replace(" ", "").Select((letter, i) => (letter, i)))
        {
            var x = Canvases.DrawList.Vertices[i * 4].Position.X;
            broken += x < last ? $"|{letter}" : letter;
            last = x;
        }
        Assert.Equal(lines, broken);
    }

    [Fact]
    public void Best_fit_finds_the_largest_size_and_cutting_off_keeps_whole_lines()
    {
        var text = NewText(true, "a rather long line of words that wants room");
        text.Rect.Size = new(200, 40);
        text.CutsOff = true;
        GameWorld.RunFrames(1);
        Assert.InRange(Canvases.DrawList.VertexCount, 4, 100);
        AssertInside();
        text.BestFit = true;
        GameWorld.RunFrames(1);
        Assert.Equal(4 * text.Value.Count(c => c != ' '), Canvases.DrawList.VertexCount);
        AssertInside();

        static void AssertInside() => Assert.True(Canvases.DrawList.Vertices[..Canvases.DrawList.VertexCount].All(v => MathF.Abs(v.Position.Y) < 22));
    }

    [Fact]
    public void A_text_can_hold_pictures()
    {
        var text = NewText(true, "").SceneObject.Add<SmileyText>();
        text.Value = "a[smile][b]";
        GameWorld.RunFrames(1);
        Assert.Equal(4 * "a☺[b]".Length, Canvases.DrawList.VertexCount);
        var smiley = Canvases.DrawList.Vertices[4..8];
        Assert.Equal(2 * text.FontSize, smiley[2].Position.X - smiley[0].Position.X, 0.01f);
    }

    public class SmileyText : Text
    {
        static readonly Sprite smiley = new(new Texture(4, 2, new byte[32]) { Path = "smile.png" });

        protected override Sprite? FindPicture(ReadOnlySpan<char> tag) => tag.SequenceEqual("smile") ? smiley : null;
    }

    static Text NewText(bool hasFonts, string value)
    {
        Folders.Content = hasFonts ? Repository.Content : "/nowhere";
        var canvas = Scenes.FindComponent<Canvas>()?.SceneObject ?? NewCanvas();
        var text = new SceneObject("text", canvas).Add<Text>();
        text.Rect.Size = new(400, 200);
        text.Value = value;
        return text;
    }
}
