/*
 * Writes one small Trees.table into a temporary folder, lets TableBuilder build it and checks the
 * text, the Lua script or the errors. xUnit makes a new instance for each case, so no case sees
 * the table of another, and Dispose removes the folder.
 */
using Tavrin.ContentBuilder.Tables;

namespace Tavrin.ContentBuilder.Tests.Tables;

public sealed class TableBuilderTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("tables").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Rows_become_text_and_script()
    {
        // The doubled backslash puts a backslash and an n into the cell, while a plain \n ends the
        // row. "a|" is two elements, the second empty, but an empty cell is an empty array.
        var tables = Build("Id:int\tName:string\tSpeeds:float[]\tTags:string[]\n7\tOak’s \\n top\t1.50|-2\ta|\n8\t\t\t\n");

        Assert.Empty(tables.Errors);
        Assert.Equal("*Trees^7^Oak’s \\n top^1.5|-2^a|\n*Trees^8^^^\n", tables.ConfigText);
        Assert.Contains("""[7]={Id=7,Name="Oak’s \\n top",Speeds={1.5,-2},Tags={"a",""},},""", tables.Script);
        Assert.Contains("""[8]={Id=8,Name="",Speeds={},Tags={},},""", tables.Script);
        Assert.Contains("ConfigKeys.Trees = {7,8}", tables.Script);
    }

    [Fact]
    public void A_cell_takes_what_another_one_says()
    {
        // A list without an index gives its first element: 2500 / 1000 = 2.5. Index 2 is the
        // second, -30, which appears in text without its sign. {0} stays as it is, and {8} as a
        // whole cell copies the same column of row 8.
        var tables = Build("Id:int\tName:string\tTimes:int[]\n7\t{Trees.8.Times/1000} s, {Trees.8.Times.2} % less, {0}\t{8}\n8\t\t2500|-30\n");

        Assert.Empty(tables.Errors);
        Assert.StartsWith("*Trees^7^2.5 s, 30 % less, {0}^2500|-30\n", tables.ConfigText);
    }

    [Theory]
    [InlineData("Id:int\tSize:double\n", 1, "double")]
    [InlineData("Id:int\tId:int\n", 1, "two columns")]
    [InlineData("Size:float\n", 1, "key")]
    [InlineData("Id:int\tSize:int\n1\t2\n2\n", 3, "1 cells")]
    [InlineData("Id:int\tSize:int\n1\t2.5\n", 2, "2.5")]
    [InlineData("Id:int\tSizes:int[]\n1\t2||3\n", 2, "Sizes")]
    [InlineData("Id:int\tSize:float\n1\t1,5\n", 2, "1,5")]
    [InlineData("Id:int\tName:string\n1\tit's\n", 2, "’")]
    [InlineData("Id:int\tName:string\n1\ta^b\n", 2, "^")]
    [InlineData("Id:int\n5\n6\n5\n", 4, "5")]
    [InlineData("Id:int\tName:string\n1\t{Trees.2.Id}\n", 2, "{Trees.2.Id}")]
    [InlineData("Id:int\tSize:int\n1\t{2}\n", 2, "{2}")]
    [InlineData("Id:int\tName:string\n1\t{Key.Fly}\n", 2, "{Key.Fly}")]
    [InlineData("Id:int\tName:string\n1\t{1}\n", 2, "{1}")]
    [InlineData("Id:int\tName:string\n\tnobody\n", 2, "key")]
    public void A_mistake_is_reported_with_its_line(string text, int line, string about)
    {
        var error = Assert.Single(Build(text).Errors);

        Assert.Equal(("Trees.table", line), (Path.GetFileName(error.File), error.Line));
        Assert.Contains(about, error.Message);
    }

    TableBuilder Build(string text)
    {
        File.WriteAllText(Path.Combine(folder, "Trees.table"), text);
        return new TableBuilder(folder);
    }
}
