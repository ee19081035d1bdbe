using System.Numerics;
using Tavrin.App;
using Tavrin.Battle.Tests.Characters;
using Tavrin.Battle.Tests.Items;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Settings;
using Tavrin.Skills;
using Tavrin.World;

namespace Tavrin.Battle.Tests;

/// <summary>
/// Where cards are tried: with the real keys of the host's player, and with the real hits of everybody. Two bots and a
/// human stand before him, each for himself, and a mate beside him. Any gun takes 80 anywhere.
/// </summary>
sealed class CardStage
{
    public const int Rifle = 10101001, Marksman = 10102001, Sniper = 10103001, Smg = 10105005, Shotgun = 10106001, Bow = 10107002, Pistol = 10201002;
    public const int Damage = 80;
    public const int Jar = 1001, DragonBox = 1102;

    static readonly string[] evenHits = [$"Damage={Damage}", "DecDamage=0", "DecDamage2=0", "HeadDamageByRate=1", "BodyDamageByRate=1", "LimbDamageByRate=1", "BulletNum=1"];

    readonly Playground ground;
    int guests;

    /// <param name="activeSkill">What Q does, a row of ActiveSkill.</param>
    public CardStage(int activeSkill = SkillField.Sprint)
    {
        foreach (var cell in evenHits)
            foreach (var gun in (int[])[Rifle, Marksman, Sniper, Smg, Shotgun, Pistol]) Assert.True(ConfigOverrides.Add($"Weapon.{gun}.{cell}"));
        foreach (var cell in (string[])["AIConfig.1.DamageRate=100", "ActiveSkill.1001.SkillCD=8000|1", "Fall_Rescue.1.FallingInjury=0", "PoisonCircleConfig.2.PoisonSafeTime=100000"]) Assert.True(ConfigOverrides.Add(cell), cell);
        var battle = TestBattle.Survival(teamSize: 2, backend: SkillField.Giving(activeSkill));
        Mate = battle.AddPlayer("mate", TestBattle.PlayerId);
        Enemies = [battle.AddBot("first"), battle.AddBot("second"), battle.AddPlayer("third")];
        ground = new Playground(battle.Begin());
        GameSettings.Instance.PickupSetting.AutoPickupOn = false;
        IsPoisoned = false;
        foreach (var bot in Bots)
        {
            bot.StateComp.ChangeCharState(EStateType.Alive, ESubStateType.Normal);
            if (!bot.HasAuthority) bot.Identity.AssignOwner(Player.PlayedBy!);
        }
        Reset();
    }

    public TestBattle Battle => ground.Battle;
    public CharacterNetCore Player => Battle.Player;
    public CharacterNetCore Mate { get; }
    public CharacterNetCore[] Enemies { get; }
    public CharacterDataOwner Data => Player.CharDataOwner;

    public IEnumerable<CharacterNetCore> Bots => Enemies.Where(static enemy => !enemy.CharData.IsRealPlayer);

    /// <summary>The buff of the card that is tried.</summary>
    public int Card { get; set; }

    public IEnumerable<CharacterNetCore> Everybody => [Player, Mate, .. Enemies];

    /// <summary>All at their places, well, and with nothing that a card has left to them.</summary>
    public void Reset()
    {
        foreach (var each in Everybody)
        {
            each.Buffer.ResetAllActiveBuff();
            each.CharDataOwner.EneryModify(-1000);
            each.CharDataOwner.SetCurrentHealth(100);
            each.CharDataOwner.playerSeeDic.Clear();
            SkillField.SkillOf(each).serverChangeSkillUseState(SkillExpressionUseStateType.CAN_USE_STATE);
            foreach (var slot in (CharEqpItemType[])[CharEqpItemType.Helmet, CharEqpItemType.Armor]) each.CharData.RemoveEqpData(slot);
        }
        Data.RemoveAllBagData();
        Battle.Place(Mate, Playground.InWorld(new(-3, 0, 0)));
        foreach (var (index, enemy) in Enemies.Index()) Battle.Place(enemy, Playground.InWorld(new(4 * index - 4, 0, 12)), yaw: 180);
        ground.Place(Vector3.Zero);
    }

    /// <summary>Whoever has a card has it from the start, and takes up his gun after that.</summary>
    public void Give(CharacterNetCore? to = null)
    {
        LayDownGuns(to ?? Player);
        (to ?? Player).Buffer.ServerDoAddBuffer(Card);
    }

    public void Take(CharacterNetCore? from = null) => (from ?? Player).Buffer.ServerDoRemoveBuffer(Card);

    /// <summary>Measures without the card and with it.</summary>
    /// <param name="percent">By how much each of the values must change.</param>
    public void Changes(double percent, Func<IEnumerable<double>> measure, double tolerance = 1.6)
    {
        var without = measure().ToList();
        Give();
        var with = measure().ToList();
        Take();
        var changes = without.Zip(with, static (before, after) => (after / before - 1) * 100).ToList();
        Assert.True(changes.TrueForAll(change => Math.Abs(change - percent) <= tolerance), $"{percent} % were promised: {string.Join(", ", changes.Select(static change => $"{change:0.0}"))}");
    }

    /// <summary>The same for a number that is added.</summary>
    public void Adds(double amount, Func<IEnumerable<double>> measure)
    {
        var without = measure().ToList();
        Give();
        var with = measure().ToList();
        Take();
        Assert.Equal(without.Select(before => before + amount), with);
    }

    /// <summary>Puts a weapon into his hand, if it is not there.</summary>
    public void Hold(int weaponId, CharacterNetCore? who = null)
    {
        who ??= Player;
        if (Configs.Weapon_Slot.TryGetValue(weaponId, out var fits) && who.Stacks(fits.AmmoID).Sum() < 90) who.Stuff(fits.AmmoID, 90);
        if (who.ItemNetComp.GetActiveWeapon()?.ConfigId == weaponId) return;
        LayDownGuns(who);
        var record = who.CharData.GetEqpData<CharEqpItemGun>(Battle.Give(who, weaponId).NetId)!;
        if (who != Player)
        {
            if (!record.isActive) Arena.Send(who, "Cmd_SwitchWeapon", record.WeaponIndex);
            return;
        }
        TestBattle.RunUntil(() => Gun?.ConfigId == weaponId && IsIdle && (Gun.CurAmmo > 0 || !Gun.IsGun), "the weapon in hand", seconds: 12);
        Battle.Run(0.4);
    }

    public static void LayDownGuns(CharacterNetCore who)
    {
        foreach (var slot in (CharEqpItemType[])[CharEqpItemType.WeaponMain1, CharEqpItemType.WeaponMain2, CharEqpItemType.WeaponAssist, CharEqpItemType.MeleeWeapon])
            if (who.CharData.GetEqpDataOrin(slot) is { } old) Arena.Send(who, "Cmd_DropEquipment", slot, old.NetID);
        GameWorld.RunFrames(2);
    }

    /// <summary>The health that one shot takes.</summary>
    public int Loss(CharacterNetCore victim, CharacterNetCore shooter, int gun, CharacterBonePartType part = CharacterBonePartType.Spine)
    {
        Hold(gun, shooter);
        victim.CharDataOwner.SetCurrentHealth(100);
        Battle.Shoot(shooter, gun, Arena.PointOn(victim, part), range: 30);
        return 100 - victim.CharDataOwner.currentHealth;
    }

    /// <summary>So that their next shots come one right after the other.</summary>
    public void ArmEnemies(int gun)
    {
        foreach (var enemy in Enemies) Hold(gun, enemy);
    }

    /// <summary>What a shot takes from each of the enemies.</summary>
    public IEnumerable<double> ToEach(int gun) => [.. Enemies.Select(enemy => (double)Loss(enemy, Player, gun))];

    /// <summary>What a shot of each of the enemies takes from the player.</summary>
    public IEnumerable<double> FromEach(int gun, CharacterBonePartType part = CharacterBonePartType.Spine) => [.. Enemies.Select(enemy => (double)Loss(Player, enemy, gun, part))];

    /// <summary>Two more bots and another human, whom he may kill.</summary>
    public CharacterNetCore[] Newcomers()
    {
        CharacterNetCore[] all = [Battle.AddBot($"guest {guests++}"), Battle.AddBot($"guest {guests++}"), Battle.AddPlayer($"guest {guests++}")];
        foreach (var (index, each) in all.Index()) Battle.Place(each, Playground.InWorld(new(4 * index - 4, 0, 8)), yaw: 180);
        return all;
    }

    public void Kill(CharacterNetCore victim)
    {
        Hold(Rifle);
        for (var shot = 0; shot < 3 && !victim.CharDataOwner.CheckIsDie(); shot++) Battle.Shoot(Player, Rifle, Arena.PointOn(victim, CharacterBonePartType.Spine), range: 30);
        Assert.True(victim.CharDataOwner.CheckIsDie());
    }

    public double SecondsToReload(int gun)
    {
        Hold(gun);
        HudRig.Tap(EKey.MouseLeft, thenSeconds: 0.5);
        var start = Time.Now;
        var rounds = Gun!.CurAmmo;
        HudRig.Tap(EKey.R);
        TestBattle.RunUntil(() => Gun.CurAmmo > rounds, "new rounds", seconds: 8);
        var seconds = Time.Now - start;
        TestBattle.RunUntil(() => IsIdle, "free hands", seconds: 8);
        return seconds;
    }

    /// <summary>From the item's use to its end.</summary>
    public double SecondsToUse(int itemId, int health = 50)
    {
        Data.SetCurrentHealth(health);
        var record = Player.Stuff(itemId, 1);
        Player.SyncNetComp.Cmd_UseItem(record.NetID);
        TestBattle.RunUntil(() => Player.StateComp.CheckCurSubState(ESubStateType.UseItem), "the use", seconds: 1);
        var start = Time.Now;
        TestBattle.RunUntil(() => !Player.StateComp.CheckCurSubState(ESubStateType.UseItem), "its end", seconds: 9);
        return Time.Now - start;
    }

    /// <summary>The degrees by which shots from the hip lift his view, or turn it.</summary>
    public double Kick(int gun, int shots = 1, bool toTheSides = false)
    {
        Hold(gun);
        Battle.Run(1.5);
        var kicks = new List<double>();
        ground.Rig.m_Weapon!.onApplyRecoil += Add;
        HudRig.Hold(EKey.MouseLeft);
        TestBattle.RunUntil(() => kicks.Count >= shots, "the shots", seconds: 3);
        HudRig.Hold(EKey.MouseLeft, isDown: false);
        ground.Rig.m_Weapon.onApplyRecoil -= Add;
        return kicks.Take(shots).Sum();

        void Add(float yaw, float pitch, float shock) => kicks.Add(Math.Abs(toTheSides ? yaw : pitch));
    }

    /// <summary>One hit of a weapon that he holds: a blow from near, an arrow, or a bullet.</summary>
    public void Strike(CharacterNetCore enemy, int weaponId)
    {
        Hold(weaponId);
        enemy.CharDataOwner.SetCurrentHealth(100);
        var place = enemy.Transform.Position;
        if (weaponId == Arena.Bat)
        {
            Battle.Place(Player, place - Vector3.UnitZ * 1.1f);
            HudRig.Tap(EKey.MouseLeft, thenSeconds: 0);
        }
        else if (weaponId == Bow)
        {
            var origin = place + new Vector3(0, 1.2f, -4);
            Battle.Place(Player, origin - Vector3.UnitY * 1.2f);
            Player.SyncNetComp.Cmd_BowBurst(1, origin, origin, Vector3.UnitZ);
        }
        else
        {
            Battle.Shoot(Player, weaponId, Arena.PointOn(enemy, CharacterBonePartType.Spine), range: 30);
        }
        TestBattle.RunUntil(() => enemy.CharDataOwner.currentHealth < 100, "the hit", seconds: 2);
    }

    /// <summary>Brings him back to where he started.</summary>
    public void Return() => ground.Place(Vector3.Zero);

    /// <summary>He turns his back to the enemies, so that no arm is in the way of their bullets.</summary>
    public void TurnRound() => ground.Place(Vector3.Zero, yaw: 180);

    public int Rounds => Gun!.CurAmmo;

    /// <summary>The poison is everywhere, or nowhere.</summary>
    public bool IsPoisoned
    {
        set => BotBattle.Circle.mRadius_outer = value ? 1 : 5000;
    }

    public bool IsIdle => Player.Actor.AgentState == AgentActionFactory.AgentState.Idle && !Player.Actor.ChangeWeapon;

    /// <summary>The seconds for which shots go on to tell in the next one.</summary>
    public double SecondsToRecover(int gun)
    {
        Kick(gun, shots: 10);
        var start = Time.Now;
        TestBattle.RunUntil(() => ground.Rig.m_Weapon!.ShotFire == 0, "a calm gun", seconds: 5);
        return Time.Now - start;
    }

    /// <summary>How much nearer the sights bring things, and after how many seconds.</summary>
    public (double Zoom, double Seconds) Aim()
    {
        var camera = ground.Rig.m_FpCamera!;
        var wide = camera.FieldOfView;
        Input.FeedKey(EKey.MouseRight, true);
        var (start, settled, last) = (Time.Now, Time.Now, wide);
        Playground.Watch(0.6, () =>
        {
            if (camera.FieldOfView != last) (settled, last) = (Time.Now, camera.FieldOfView);
        });
        Input.FeedKey(EKey.MouseRight, false);
        Battle.Run(0.5);
        return (MathF.Tan(wide / 2 * Maths.ToRadians) / MathF.Tan(last / 2 * Maths.ToRadians), settled - start);
    }

    public double Spread => ground.Rig.m_Weapon!.curAcc;

    /// <summary>Metres a second, at a steady walk, run and crouched walk.</summary>
    public IEnumerable<double> Speeds()
    {
        double[] speeds = [Speed(), Speed(EKey.LeftShift)];
        HudRig.Tap(EKey.C, thenSeconds: 0.6);
        speeds = [.. speeds, Speed()];
        HudRig.Tap(EKey.C, thenSeconds: 0.6);
        return speeds;
    }

    public double Speed(params EKey[] with)
    {
        LayDownGuns(Player);
        ground.Place(new(-20, 0, -8));
        using var _ = Holding([EKey.W, .. with]);
        Battle.Run(0.5);
        var from = Player.Transform.Position;
        Battle.Run(0.5);
        return Vector3.Distance(from, Player.Transform.Position) * 2;
    }

    /// <summary>Holds keys until it is disposed of.</summary>
    public IDisposable Holding(params EKey[] keys)
    {
        foreach (var key in keys) Input.FeedKey(key, true);
        Battle.Run(0.3);
        return new Release(() =>
        {
            foreach (var key in keys) Input.FeedKey(key, false);
            Battle.Run(0.4);
        });
    }

    /// <summary>Presses the key of the skill that a buff gives, as soon as it is ready.</summary>
    public void UseBuffSkill()
    {
        TestBattle.RunUntil(static () => HudRig.FindView("ControlPlayerView/BuffSkillBtn/Mask") is { ActiveInScene: false }, "the key of the skill", seconds: 30);
        HudRig.Tap(EKey.D6, thenSeconds: 0.3);
    }

    public SceneBox PutBox(int id = Jar)
    {
        var box = BoxCreator.CreateBox(RESOURCES_RES_NAME.COMMON_SCENE_BOX, id, Playground.InWorld(new(8, 0, 6)), Vector3.Zero)!.Get<SceneBox>()!;
        box.SetGoodsIdList([]);
        TestBattle.RunUntil(() => box.ModelRenderer != null, "the box's model");
        return box;
    }

    WeaponController? Gun => Player.Actor.m_WeaponsManger!.GetActiveWeapon();

    sealed class Release(Action release) : IDisposable
    {
        public void Dispose() => release();
    }
}
