/*
 * Fills four small texts under InfoBox. The round and server lines are written once on creation,
 * while delay and frame rate follow their events. InfoBox as a whole depends on AllowsGm, and a
 * Master build also hides the single texts and does not listen for the events.
 */
using System.Globalization;
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Net;

namespace Tavrin.Ui;

/// <summary>Small print for a tester's report: frame rate, delay, round and server. Players never see it, and a Master build has none.</summary>
public sealed class CtrlUI_DebugInfo : CtrlUI_Base
{
    const int DelayText = 577, AverageText = 578;

    Text _FpsTxt = null!, _DelayTxt = null!, labRoundID = null!, labBattleServer = null!;

    static bool IsMaster => ClientConst.clientType == EBuildType.Master;

    public override void onCreate()
    {
        base.onCreate();
        _FpsTxt = Find<Text>("InfoBox/FpsTxt");
        _DelayTxt = Find<Text>("InfoBox/DelayTxt");
        labRoundID = Find<Text>("InfoBox/labRoundID");
        labBattleServer = Find<Text>("InfoBox/labBattleServer");
        Find("itemSqual").Active = false;
        Find("InfoBox").Active = GameMain.instance.AllowsGm;
        if (IsMaster)
        {
            foreach (var text in (Text[])[_FpsTxt, _DelayTxt, labRoundID, labBattleServer]) text.SceneObject.Active = false;
        }
        else if (CharacterDataManager.instance is { } match)
        {
            // Without a CharacterDataManager both labels keep the text they have, and nothing
            // fills them in later.
            labRoundID.Value = "RoundID：" + match.RoundId;
            labBattleServer.Value = $"BattleServer： {match.IpAddress}:{match.Port}";
        }
        // Gives the line a first value, so that it is in its final form before the first event
        // comes.
        _UpdateDelayTxt(0.01f, 0.26f);
    }

    public override void onAddListener()
    {
        base.onAddListener();
        if (IsMaster) return;
        Listen(Events.BATTLE_DELAY_INFO, _UpdateDelayTxt);
        Listen(Events.GAME_FPS_INFO, _UpdateFpsTxt);
    }

    /// <summary>
    /// The invariant culture keeps the decimal point in every language: a delay of 35.5 reads
    /// 35.50ms. The captions are looked up at each call, so a changed language shows with the next
    /// value.
    /// </summary>
    void _UpdateDelayTxt(float delay, float average) => _DelayTxt.Value = string.Create(
        CultureInfo.InvariantCulture,
        $"{LanguageUtil.GetDescTextByKey(DelayText)}{delay:F2}ms  {LanguageUtil.GetDescTextByKey(AverageText)}{average:F2}ms");

    void _UpdateFpsTxt(int fps) => _FpsTxt.Value = $"FPS：{fps}";
}
