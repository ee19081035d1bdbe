namespace Tavrin.Ui;

// Shell: the score shows nothing yet; its node, "AgainstBattleInfo", is hidden.
public sealed class CtrlUI_AgainstBattleInfo : CtrlUI_Base;
