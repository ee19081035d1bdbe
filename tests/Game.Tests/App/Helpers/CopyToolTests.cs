/*
 * Tests copying between unrelated classes by member name, using Row as source and Level as target.
 * The two differ on purpose in letter case, in field versus property and in the type of the nested
 * member.
 */
using Tavrin.App;

namespace Tavrin.Game.Tests.App;

public sealed class CopyToolTests
{
    public sealed class Row
    {
        public int circleradius { get; set; }
        public string Name = "row";
        public Row? Next;
        /// <summary>
        /// Level has a Total without a setter too, so the copy has to pass over it instead of
        /// failing.
        /// </summary>
        public int Total => 5;
    }

    public sealed class Level
    {
        public int CircleRadius;
        public string? Name { get; set; } = "level";
        public Level? next;
        public int Total => 1;
    }

    [Fact]
    public void Members_of_the_same_name_are_copied_and_rebuilt_where_they_do_not_fit()
    {
        var row = new Row { circleradius = 30, Next = new Row { circleradius = 20 } };

        // A null target makes the method create the Level itself. Next cannot be assigned as a
        // Row, so a new Level is built from it in the same way.
        var level = CopyTool.CopyMembers<Level, Row>(null, row, ignoreCase: true);

        Assert.Equal((30, "row", 20), (level.CircleRadius, level.Name, level.next!.CircleRadius));
        // With case respected, circleradius finds no partner and the target keeps 0.
        Assert.Equal((0, "row"), (CopyTool.CopyMembers(new Level(), row, ignoreCase: false).CircleRadius, row.Name));
        Assert.Equal((0, "level"), (CopyTool.CopyFields(new Level(), row, ignoreCase: false).CircleRadius, new Level().Name));
        // A null source leaves the target as it is, whereas UpdateInfo answers null.
        Assert.Same(level, CopyTool.CopyMembers(level, (Row?)null, ignoreCase: true));
        Assert.Null(CopyTool.UpdateInfo(level, (Row?)null));
    }
}
