/*
 * Checks .asset files, whose first key names a class and whose values fill it, and records held by
 * a component of a prefab. The tests write the text, build it, and then read the loaded objects or
 * the error. Timetable, its stations and Lamp serve as the classes to fill.
 */
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Tests;

public class DataTests
{
    [Fact]
    public void A_file_holds_the_values_of_a_class()
    {
        var folder = new ContentFolder();
        folder.Write("Assets/logo.png", Png.Encode(1, 1, [1, 2, 3, 4]));
        folder.Write("BuiltIn/Common/North.asset", """
            Timetable:
              Stations:
                - { Name: Hill, Stops: [[1, 2], [3, 4]] }
                - { Name: Sea, Next: { Name: Island } }
              Logo: Assets/logo.png
            """);
        folder.Write("Assets/ice.asset", "PhysicsMaterial: { Friction: 0.1 }");
        Assert.Equal((3, ""), folder.Build());
        // A built-in asset is asked for without the BuiltIn folder and without its extension.
        var table = Assets.LoadBuiltIn<Timetable>("Common/North")!;
        // Platform is not in the text, so its 1 is the value the class starts with. Logo is
        // written as a path and arrives as the loaded picture.
        Assert.Equal((1, "Hill", "Island", "logo"), (table.Platform, table.Stations[0].Name, table.Stations[1].Next!.Name, table.Logo!.Name));
        Assert.Equal([new(1, 2), new(3, 4)], table.Stations[0].Stops);
        Assert.Equal(0.1f, Assets.Load<PhysicsMaterial>("Assets/ice.asset")!.Friction);
        // Asking for another class than the file holds gives null, not an exception.
        Assert.Null(Assets.Load<Timetable>("Assets/ice.asset"));
    }

    /// <summary>
    /// The line is that of the wrong key itself: 'Nam' stands on the third line, inside the list.
    /// </summary>
    [Theory]
    [InlineData("Nonsense:", 1, "There is no data named 'Nonsense'")]
    [InlineData("Timetable:\n  Stations:\n    - { Nam: a }", 3, "Station has no value 'Nam'")]
    public void A_wrong_value_is_an_error(string text, int line, string message)
    {
        var folder = new ContentFolder();
        folder.Write("Assets/a.asset", text);
        Assert.StartsWith($"Assets/a.asset({line}) {message}", folder.Build().Errors);
    }

    /// <summary>
    /// The path ./bell is written once in the station and once in its Next, to show that references
    /// are followed into nested records.
    /// </summary>
    [Fact]
    public void Records_of_a_component_are_copied_with_it()
    {
        var folder = new ContentFolder();
        folder.Write("Assets/a.prefab", """
            object: a
            components: [Lamp: { Stations: [{ Name: Hill, Bell: ./bell, Next: { Bell: ./bell } }] }]
            children: [object: bell]
            """);
        Assert.Equal("", folder.Build().Errors);
        var template = Assets.Load<SceneObject>("Assets/a.prefab")!;
        var copy = template.Instantiate();
        var station = copy.Get<Lamp>()!.Stations[0];
        // A shared record would let a change to one copy reach the template and its other copies.
        Assert.NotSame(template.Get<Lamp>()!.Stations[0], station);
        Assert.Equal("Hill", station.Name);
        Assert.Equal("Hill", station.Name);
        // The reference must lead to the bell of the copy, not to that of the template it was made
        // from.
        Assert.Same(copy.Find("bell"), station.Bell);
        Assert.Same(copy.Find("bell"), station.Next!.Bell);
    }
}
