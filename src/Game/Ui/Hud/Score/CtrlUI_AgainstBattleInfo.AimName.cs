using System.Numerics;
using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.Ui;

// The name above the enemy under the crosshair.
public sealed partial class CtrlUI_AgainstBattleInfo
{
    const float NamePlateMargin = 16, NameAboveHeadMetres = 0.7f, NameFadeSeconds = 0.3f;

    Text labAimName = null!;
    UiRect namePlate = null!;
    CanvasGroup cgAimName = null!;
    AimNameSize nameSize;
    uint curAimTargetId;
    bool isNameShown;

    void BindAimName(SceneObject label)
    {
        namePlate = label.Rect!;
        labAimName = label.Node<Text>("name");
        cgAimName = label.Get<CanvasGroup>()!;
        label.Active = false;
        nameSize = AimNameSize.Read();
    }

    void refreshAimTargetName(uint netId) => curAimTargetId = netId;

    void updateAimTragetName()
    {
        if (curAimTargetId == 0)
        {
            // His camera flies off, and the name would stay behind in the air.
            hideAimTargetName(fade: !checkLocalPlayerState(EStateType.Died));
            return;
        }
        if (CharacterManager.GetCharacterClient(curAimTargetId) is not { } target || player is not { playerController.m_FpCamera: { } camera } own)
        {
            hideAimTargetName(fade: false);
            return;
        }
        var onScreen = camera.WorldToScreen(target.Transform.Position + Vector3.UnitY * (target.Actor.CurrentHeight + NameAboveHeadMetres));
        if (onScreen.Z < 0)
        {
            hideAimTargetName(fade: true);
            return;
        }
        showAimTargetName();
        labAimName.Value = target.CharData.curName ?? "";
        namePlate.Position = Canvas.ScreenToWorld(new Vector2(onScreen.X, onScreen.Y)) with { Z = 0 };
        labAimName.FontSize = nameSize.FontSizeAt(Vector3.Distance(own.Transform.Position, target.Transform.Position));
        namePlate.Width = labAimName.PreferredWidth + NamePlateMargin;
    }

    void hideAimTargetName(bool fade)
    {
        if (!isNameShown) return;
        isNameShown = false;
        if (fade) ShowAndFade(cgAimName, staySeconds: 0, NameFadeSeconds);
        else cgAimName.Alpha = 0;
    }

    void showAimTargetName()
    {
        if (isNameShown) return;
        isNameShown = true;
        namePlate.SceneObject.Active = true;
        Tweens.Kill(cgAimName);
        cgAimName.Alpha = 1;
    }
}
