namespace Tavrin.Social;

/// <summary>Finds the words that the chat masks. Upper and lower case differ.</summary>
public sealed class ForbiddentWordLibrary
{
    readonly Node lib = new();

    /// <summary>With the game's own list.</summary>
    public ForbiddentWordLibrary() : this(DirtyWords.Load()) { }

    public ForbiddentWordLibrary(IEnumerable<string> words) => InitLibrary(words);

    /// <summary>From left to right, each as often as it occurs.</summary>
    public List<string> GetAllForbiddenWords(string input)
    {
        var found = new List<string>();
        for (var at = 0; at < input.Length;)
        {
            var length = SearchFW(input, at);
            if (length > 0) found.Add(input.Substring(at, length));
            at += Math.Max(1, length);
        }
        return found;
    }

    /// <summary>The length of the match that starts there, or 0. It includes what follows a word as the start of a longer one.</summary>
    public int SearchFW(string input, int beginIndex)
    {
        var node = lib;
        var length = 0;
        var hasWord = false;
        while (beginIndex + length < input.Length && node.Next.TryGetValue(input[beginIndex + length], out node))
        {
            length++;
            hasWord |= node.IsEnd;
        }
        return hasWord ? length : 0;
    }

    void InitLibrary(IEnumerable<string> words)
    {
        foreach (var word in words)
        {
            var node = lib;
            foreach (var unit in word)
            {
                if (!node.Next.TryGetValue(unit, out var next)) node.Next[unit] = next = new();
                node = next;
            }
            node.IsEnd = true;
        }
    }

    sealed class Node
    {
        public readonly Dictionary<char, Node> Next = [];
        public bool IsEnd;
    }
}
