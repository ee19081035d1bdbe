namespace Tavrin.Ui;

public sealed class CtrlUI_SkillSys : CtrlUI_Base
{
    /// <summary>The player's skill is pressed, aimed and released, not just clicked.</summary>
    // Shell: there are no skills yet; "ActionGroup/SkillBtn" is hidden.
    public bool IsHeldToAim { get; private set; }
}
