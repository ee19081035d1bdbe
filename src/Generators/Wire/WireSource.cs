using Microsoft.CodeAnalysis;

namespace Tavrin.Generators.Wire;

/// <summary>What was generated for one declaration.</summary>
sealed class WireSource(string name)
{
    /// <summary>The full name of the declaration.</summary>
    public string Name => name;

    /// <summary>The other part of a networked class; null for messages and collections.</summary>
    public string? Code { get; set; }

    public List<WireMethods> Methods { get; } = [];

    public List<Diagnostic> Problems { get; } = [];

    public void Report(DiagnosticDescriptor problem, ISymbol at, params object[] arguments) =>
        Problems.Add(Diagnostic.Create(problem, at.Locations.FirstOrDefault(), arguments));
}
