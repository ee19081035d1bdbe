namespace Tavrin.Ui;

// Shell: the debug texts are not written yet; their node, "InfoBox", is hidden.
public sealed class CtrlUI_DebugInfo : CtrlUI_Base;
