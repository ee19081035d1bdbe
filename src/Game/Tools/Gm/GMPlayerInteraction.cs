using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;
using Tavrin.Skills;

namespace Tavrin.Tools;

/// <summary>On a player's object: the commands with which a tester changes a running battle.</summary>
public sealed partial class GMPlayerInteraction : NetWorkBehaviourBase
{
    /// <summary>Marks what the tester clicked last.</summary>
    public SceneObject? bombPoint;

    /// <summary>That of this client's player; null while he has none.</summary>
    public static GMPlayerInteraction? Local => NetworkClient.LocalPlayer?.Get<GMPlayerInteraction>();

    public void Bomb()
    {
        if (bombPoint.IsAlive()) Bomb(bombPoint.Transform.Position);
    }

    public void Bomb(Vector3 point) => CmdBomb(point);

    protected override void OnFrame()
    {
        if (!IsLocalPlayer || !GameMain.instance.AllowsGm) return;
        for (var i = 0; i < Input.Pointers.Count; i++)
        {
            if (Input.Pointers[i] is { Id: Pointer.Mouse, WasPressed: true } mouse) Mark(Input.IsMouseCaptured ? Screen.Size / 2 : mouse.Position);
        }
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        if (bombPoint.IsAlive()) bombPoint.Destroy();
    }

    void Mark(Vector2 screenPoint)
    {
        if (GmTools.BattleCamera is not { } camera) return;
        var (origin, direction) = camera.ScreenToRay(screenPoint);
        if (!Physics.Raycast(origin, direction, out var hit, triggers: false)) return;
        Log.log($"{hit.Collider.Name}:{hit.Point}");
        if (!bombPoint.IsAlive()) return;
        // It stays behind when the player walks on.
        bombPoint.Transform.SetParent(null);
        bombPoint.Transform.Position = hit.Point;
    }

    [ClientCall]
    void OnRpc_EneterTransferGate(uint playerNetId, Vector3 transferPosition) => SkillTransferHandler.Show(playerNetId, Transform.Position, transferPosition);
}
