using Tavrin.Content;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Engine;
using Tavrin.Net;

namespace Tavrin.Ui;

/// <summary>The score of a battle of two teams: the time left, the player's own kills and rank, banners, and the name of the enemy in his sights.</summary>
public sealed partial class CtrlUI_AgainstBattleInfo : CtrlUI_Base
{
    /// <summary>The scripts' screen with the records of all players.</summary>
    public const string Scoreboard = "ViewType.AgainstBattleStateView";

    const int LowestRankShown = 5;
    const float KillShakeSeconds = 0.3f;

    Image imgAgainstRanking = null!;
    Text txtKill = null!, txtRemainTime = null!, txtGameTarget = null!;
    Toggle tglDetail = null!;
    TeamScoreBar blue = null!, red = null!;
    int targetKillNum = 1;

    public override void onCreate()
    {
        base.onCreate();
        var root = Find("AgainstBattleInfo");
        var score = root.Node("AgainstScore");
        imgAgainstRanking = root.Node<Image>("imgAgainstRanking");
        txtKill = root.Node<Text>("imgKill/txtKill");
        txtRemainTime = score.Node<Text>("imgRemainTime/txtRemainTime");
        txtGameTarget = score.Node<Text>("txtGameTarget");
        tglDetail = score.Node<Toggle>("btnDetail");
        blue = new TeamScoreBar(score, "Blue");
        red = new TeamScoreBar(score, "Red");
        KillNumUpdate(0);
        BindBanner(root.Node("boxAgainstSlider"));
        BindAimName(root.Node("labAimName"));
        if (TavrinNetworkManager.Instance?.curPlayMode is { } mode and not EPlayMode.None) root.Active = mode == EPlayMode.AgainstMode;
    }

    public override void onAddListener()
    {
        base.onAddListener();
        Listen(Events.HUD_AGAINST_TEAM_KILL_UPDATE, TeamKillNumUpdate);
        Listen(Events.HUD_AGAINST_KILL_UPDATE, KillNumUpdate);
        Listen(Events.HUD_AGAINST_RANK_UPDATE, RankUpdate);
        Listen(Events.HUD_AGAINST_KILL_TARGET_UPDATE, KillTargetNumUpdate);
        Listen(Events.HUD_AGAINST_REAMINTIME_UPDATE, RemainTimeUpdate);
        Listen(Events.HUD_AGAINST_SLIDER_UPDATE, onShowAgainstSlider);
        Listen(Events.CLIENT_END_BATTLE, EndBanners);
        Listen(Events.HUD_AGAINST_AIM_UPDATE, refreshAimTargetName);
        tglDetail.Changed.Add(static _ => LuaHelper.CallOpenView(Scoreboard));
    }

    public override void onLateUpdate() => updateAimTragetName();

    void KillNumUpdate(int num) => txtKill.ShakeTo($"x{num}", KillShakeSeconds);

    void TeamKillNumUpdate(int[] scores, AgainstBattleState state)
    {
        if (scores is not [var ours, var theirs, ..]) return;
        blue.ShowScore(ours, targetKillNum);
        red.ShowScore(theirs, targetKillNum);
    }

    void KillTargetNumUpdate(int target)
    {
        targetKillNum = target;
        txtGameTarget.Value = $"{target}";
        blue.ShowTarget(target);
        red.ShowTarget(target);
    }

    void RemainTimeUpdate(int seconds) => txtRemainTime.Value = $"{seconds / 60}:{seconds % 60:00}";

    void RankUpdate(int rank)
    {
        imgAgainstRanking.SceneObject.Active = rank is >= 1 and <= LowestRankShown;
        // At once: until it has its first picture, it is a white square.
        if (imgAgainstRanking.SceneObject.Active) imgAgainstRanking.Show(HudPictures.Path("AgainstBattleInfo", $"5v5_da_icon_rank{rank}"), atNativeSize: true);
    }
}
