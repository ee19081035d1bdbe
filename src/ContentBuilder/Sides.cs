namespace Tavrin.ContentBuilder;

/// <summary>The names of a figure's two sides.</summary>
static class Sides
{
    /// <summary>The same bone on the other side: "Bip001 L Thigh" and "L Palm" have an R instead. Other names stay.</summary>
    public static string Other(string name) => string.Join(' ', name.Split(' ').Select(static word => word switch
    {
        "L" => "R",
        "R" => "L",
        _ => word,
    }));
}
