using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.View;

namespace Tavrin.Ui;

/// <summary>The banner at the end of a battle of two teams: won, lost or drawn.</summary>
public sealed class AgainstBattleEndView : Component
{
    public Animator? animator;

    /// <summary>The banner's lettering: in Simplified Chinese, and in all other languages.</summary>
    public SceneObject objShengli = null!, objWin = null!;

    protected override void OnEnabled() => Refresh(AgainstCharacterBattleData.battleState);

    void Refresh(AgainstBattleState state)
    {
        animator ??= Get<Animator>();
        if (animator == null) return;
        objShengli.Active = LanguageUtil.GetCurLanguageEnumType() == LanguageEnumType.ZH_CN;
        objWin.Active = !objShengli.Active;
        animator.Play($"ABE_{state}", 0, 0);
        // A victory closes them itself.
        if (state == AgainstBattleState.Win) EventCenter.fire(Events.CLIENT_VICTORY);
        else Dialog.CloseAll();
        HudFeedback.PlaySound(state == AgainstBattleState.Lose ? AudioConst.AgainstLose : AudioConst.AgainstWin);
    }
}
