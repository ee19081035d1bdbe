namespace Tavrin.Social;

/// <summary>Finds the words that the chat masks.</summary>
public sealed class ForbiddentWordLibrary
{
    // Shell: there is no word list yet, so it finds nothing.
    public List<string> GetAllForbiddenWords(string input) => [];
}
