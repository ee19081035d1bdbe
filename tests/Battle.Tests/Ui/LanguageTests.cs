/*
 * Switches the language in the middle of a battle and checks that texts already on screen, and
 * phrases sent by somebody else, come out in the reader's language.
 */
using System.Text.RegularExpressions;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Social;

namespace Tavrin.Battle.Tests;

public sealed partial class LanguageTests
{
    const string Chinese = "简体中文", English = "English";

    [Fact]
    public void All_that_a_battle_shows_follows_a_change_of_language()
    {
        // Functions and not battles, because each has to start while English is set.
        Func<TestBattle>[] starts =
        [
            static () => TestBattle.Training(),
            static () => TestBattle.Survival(backend: SkillField.Giving(SkillField.Sprint)), // in its warm-up, in which a skill has to wait
            static () => TestBattle.Survival().Begin(),
            static () => TestBattle.Against(),
        ];
        foreach (var start in starts)
        {
            // Starting in English puts English texts on the screen, which the later switch then
            // has to replace.
            LanguageUtil.SetCurLanguage(English);
            var battle = start();
            LanguageUtil.SetCurLanguage(Chinese);
            battle.Run(seconds: 1);
            // The names of keys and the version are the same in each.
            Assert.DoesNotContain(Scenes.FindComponents<Text>().Select(static text => Tags().Replace(text.Value, "")),
                static text => InLatinLetters().IsMatch(text) && text is not ("Tab" or "Enter" or "Shift" or "Esc") && !text.StartsWith("ver "));
            battle.Leave();
        }
    }

    [Theory]
    [InlineData(80602002, 0)]
    [InlineData(QuickTags.Item, 0)]
    public void Everybody_reads_a_quick_phrase_in_his_own_language(int phrase, int itemId)
    {
        TestBattle.Training();
        var (sent, read) = (In(English), In(Chinese));
        // Without this the last comparison would also hold for a phrase that reads the same in
        // both languages.
        Assert.NotEqual(sent.m_Content, read.m_Content);
        // Changes the sent line in place, into Chinese, since that was the last language set.
        QuickTags.Translate(sent);
        Assert.Equal(read.m_Content, sent.m_Content);

        BattleTalkInfo In(string language)
        {
            LanguageUtil.SetCurLanguage(language);
            return BattleTalkModel.Instance.GetQuickInfoList().Find(line => line.m_MarkId == phrase && line.m_ItemId == itemId)!;
        }
    }

    /// <summary>
    /// Matches a text that has three Latin letters in a row and no Chinese character. "Lv 5" passes
    /// as harmless, "Reload" is caught, and a Chinese sentence with a Latin name in it is not.
    /// </summary>
    [GeneratedRegex(@"^\P{IsCJKUnifiedIdeographs}*[A-Za-z]{3}\P{IsCJKUnifiedIdeographs}*$")]
    private static partial Regex InLatinLetters();

    /// <summary>
    /// Markup is cut out first, or the letters of its tag names would count as untranslated text.
    /// </summary>
    [GeneratedRegex("<.*?>")]
    private static partial Regex Tags();
}
