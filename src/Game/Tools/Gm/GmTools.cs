using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Net;

namespace Tavrin.Tools;

/// <summary>What the scripts' GM panel needs of the client, beside the commands themselves.</summary>
public static class GmTools
{
    /// <summary>So far the crosshair places things. Where it meets nothing, they go on the ground ahead.</summary>
    const float ReachMetres = 40, AheadMetres = 10;
    /// <summary>That ground is looked for from so high above the player.</summary>
    const float SearchAboveMetres = 10, SearchDownMetres = 1000;

    /// <summary>What the player sees through; null in the lobby.</summary>
    public static Camera? BattleCamera => CharacterManager.GetLocalCharacter()?.Actor.playerController?.m_FpCamera ?? Camera.Main;

    /// <summary>Brings the debug buttons, and from the next battle on the HUD's debug texts.</summary>
    public static void Allow()
    {
        GameMain.instance.pcGmSwitch = true;
        Util.OpenGmAndConsole();
    }

    /// <summary>Where the tester points with the crosshair.</summary>
    public static Vector3 AimedPlace(Transform player)
    {
        var eye = BattleCamera?.Transform ?? player;
        if (Physics.Raycast(eye.Position, eye.Forward, out var hit, ReachMetres, LayerHelper.GetEnviromentLayerMask(), triggers: false)) return hit.Point;
        var ahead = player.Position + player.Forward * AheadMetres;
        return Physics.Raycast(ahead + Vector3.UnitY * SearchAboveMetres, -Vector3.UnitY, out var ground, SearchDownMetres, LayerHelper.GetLandLayerMask()) ? ground.Point : ahead;
    }

    public static void SwitchOverdraw()
    {
        if (BattleCamera is not { } camera) return;
        if (camera.Get<ShowOverdraw>() is { } overdraw) overdraw.Enabled = !overdraw.Enabled;
        else camera.Add<ShowOverdraw>();
    }

    public static void SwitchNetworkPanel()
    {
        if (TavrinNetworkManager.Instance?.Get<R7NetworkManagerHUD>() is { } panel) panel.showGUI = !panel.showGUI;
    }
}
