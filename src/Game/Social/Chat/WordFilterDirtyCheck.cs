using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Social;

/// <summary>Finds forbidden words in any case, also with other characters put between their own. The chat does not use it, but <see cref="ForbiddentWordLibrary"/>.</summary>
public static class WordFilterDirtyCheck
{
    static string[]? s_filters;

    static WordFilterDirtyCheck() => Statics.OnReset(() => s_filters = null);

    /// <summary>Until then, nothing is found.</summary>
    public static void init() => s_filters ??= DirtyWords.Load();

    /// <summary>Whether the text holds a forbidden word.</summary>
    /// <param name="result_str">The text, with <paramref name="replace_str"/> for each character of a word and of its gaps.</param>
    /// <param name="filter_deep">The most characters in one gap.</param>
    /// <param name="check_only">Replaces nothing.</param>
    public static bool filter(string content, out string result_str, int filter_deep = 1, bool check_only = false, bool bTrim = false, string replace_str = "*")
    {
        result_str = bTrim ? content.Trim() : content;
        if (s_filters == null) return false;
        var replaced = 0;
        foreach (var line in s_filters)
        {
            var word = replace_str == "" ? line : line.Replace(replace_str, "");
            var from = 0;
            while (word != "" && Find(result_str, word, from, filter_deep) is var (first, last))
            {
                if (check_only) return true;
                var mask = string.Concat(Enumerable.Repeat(replace_str, last - first + 1));
                result_str = result_str[..first] + mask + result_str[(last + 1)..];
                // Behind the mask, which may hold the word itself.
                from = first + mask.Length;
                replaced++;
            }
        }
        Log.log($"The word filter searched {s_filters.Length + replaced} times");
        return replaced > 0;
    }

    /// <summary>Only the first occurrence of each character is tried.</summary>
    static (int First, int Last)? Find(string text, string word, int from, int widestGap)
    {
        var first = IndexOf(word[0], from);
        if (first < 0) return null;
        var last = first;
        foreach (var unit in word.AsSpan(1))
        {
            var next = IndexOf(unit, last + 1);
            if (next < 0 || next - last - 1 > widestGap) return null;
            last = next;
        }
        return (first, last);

        int IndexOf(char unit, int start) => text.IndexOf(unit.ToString(), start, StringComparison.OrdinalIgnoreCase);
    }
}
