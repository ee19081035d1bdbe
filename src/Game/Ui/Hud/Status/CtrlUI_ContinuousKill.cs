/*
 * Shows a kill count as one or two digit pictures with an animation for its level, then lets the
 * whole group fade. CLIENT_CONTINUOUS_KILL drives this through KillNumUpdate, and a further event
 * switches a pooled screen effect on and off independently of the count. The root is active only
 * in a team battle, and the quiet time is read from the config only then.
 */
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>The local player's kill streak in the Against mode, and the glow about the screen while it is long.</summary>
public sealed class CtrlUI_ContinuousKill : CtrlUI_Base
{
    const int QuietTimeRow = 30, HighestLevel = 6;
    const float FadeSeconds = 1;

    CanvasGroup canvasGroup = null!;
    Image imgTen = null!, imgOne = null!;
    SceneObject inARow = null!;
    Animator[] anims = [];
    /// <summary>Milliseconds without a kill after which it fades.</summary>
    int KillstreakConceal;
    SceneObject? Kill5EffectObjl;

    public override void onCreate()
    {
        base.onCreate();
        var ContinuousKillRoot = Find("ContinuousKill");
        ContinuousKillRoot.Active = MatchRules.IsTeamBattle;
        canvasGroup = ContinuousKillRoot.Get<CanvasGroup>()!;
        imgTen = ContinuousKillRoot.Node<Image>("imgNumBg/imgTen");
        imgOne = ContinuousKillRoot.Node<Image>("imgNumBg/imgOne");
        inARow = ContinuousKillRoot.Node("inARow");
        anims = [.. Enumerable.Range(1, HighestLevel).Select(level => ContinuousKillRoot.Node<Animator>(StateOf(level)))];
        // An empty config list gives 0, which leaves no quiet time before the fade.
        if (ContinuousKillRoot.Active) KillstreakConceal = AgainstBattleConfigUtils.GetBattleConfigIntList(QuietTimeRow).FirstOrDefault();
    }

    public override void onAddListener()
    {
        base.onAddListener();
        Listen(Events.CLIENT_CONTINUOUS_KILL, KillNumUpdate);
        Listen(Events.HUD_CLIENT_CONTINUOUS_KILL, Kill5Effect);
    }

    /// <summary>The killer's name would lie over half of it.</summary>
    public override void hideViewCompOnPlayerDied()
    {
        // The running fade is stopped first, as it would otherwise go on writing the alpha that is
        // set here.
        Tweens.Kill(canvasGroup);
        canvasGroup.Alpha = 0;
    }

    /// <summary>
    /// The name serves twice: as the path of the level's node under the root and as the animator
    /// state to play on it.
    /// </summary>
    static string StateOf(int level) => $"fx_liansha_{level}";

    void KillNumUpdate(int num)
    {
        // Zero and below must stop here, since RefreshAnims uses level - 1 as an index.
        if (num <= 0) return;
        RefreshNum(num);
        inARow.Active = num > 1;
        RefreshAnims(Math.Min(num, HighestLevel));
        ShowAndFade(canvasGroup, KillstreakConceal / 1000f, FadeSeconds);
    }

    /// <summary>
    /// A single digit goes into imgTen and imgOne is hidden: 7 shows as 7 in imgTen, 23 as 2 and 3.
    /// Counts above 99 show as 99.
    /// </summary>
    void RefreshNum(int num)
    {
        var (tens, ones) = Math.DivRem(Math.Min(num, 99), 10);
        imgOne.SceneObject.Active = tens > 0;
        ShowDigit(imgTen, tens > 0 ? tens : ones);
        if (tens > 0) ShowDigit(imgOne, ones);
    }

    static void ShowDigit(Image image, int digit) => image.Show(HudPictures.Path("continuousKill", $"liansha_shuzi_txt0{digit}"), atNativeSize: true);

    void RefreshAnims(int level)
    {
        for (var i = 0; i < anims.Length; i++) anims[i].SceneObject.Active = i == level - 1;
        // Played from time 0, so that the animation starts over even when the level stays the
        // same, as from 6 to 7 kills.
        anims[level - 1].Play(StateOf(level), 0, 0);
    }

    void Kill5Effect(bool isOn)
    {
        if (!isOn)
        {
            PoolHelper.RecylePrefabToPool(BATTLE_RES_NAME.HUD_CONTINUOUSKILL_EFFECT, Kill5EffectObjl);
            Kill5EffectObjl = null;
            return;
        }
        // An effect that is already out is used again, so a repeated "on" does not take a second
        // one from the pool. Switching off clears the field, and the next "on" loads anew.
        Kill5EffectObjl ??= PoolHelper.LoadPrefabFromPool(BATTLE_RES_NAME.HUD_CONTINUOUSKILL_EFFECT, transform);
        Kill5EffectObjl?.Rect?.Fill();
        Kill5EffectObjl?.Transform.MoveToFirst();
    }
}
