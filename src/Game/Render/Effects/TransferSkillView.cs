using System.Collections;
using System.Numerics;
using Tavrin.App;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Ui;

namespace Tavrin.Render;

/// <summary>The screen of a player who is being transferred. It loads its overlay when it is first shown.</summary>
public sealed class TransferSkillView : Component
{
    SceneObject? screenEffectObj;

    /// <summary>Fits the two sheets of the overlay to the screen.</summary>
    public static void Adapt(SceneObject overlay)
    {
        if (overlay.Transform.Children is not [var sheets, ..]) return;
        for (var i = 1; i <= 2 && i < sheets.ChildCount; i++) ScaleScreenAdapter.FitScreen(sheets.GetChild(i));
    }

    protected override void OnEnabled() => StartRoutine(LoadOverlay());

    IEnumerator LoadOverlay()
    {
        yield return null;
        if (screenEffectObj.IsAlive()) yield break;
        screenEffectObj = ResHelper.LoadGameObject(BATTLE_RES_NAME.RES_FX_SKILL_TRANSFER, Transform);
        if (screenEffectObj == null) yield break;
        screenEffectObj.Transform.LocalPosition = Vector3.Zero;
        Adapt(screenEffectObj);
    }
}
