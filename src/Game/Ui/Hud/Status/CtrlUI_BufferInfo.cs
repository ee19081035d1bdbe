namespace Tavrin.Ui;

// Shell: the buff bar shows nothing yet; its node is "BoxBuffer".
public sealed class CtrlUI_BufferInfo : CtrlUI_Base;
