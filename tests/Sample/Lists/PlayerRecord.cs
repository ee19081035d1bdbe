namespace Tavrin.Sample.Lists;

/// <summary>A line of the table of players. Its texts are made once, not whenever a row shows them.</summary>
sealed record PlayerRecord(string Place, string Name, string Score);
