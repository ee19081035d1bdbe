namespace Tavrin.Network;

/// <summary>Who is sent the state of a component.</summary>
public enum ESyncMode
{
    Observers = 0,
    Owner = 1,
}
