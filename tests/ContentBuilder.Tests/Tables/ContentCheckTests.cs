namespace Tavrin.ContentBuilder.Tests.Tables;

/// <summary>What the code expects of the shipped rows.</summary>
public sealed class ContentCheckTests
{
    [Fact]
    public void The_tables_build_without_a_mistake() => Assert.Empty(ShippedTables.Built.Errors);
}
