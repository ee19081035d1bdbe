/*
 * Shows the squat and prone controls for the pose passed to SetState, and fires ProneAction when
 * the button is released. The release itself changes no picture; that waits for the next SetState.
 */
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>The button that lies down, and shows the pose.</summary>
public sealed class SquatUIComp : Component
{
    const int SquatSound = 98, ProneSound = 99;

    BtnActiveComp comp = null!;
    Image imgProne = null!;

    public void SetState(eActorState state)
    {
        // A pose without a case leaves the controls as they are.
        switch (state)
        {
            case eActorState.Prone:
                comp.SceneObject.Active = false;
                ShowProne("paxiaxuanzhongtai_jccz_icon");
                HudFeedback.PlaySound(ProneSound);
                break;
            case eActorState.Squat:
                comp.Set(isActive: true);
                imgProne.SceneObject.Active = false;
                HudFeedback.PlaySound(SquatSound);
                break;
            case eActorState.Stand:
                comp.Set(isActive: false);
                ShowProne("paxia_jccz_icon");
                break;
        }
    }

    protected override void OnCreated()
    {
        comp = SceneObject.Node<BtnActiveComp>("Squat");
        imgProne = SceneObject.Node<Image>("Prone");
        UIEventListener.Get(SceneObject).onUp = static button =>
        {
            // A button hidden while the finger was on it does not act on the release.
            if (button.ActiveInScene) EventCenter.fire(Events.ProneAction);
        };
    }

    void ShowProne(string picture)
    {
        // Squat hides this image, so it is switched on again before it gets its picture.
        imgProne.SceneObject.Active = true;
        imgProne.Show(HudPictures.Battle(picture));
    }
}
