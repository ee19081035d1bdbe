namespace Tavrin.Network;

/// <summary>Which observers a record is for, by how far the objects that they play are from its object.</summary>
enum EDistance { Any, Near, Far }
