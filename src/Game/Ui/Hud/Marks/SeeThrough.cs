using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>Stands on a large list of the HUD, which grows faint while an enemy whom the player could see is behind it. Its keys go on working.</summary>
public sealed class SeeThrough : Component
{
    const int LookFrames = 6;
    const float FaintAlpha = 0.2f, AlphaASecond = 5;

    CanvasGroup group = null!;
    bool hidesEnemy;

    protected override void OnCreated() => group = SceneObject.GetOrAdd<CanvasGroup>();

    protected override void OnFrame()
    {
        if (Time.Frame % LookFrames == 0)
            hidesEnemy = CharacterManager.GetLocalCharacter()?.Actor.playerController?.m_CamControl?.ShowsEnemyIn(HudTile.PixelsOf(SceneObject.Rect!)) == true;
        group.Alpha = Maths.MoveTowards(group.Alpha, hidesEnemy ? FaintAlpha : 1, AlphaASecond * Time.Delta);
    }
}
