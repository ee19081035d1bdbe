using Tavrin.Battle;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>One team's half of the score panel: its score, its bar, and the kills that it still needs once they are few.</summary>
/// <param name="panel">The score panel.</param>
/// <param name="side">"Blue" or "Red", as in the names of its nodes.</param>
sealed class TeamScoreBar(SceneObject panel, string side)
{
    /// <summary>The first half of the bar lies outside its mask.</summary>
    const float EmptyWidth = 128, FullWidth = 256;

    const float ShakeSeconds = 0.2f;

    readonly Text txtScore = panel.Node<Text>($"txt{side}TeamScore");
    readonly UiRect bar = panel.Node($"{side}Mask/img{side}Progress").Rect!;
    readonly SceneObject remainKill = panel.Node($"img{side}RemainKill");
    readonly Text txtRemainKill = panel.Node<Text>($"img{side}RemainKill/txtRemainKill");
    int shownScore;

    public void ShowScore(int score, int target)
    {
        if (score == shownScore) return;
        shownScore = score;
        txtScore.ShakeTo($"{score}", ShakeSeconds);
        SizeBar(target);
        SetRemainKill(target - score);
    }

    public void ShowTarget(int target)
    {
        // Whoever joins late hears the scores before the target.
        SizeBar(target);
        SetRemainKill(target - shownScore);
    }

    void SizeBar(int target) => bar.SizeDelta = bar.SizeDelta with { X = Maths.Lerp(EmptyWidth, FullWidth, target == 0 ? 0 : (float)shownScore / target) };

    void SetRemainKill(int remain)
    {
        remainKill.Active = remain is > 0 and <= AgainstRules.FewKillsLeft;
        txtRemainKill.ShakeTo($"{remain}", ShakeSeconds);
    }
}
