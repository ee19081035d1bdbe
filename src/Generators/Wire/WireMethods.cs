namespace Tavrin.Generators.Wire;

/// <summary>The registered form of a type, with the methods behind it unless they are written by hand.</summary>
/// <param name="Kind">Messages are registered first, then what is written by hand, then the rest.</param>
sealed record WireMethods(string Type, WireKind Kind, string Name, string Registration, string Code);

enum WireKind { Message, HandWritten, Generated }
