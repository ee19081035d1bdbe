using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Engine;
using Tavrin.Settings;
using Tavrin.Ui;

namespace Tavrin.Battle.Tests;

/// <summary>A battle as its player has it: the HUD to read, and keys and fingers to press.</summary>
public sealed class HudRig
{
    public const int Skylark = 10101001, RifleAmmo = 40100001, Bandage = 40300001, Soda = 30600001, Frag = 10401001;

    public HudRig(TestBattle? battle = null)
    {
        Battle = battle ?? TestBattle.Training();
        GameWorld.Run(seconds: 0.5);
    }

    public TestBattle Battle { get; }
    public CharacterNetCore Player => Battle.Player;
    public CharacterActor Actor => Player.Actor;
    public SceneObject Root => FindView("ControlPlayerView")!;
    public int Rounds => Actor.m_WeaponsManger!.GetActiveWeapon()!.CurAmmo;

    public SceneObject this[string path] => Root.Find(path) ?? throw new ArgumentException(path);

    public static SceneObject? FindView(string name) => GameMain.instance.MainCanves!.SceneObject.Find(name);

    public static void Hold(EKey key, bool isDown = true)
    {
        Input.FeedKey(key, isDown);
        GameWorld.RunFrames(3);
    }

    /// <summary>Down and up within one frame.</summary>
    public static void Tap(EKey key, double thenSeconds = 0.1)
    {
        Input.FeedKey(key, true);
        Input.FeedKey(key, false);
        GameWorld.Run(thenSeconds);
    }

    /// <summary>As the player does in the settings. The next battle's start reads them anew.</summary>
    public static void SwitchTouchControlsOn()
    {
        GameSettings.Instance.SwitchSetting.HasTouchControls = true;
        GameWorld.RunFrames(3);
    }

    public static void Touch(int pointer, Vector2 pixel, bool isDown = true)
    {
        Input.FeedPointer(pointer, pixel, isDown);
        GameWorld.RunFrames(3);
    }

    public T Panel<T>() where T : CtrlUI_Base => Root.Get<ControlMainUI>()!.GetComp<T>()!;

    public bool Shows(string path) => this[path].ActiveInScene;

    public string Text(string path) => this[path].Get<Text>()!.Value;

    public Vector2 PixelOf(string path) => Canvas.WorldToScreen(this[path].Transform.Position);

    public List<SceneObject> ShownChildren(string path) => [.. this[path].Transform.Children.Select(static child => child.SceneObject).Where(static child => child.Active)];

    /// <summary>With a loaded rifle in hand, and more rounds in the bag.</summary>
    public HudRig Armed()
    {
        Battle.Give(Player, Skylark);
        Battle.Give(Player, RifleAmmo, 60);
        GameWorld.Run(seconds: 1.5);
        return this;
    }

    public void Hurt(int health)
    {
        Player.CharDataOwner.HPModify(-health, 0, BattleDamageType.None, DamagePart.Body);
        GameWorld.RunFrames(1);
    }

    /// <summary>How far the player gets over the ground.</summary>
    public float MetresIn(double seconds)
    {
        var from = Player.Transform.Position;
        GameWorld.Run(seconds);
        return ((Player.Transform.Position - from) with { Y = 0 }).Length();
    }
}
