namespace Tavrin.Services.Http;

/// <summary>A request, read whole.</summary>
/// <param name="Token">Its header "Authorization"; empty without one.</param>
/// <param name="IsLocal">It comes from this machine.</param>
sealed record HttpCall(string Method, string Path, string Token, bool IsLocal, byte[] Body);
