/*
 * Checks the parsing of vectors and rotations from text, and a few small tests on strings, XML
 * nodes and lists. Two parsers are told apart: the one that takes a separator puts zeros where it
 * can't read, while the one for bracketed text throws. The vector texts are read and written under
 * a culture with a decimal comma, so that a parser leaning on the current culture would fail.
 */
using System.Numerics;
using System.Xml;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Game.Tests.App;

public sealed class TextHelperTests
{
    /// <summary>
    /// An unreadable part becomes 0 and leaves its neighbours alone, while too few parts give the
    /// zero vector: "1,2" does not become (1, 2, 0).
    /// </summary>
    [Theory]
    [InlineData("0.5|1|2", '|', 0.5f, 1, 2)]
    [InlineData("1,x,3", ',', 1, 0, 3)]
    [InlineData("1,2", ',', 0, 0, 0)]
    public void A_config_text_gives_a_vector(string text, char separator, float x, float y, float z)
    {
        var culture = Thread.CurrentThread.CurrentCulture;
        var comma = (System.Globalization.CultureInfo)culture.Clone();
        (comma.NumberFormat.NumberDecimalSeparator, comma.NumberFormat.NumberGroupSeparator) = (",", ".");
        Thread.CurrentThread.CurrentCulture = comma;
        try
        {
            Assert.Equal(new Vector3(x, y, z), text.ToVector3(separator));
            Assert.Equal("(0.5, 1, 2)", new Vector3(0.5f, 1, 2).ToFloatString());
        }
        finally
        {
            // The culture belongs to the thread, which other tests may use next, so it is put back
            // even when an assertion fails.
            Thread.CurrentThread.CurrentCulture = culture;
        }
    }

    [Fact]
    public void Bracketed_vectors_are_read_strictly()
    {
        // Braces are optional and need not be balanced.
        Assert.Equal(new Vector2(1, 0.5f), "{{1,0.5}".ToVector2());
        Assert.Equal(new Vector4(1, 2, 3, 4), "1,2,3,4".ToVector4());
        // The angle between the rotations is compared, since rounding can make the components
        // differ slightly.
        Assert.True(Maths.Angle(Maths.Euler(0, 90, 0), "{0,90,0}".ToQuaternion()) < 0.1f);
        Assert.ThrowsAny<Exception>(() => "1,2".ToVector3());
        Assert.Throws<FormatException>(() => "1,a,3".ToVector3());
    }

    [Fact]
    public void Small_tests_of_texts_and_lists()
    {
        Assert.True("abc".StartsWithFast("ab") && !"ab".StartsWithFast("abc") && "abc".EndsWithFast("bc") && "a".EndsWithFast(""));
        var xml = new XmlDocument();
        xml.LoadXml("<a b='1'/>");
        var node = xml.DocumentElement!;
        Assert.True(node.Contains("b") && !node.Contains("c"));
        // An index past the end, a negative one and a missing list all give the default value
        // instead of throwing.
        Assert.Equal((5, 0, 0, 0), (new[] { 4, 5 }.GetIndex(1), new[] { 4 }.GetIndex(1), new[] { 4 }.GetIndex(-1), ((List<int>?)null).GetIndex(0)));
    }
}
