using System.Numerics;
using Tavrin.App;
using Tavrin.Battle.Tests.Characters;
using Tavrin.Battle.Tests.Items;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Engine;
using Tavrin.Network;
using Tavrin.Skills;
using Tavrin.World;

namespace Tavrin.Battle.Tests.Monkeys;

/// <summary>What others and the world do to the player, at any moment.</summary>
sealed class Mishaps
{
    const int Egg = 40404001, MostSecondsOnARide = 20, MostSecondsUntilReborn = 20, MostSecondsInAir = 150;
    const float HelpSeconds = 7, HatchSeconds = 3;
    /// <summary>So far below the place at which it hangs.</summary>
    const float CarriageFloor = 2.8f;

    const string CoasterTrack = "Assets/GameAssets/Env/BattleScene/RollerCoasterSpline/RollerCoaster.prefab";
    /// <summary>On Bird Island, below one of the cables.</summary>
    static readonly Vector3 cableEnd = new(1344.4f, 5.3f, 1159.1f);

    /// <summary>They lie before him.</summary>
    static readonly Dictionary<string, int> goods = new() { ["loot"] = HudRig.Bandage, ["gun"] = Goods.Heron, ["helmet"] = Goods.HeavyHelmet, ["magazine"] = Goods.ExtendedMagazine };

    static readonly string[] anywhere = ["stall", "peel", "drum", "wall", "blur", "focus", "fall", "scope", .. goods.Keys];

    readonly TestBattle battle;
    readonly bool isTeamBattle, hasFlight;
    readonly CharacterNetCore? mate, enemy;
    SceneObject? water, wall, track, ferrisWheel;
    bool mounts;

    public Mishaps(TestBattle battle, string mode)
    {
        this.battle = battle;
        (isTeamBattle, hasFlight) = (mode == "Team battle", mode == "Flight");
        if (isTeamBattle) (mate, enemy) = (TestBattle.Team(TestBattle.PlayerId).Find(each => each != battle.Player), TestBattle.Team(TestBattle.Enemies)[0]);
        else if (mode != "Training") (mate, enemy) = (battle.AddPlayer("mate", TestBattle.PlayerId), battle.AddPlayer("enemy"));
    }

    CharacterNetCore Me => battle.Player;
    EStateType State => Me.StateComp.CurStateType;
    bool IsMateDown => mate?.StateComp.CurStateType == EStateType.FallDown;

    public static string[] Of(string mode) => mode switch
    {
        // Its arenas have no water, and nobody is downed there.
        "Team battle" => [.. anywhere, "shot", "killed", "killed"],
        "Training" => [.. anywhere, "water", "dry", "egg", "coaster", "wheel", "carriage"],
        // He goes on doing as he likes while he is carried to the ground.
        "Flight" => [.. anywhere, "landing", "landing", "landing", "landing", "landing", "landing"],
        "Island" => [.. anywhere, "cable", "cable", "cable", "coaster", "egg", "shot", "killed", "help", "help"],
        _ => [.. anywhere, "poison", "coaster", "wheel", "carriage", "water", "dry", "egg", "shot", "killed", "killed", "help", "help", "help", "finished", "mate_down", "mate_up"],
    };

    public void Befall(string mishap)
    {
        switch (mishap)
        {
            // A long frame, as when something is loaded.
            case "stall": FrameLoop.RunFrame(0.4); break;
            case "landing": Land(); break;
            case "dry": Remove(ref water); break;
            case "poison": LetPoisonIn(true); break;
            case "wall" when wall != null: Remove(ref wall); break;
            case "blur": Application.SetFocus(false); break;
            case "focus": Application.SetFocus(true); break;
            case "help" when State == EStateType.FallDown: Help(); break;
            // He is dead for good, and watches his mate.
            case "finished" when State == EStateType.FallDown && !IsMateDown: Arena.Fell(Me, enemy!); break;
            case "mate_up" when IsMateDown: HelpMate(); break;
            default:
                if (State == EStateType.Alive) BefallWhoStands(mishap);
                break;
        }
    }

    /// <summary>The world is as at the start again, and he lives.</summary>
    public void End()
    {
        Application.SetFocus(true);
        LetPoisonIn(false);
        Remove(ref water);
        Remove(ref wall);
        Land();
        GameWorld.Run(0.5);
        for (var i = 0; i < 4 && State == EStateType.FallDown; i++)
        {
            Me.Transform.Position = Playground.InWorld(new(0, 0.05f, 0));
            Help();
            GameWorld.Run(HelpSeconds);
        }
        for (var i = 0; i < MostSecondsUntilReborn && isTeamBattle && (State != EStateType.Alive || Me.StateComp.CurSubStateType == ESubStateType.Invincible); i++) GameWorld.Run(1);
        if (IsMateDown) HelpMate();
        if (mounts) GameWorld.Run(HatchSeconds);
        for (var i = 0; i < MostSecondsOnARide && Me.Actor.IsOnMount; i++)
        {
            EventCenter.fire(Events.CMD_GETOFF_MOUNT);
            GameWorld.Run(1);
        }
        mounts = false;
        for (var i = 0; i < MostSecondsOnARide && Me.Actor.IsOnCableway; i++) HudRig.Tap(EKey.F, thenSeconds: 1);
        if (mate != null) battle.Place(mate, Playground.InWorld(new(-30, 0.05f, 10)));
        if (enemy != null) battle.Place(enemy, Playground.InWorld(new(30, 0.05f, 10)));
        ClearGround();
    }

    /// <summary>He jumps from the airship, and opens his wings.</summary>
    void Land()
    {
        for (var i = 0; i < MostSecondsInAir && hasFlight && !Me.Get<AirshipInteraction>()!.IsToGround; i++) HudRig.Tap(EKey.F, thenSeconds: 1);
    }

    public static void ClearGround()
    {
        foreach (var item in Goods.All().ToList())
            if (item.SceneObject.Get<OnGroundGoodsBehaviour>() is { } lying && Vector3.Distance(lying.Transform.Position, Playground.InWorld(default)) < 60) NetworkServer.Destroy(item.SceneObject);
    }

    /// <summary>It does him no harm here.</summary>
    static void LetPoisonIn(bool isEverywhere)
    {
        if (BattleHelper.GetNetManager<PoisonCircle>() is not { } circle) return;
        circle.poisoning |= isEverywhere;
        circle.mRadius_outer = isEverywhere ? 0 : IslandSize.Side;
    }

    /// <summary>With the ground below it, on which lies what he puts down on the way.</summary>
    static SceneObject BuildCoaster()
    {
        var place = new Vector3(1140, 6, 600);
        Playground.Box(place - Playground.InWorld(default) - 2 * Vector3.UnitY, new(300, 1, 300));
        return Assets.Load<SceneObject>(CoasterTrack)!.Instantiate(place, Quaternion.Identity);
    }

    static SceneObject SpawnFerrisWheel()
    {
        var wheel = BattleHelper.LoadResourcesPrefab(RESOURCES_RES_NAME.COMMON_FERRISWHEEL)!.Instantiate(new(300, 60, 300), Quaternion.Identity);
        NetworkServer.Spawn(wheel);
        return wheel;
    }

    static void Remove(ref SceneObject? thing)
    {
        if (thing.IsAlive()) thing.Destroy();
        thing = null;
    }

    void BefallWhoStands(string mishap)
    {
        var (place, ahead) = (Me.Transform.Position, Me.Transform.Forward);
        switch (mishap)
        {
            case "shot": Me.SyncNetComp.TakeDamage(place, DamagePart.Body, enemy!.NetId, HudRig.Skylark, finalDamageRate: 0.2f); break;
            // In the water, or without a mate, it would be his end.
            case "killed" when isTeamBattle || (water == null && !IsMateDown): Arena.Fell(Me, enemy!); break;
            case "mate_down" when !IsMateDown:
                mate!.Transform.Position = place + Vector3.UnitX * 0.7f;
                Arena.Fell(mate, enemy!);
                break;
            case "peel":
                Me.SyncNetComp.ShutDownCurState();
                Me.SyncNetComp.SetTrapState(AgentActionFactory.TrapState.BananaPeel);
                Me.SyncNetComp.Rpc_OnOnBananaTrapEnter();
                break;
            case "drum":
                Me.SyncNetComp.ShutDownCurState();
                Me.SyncNetComp.Target_OilDrumBomb(Me.SimulatedBy, place + new Vector3(1, 0, 1));
                break;
            case "water": water ??= Playground.Flood(3); break;
            case "wall": wall = Playground.Box(place - Playground.InWorld(default) + ahead * 0.7f + Vector3.UnitY, new(2, 3, 0.2f)); break;
            case "fall": Me.Transform.Position += Vector3.UnitY * 4; break;
            case var thing when goods.TryGetValue(thing, out var id): Goods.Lay(id, place + ahead * 0.5f, 1); break;
            case "scope": battle.Give(Me, Goods.Scope4x); break;
            case "coaster" when !Me.Actor.IsOnMount:
                track ??= BuildCoaster();
                battle.Place(Me, track.Transform.TransformPoint(new(0, 0.4f, -70)), yaw: 90);
                break;
            case "wheel" when !Me.Actor.IsOnMount:
                ferrisWheel ??= SpawnFerrisWheel();
                battle.Place(Me, ferrisWheel.Transform.Position + Vector3.UnitY * 1.5f);
                break;
            case "carriage" when !Me.Actor.IsOnMount:
                ferrisWheel ??= SpawnFerrisWheel();
                battle.Place(Me, NetworkServer.Objects.First(static spawned => spawned.Get<FerrisCarriage>() != null).Transform.Position - Vector3.UnitY * CarriageFloor);
                break;
            case "cable" when !Me.Actor.IsOnMount:
                battle.Place(Me, cableEnd, yaw: 215);
                GameWorld.Run(0.5);
                HudRig.Tap(EKey.F);
                break;
            // Nobody hatches one while a portal takes him, and is out of the world.
            case "egg" when !Me.Actor.IsOnMount && BattleHelper.GetNetManager<SkillMgr>()?.InTransfer.Count is not > 0:
                mounts = true;
                Me.Get<MountInteraction>()!.Mount(Egg);
                break;
        }
    }

    void Help()
    {
        if (IsMateDown) HelpMate();
        if (mate == null)
        {
            // In Training one gets up by oneself.
            Me.SyncNetComp.Cmd_RescueBySelf();
            return;
        }
        mate.Transform.Position = Me.Transform.Position + Vector3.UnitX * 0.7f;
        Arena.Send(mate, "Cmd_Rescue", Me.NetId);
    }

    void HelpMate()
    {
        mate!.StateComp.ChangeCharState(EStateType.Alive, ESubStateType.None);
        mate.CharDataOwner.SetCurrentHealth(100);
    }
}
