namespace Tavrin.ContentBuilder.Tests;

/// <summary>What records have in common.</summary>
public class Place
{
    public string Name { get; set; } = "";
}
