using System.Numerics;
using Tavrin.App;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Home;

namespace Tavrin.Battle.Tests;

/// <summary>The shipped client in its empty home land, after the show of the first visit.</summary>
sealed class HomeRig
{
    public const int Bench = 1, Garden = 2, Bedroom = 3;
    public const int Sawbench = 201, Furnace = 202, Table = 101, Radio = 102;

    public HomeRig()
    {
        TestBattle.OpenLobby();
        Script("require('Profile').set('HasSeenHome', true) require('Home').enter()");
        TestBattle.RunUntil(() => HomeLandManager.instance?.player?.Transform.Position.Z < -3, "the player to stand in his garden");
        Manager = HomeLandManager.instance!;
        Design = Manager.homeDesign!;
        Player = Manager.player!;
        View = Scenes.FindComponent<HomeLandMainView>()!;
        GameWorld.Run(0.5);
    }

    public HomeLandManager Manager { get; }
    public HomeDesign Design { get; }
    public HomePlayerLocal Player { get; }
    public HomeLandDataModel Layout { get; } = new() { DesignID = 1 };
    public HomeLandMainView View { get; }

    public static void Script(string script) => LuaManager.instance!.lua!.Run(script);

    /// <summary>Puts a suite on a slot, or with 0 empties it, and waits until that shows.</summary>
    public SceneObject? Put(int slot, int suite)
    {
        Layout.RefreshSuite(slot, suite);
        Manager.RefreshAllSuite(Layout, needResetPlayer: false, null);
        TestBattle.RunUntil(() => suite == 0 || Design.GetIndexSuite(slot)!.suiteMode != null, "the model");
        GameWorld.Run(0.6);
        return Design.GetIndexSuite(slot)?.suiteMode;
    }

    public void Stand(Vector3 place)
    {
        Player.Transform.Position = place;
        GameWorld.RunFrames(2);
    }

    /// <summary>One report of the stick, and its release.</summary>
    public static void Nudge()
    {
        EventCenter.fire(Events.HUD_CONTROL_JOYSTICK_MOVE, Vector2.UnitY, false);
        EventCenter.fire(Events.HUD_CONTROL_JOYSTICK_UP, false);
    }
}
