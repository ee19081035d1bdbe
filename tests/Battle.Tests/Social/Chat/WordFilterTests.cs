using Tavrin.Social;

namespace Tavrin.Battle.Tests;

public sealed class WordFilterTests
{
    [Theory]
    [InlineData("ab\r\n\r\nabcd\r\n", "abcx AB ab", "abc|ab")]
    [InlineData("abcd", "abc", "")]
    [InlineData(null, "ab", "")]
    public void A_match_is_all_that_was_walked_past_a_word(string? list, string text, string found) =>
        Assert.Equal(found, string.Join('|', new ForbiddentWordLibrary(DirtyWords.Parse(list)).GetAllForbiddenWords(text)));

    [Theory]
    [InlineData("S.h.i.t, shit", 1, "*", "*******, ****")]
    [InlineData("s..hit", 1, "*", "s..hit")]
    [InlineData("sshit", 0, "*", "sshit")]
    [InlineData("混蛋!", 0, "<混蛋>", "<混蛋><混蛋>!")]
    [InlineData("a shit!", 0, "", "a !")]
    public void The_gap_filter_masks_a_word_with_its_gaps_and_always_ends(string text, int widestGap, string mask, string masked)
    {
        TestBattle.Training();
        WordFilterDirtyCheck.init();
        for (var time = 0; time < 2; time++)
        {
            Assert.Equal(masked != text, WordFilterDirtyCheck.filter(text, out var result, widestGap, replace_str: mask));
            Assert.Equal(masked, result);
        }
    }
}
