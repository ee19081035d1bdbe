using Microsoft.CodeAnalysis;

namespace Tavrin.Generators.Wire;

/// <summary>What can be wrong with a networked class.</summary>
static class WireDiagnostics
{
    public static readonly DiagnosticDescriptor Unsupported = New("NET001", "'{0}' cannot cross the wire");
    public static readonly DiagnosticDescriptor NotPartial = New("NET002", "Networked class '{0}' must be partial, and so must the classes around it");
    public static readonly DiagnosticDescriptor Scattered = New("NET003", "The synchronised properties and collections of '{0}' must stand in one file, since their order travels");
    public static readonly DiagnosticDescriptor BadCall = New("NET004", "Call '{0}' must return nothing, and be the only one named On… so in its class");
    public static readonly DiagnosticDescriptor TooMany = New("NET005", "'{0}' has more than {1} with those of its base classes");
    public static readonly DiagnosticDescriptor NotReadOnly = New("NET006", "Synchronised collection '{0}' must be read-only");
    public static readonly DiagnosticDescriptor SameName = New("NET007", "Two types that cross the wire are named '{0}'");
    public static readonly DiagnosticDescriptor NotPartialProperty = New("NET008", "Synchronised property '{0}' must be partial, with a getter and a setter");

    static DiagnosticDescriptor New(string id, string text) =>
        new(id, "Networked class", text, "Network", DiagnosticSeverity.Error, isEnabledByDefault: true);
}
