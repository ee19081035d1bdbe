namespace Tavrin.Ui;

// Shell: the chat does nothing yet; "chatBgBtn" and "TalkSubView" are hidden.
public sealed class CtrlUI_BattleTalkSubView : CtrlUI_Base;
