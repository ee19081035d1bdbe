using Tavrin.Config;
using Tavrin.ContentBuilder.Tables;

namespace Tavrin.ContentBuilder.Tests.Tables;

/// <summary>The tables that the game ships with, built once.</summary>
static class ShippedTables
{
    public static TableBuilder Built { get; } = new(Path.Combine(Repository.Content, "Tables"));

    /// <summary>Lets <see cref="Configs"/> read them as text.</summary>
    public static void UseText() => Configs.cache = Built.ConfigText;
}
