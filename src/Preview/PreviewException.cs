namespace Tavrin.Preview;

/// <summary>Why no picture can be made, in words for whoever asked.</summary>
sealed class PreviewException(string message) : Exception(message);
