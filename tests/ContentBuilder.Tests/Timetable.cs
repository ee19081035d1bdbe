using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Tests;

/// <summary>Data in a file of its own.</summary>
[Saved]
public sealed class Timetable : Asset
{
    public int Platform = 1;
    public Station[] Stations = [];
    public Sprite? Logo { get; set; }
}
