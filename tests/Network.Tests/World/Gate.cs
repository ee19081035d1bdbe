namespace Tavrin.Network.Tests;

/// <summary>Lets nobody in by itself.</summary>
sealed class Gate : NetworkAuthenticator;
