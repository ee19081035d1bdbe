namespace Tavrin.WindowChecks;

/// <summary>A picture that is not as it should be.</summary>
sealed class CheckFailed(string message) : Exception(message);
