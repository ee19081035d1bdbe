/*
 * Checks how Configs turns its text into tables of rows. A row starts with a star and the table
 * name, "^" parts its fields and "|" the items of a list. Most tests put text into Configs.cache
 * and read it back, either through Init with the local Sample row or through a real table property
 * such as Emoticon. One test leaves the cache alone to follow the way from the file.
 */
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Game.Tests.Config;

public sealed class ConfigLoadingTests
{
    sealed class Sample : IConfigRow
    {
        public int Id;
        public string Name = "";
        public float Size;
        public int[] Counts = [];
        public float[] Sizes = [];
        public string[] Tags = [];

        /// <summary>
        /// The text carries no column names, so these calls must stay in the order of the fields;
        /// the names passed turn up in error messages.
        /// </summary>
        void IConfigRow.Read(RowReader row)
        {
            Id = row.Int("Id");
            Name = row.Text("Name");
            Size = row.Float("Size");
            Counts = row.Ints("Counts");
            Sizes = row.Floats("Sizes");
            Tags = row.Texts("Tags");
        }
    }

    readonly Dictionary<int, Sample> rows = [];

    [Fact]
    public void Each_field_is_read_by_its_type()
    {
        // Text before the star, the spaces around 7 and surplus fields are ignored, and "Samples"
        // doesn't count as "Sample". Text drops the apostrophe while Texts keeps it, and the bar
        // at the end of "it's|" adds an empty item.
        Load("anything*Sample^ 7 ^it's^-1.5e1^1|-2^0.5|3^it's|^more^still more\n*Samples^8\n*Sample^9^^^^^\r\n");

        Assert.Equal([7, 9], rows.Keys);
        var row = rows[7];
        Assert.Equal((7, "its", -15), (row.Id, row.Name, row.Size));
        Assert.Equal([1, -2], row.Counts);
        Assert.Equal([0.5f, 3], row.Sizes);
        Assert.Equal(["it's", ""], row.Tags);
        Assert.Equal(("", 0f, 0), (rows[9].Name, rows[9].Size, rows[9].Counts.Length));
    }

    [Fact]
    public void A_broken_field_costs_that_field_alone()
    {
        // The empty item in "1||2" empties the whole list, yet the field after it is still read
        // from its right place. Tags is missing from the first row, which is an error too.
        Load("*Sample^1^a^x^1||2^3\n*Sample^2^b^4^5^6^c");

        Assert.Equal(("a", 0f), (rows[1].Name, rows[1].Size));
        Assert.Empty(rows[1].Counts);
        Assert.Equal([3f], rows[1].Sizes);
        Assert.Equal(4, rows[2].Size);
        var errors = GameWorld.TakeErrors();
        Assert.Collection(errors,
            error => Assert.Contains("config有错误:  Sample  Size  x", error),
            error => Assert.Contains("config有错误:  Sample  Counts  1||2", error),
            error => Assert.Contains("config有错误:  Sample  Tags  3", error));
    }

    [Fact]
    public void A_later_row_takes_the_place_of_an_earlier_one()
    {
        Load("*Sample^1^a^^^^\n*Sample^2^b^^^^\n*Sample^1^c^^^^\n");

        // The replaced row keeps the place of its key, so "c" comes before "b".
        Assert.Equal(["c", "b"], rows.Values.Select(row => row.Name));
    }

    [Fact]
    public void A_broken_key_ends_the_table_there()
    {
        Configs.cache = "*Emoticon^1^a^b^c\n*Emoticon^x^a^b^c\n*Emoticon^3^a^b^c\n";

        Assert.Throws<FormatException>(() => Configs.Emoticon);
        // The failed load isn't repeated: the second access returns what was read before the bad
        // key, without row 3.
        Assert.Equal([1], Configs.Emoticon.Keys);
    }

    [Fact]
    public void A_table_is_loaded_once_even_when_it_is_empty()
    {
        Configs.cache = "*AvatarTime^50001001_1^7.5\n";

        Assert.Equal(7.5f, Configs.AvatarTime["50001001_1"].Time);
        Assert.Empty(Configs.Emoticon);
        Assert.Contains("config解析错误  Emoticon", Assert.Single(GameWorld.TakeErrors()));

        // The text now has a row, but the table counts as loaded and stays empty.
        Configs.cache = "*Emoticon^1^a^b^c\n";
        Assert.Same(Configs.Emoticon, Configs.Emoticon);
        Assert.Empty(Configs.Emoticon);
    }

    [Fact]
    public void The_text_is_read_again_until_there_is_one()
    {
        Folders.Content = Path.Combine(Folders.Data, "content");
        // A failed read is not remembered, so the access after the file is written tries again and
        // succeeds.
        Assert.Null(Configs.getConfigContent());
        Assert.Contains("读取文件出错", Assert.Single(GameWorld.TakeErrors()));

        Directory.CreateDirectory(Path.Combine(Folders.Content, "ServerOnly"));
        File.WriteAllText(Path.Combine(Folders.Content, "ServerOnly", "config.txt"), "*Emoticon^1^a^b^c\n");
        Assert.Equal("a", Configs.Emoticon[1].Name);
    }

    void Load(string text)
    {
        // Must be set before Init, which takes its rows from this text.
        Configs.cache = text;
        Configs.Init(rows, "Sample");
    }
}
