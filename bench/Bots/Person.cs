/*
 * Simulates a person by feeding key presses and mouse moves to Input. Play runs once a frame:
 * Watch updates whom he has noticed, LookAround picks goods and reloads twice a second, and then
 * he does one thing, Fight, Listen or Travel. Travel and the walking habit choose a goal,
 * RunToward follows a path to it, and Steer turns the view for all of them. Fed keys stay down
 * between frames, so each action releases those it does not want, and a caller that stops playing
 * must call Rest.
 */
using System.Numerics;
using Tavrin.Ai;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;

namespace Tavrin.Bench;

/// <summary>
/// Somebody who plays on the ground with keys and mouse. He notices only what is before his eyes or hurts him,
/// is late, and aims beside his mark.
/// </summary>
/// <param name="aimErrorDegrees">How far beside it he usually is, to each side.</param>
/// <param name="stepsHeardMetres">How far he hears somebody run.</param>
sealed class Person(EHabit habit, float aimErrorDegrees = 0, float turnDegreesPerSecond = 60, float stepsHeardMetres = 0)
{
    const float ReactionSeconds = 0.4f, HandSeconds = 0.3f, LookSeconds = 0.5f, NewWaySeconds = 1;
    const float ViewDegrees = 40, AimedDegrees = 3, OnCourseDegrees = 40, CountsPerDegree = 12.5f, HandShare = 0.4f;
    const float FarSightMetres = 120, LongShotMetres = 50, ShortShotMetres = 25, LootMetres = 30, FarLootMetres = 150;
    const float CornerMetres = 0.8f, StuckMetres = 0.5f, SameFloorMetres = 2.5f, SafeShare = 0.7f;
    const float ShotsHeardMetres = 90, AlarmSeconds = 1.5f, ForgetSeconds = 1;
    const int BadWounds = 35;
    const double HealSeconds = 7, GoodsPatienceSeconds = 5, HuntSeconds = 10;

    /// <summary>When he first and last saw each.</summary>
    readonly Dictionary<CharacterNetCore, (double First, double Last)> noticed = [];
    /// <summary>
    /// Seconds spent going after each item, by its net id, so that he gives up on what he cannot
    /// reach.
    /// </summary>
    readonly Dictionary<uint, double> sought = [];
    readonly List<Vector3> way = [];
    /// <summary>
    /// Index in way of the point he is heading for. Past the end, he heads for the goal itself.
    /// </summary>
    int corner;
    Vector3 wayStart;
    Vector2 handError;
    /// <summary>
    /// Moments in game time. While alarmAt is at its maximum, no noise is waiting for his reaction.
    /// </summary>
    double nextHand, nextLook, nextWay, nextReload, healsUntil, strollsUntil, alarmUntil, alarmAt = double.MaxValue;
    Vector3 alarm, stroll;
    CharacterNetCore? enemy;
    Item? goods;

    public bool HasShotAtSomebody { get; private set; }

    public static Vector3 EyePoint => Eye.SightStart;

    static CharacterNetCore Me => IslandRun.Player;

    /// <summary>
    /// Those of another team, so his mates in an arena are left out.
    /// </summary>
    static CharacterNetCore[] Enemies => Array.FindAll(StallWatch.Bots, static bot => bot.CharData.TeamId != Me.CharData.TeamId);

    static Camera Eye => Me.Actor.playerController!.m_FpCamera!;

    static WeaponController? Gun => Me.Actor.m_WeaponsManger?.GetActiveWeapon();

    /// <summary>
    /// An empty gun counts as long as he carries rounds for it, since Fight reloads it.
    /// </summary>
    static bool IsArmed => Gun is { } gun && gun.weaponType != WeaponType.Melee && gun.CurAmmo + Me.ItemNetComp.GetAmmo(gun.ConfigId) > 0;

    /// <summary>Once a frame.</summary>
    public void Play()
    {
        if (habit == EHabit.Stands) return;
        if (habit == EHabit.Walks)
        {
            RunToward(Wander(IslandRun.Circle.InnerCenter, IslandRun.Circle.InnerRadius));
            return;
        }
        Watch();
        // While he heals he does not look about, since switching weapons or reloading would get in
        // the way.
        if (Time.Now >= nextLook && Time.Now >= healsUntil)
        {
            nextLook = Time.Now + LookSeconds;
            LookAround();
        }
        // A noticed enemy comes before a noise, and a noise before travelling. Without a loaded
        // weapon he ignores both and goes on to look for one.
        if (enemy != null && IsArmed) Fight(Chest(enemy));
        else if (Time.Now < alarmUntil && IsArmed) Listen();
        else Travel();
    }

    public static void Rest()
    {
        // The keys that are held over several frames. Others go through Tap, which releases them
        // itself.
        foreach (var key in (EKey[])[EKey.W, EKey.LeftShift, EKey.MouseLeft, EKey.Space, EKey.A, EKey.D]) Input.FeedKey(key, isDown: false);
    }

    /// <summary>
    /// Falls back to 1 m above the feet when the skeleton has no such bone.
    /// </summary>
    static Vector3 Chest(CharacterNetCore player) => player.Actor.CharBone.GetBone(CharacterBonePartType.Spine1)?.Position ?? player.Transform.Position + Vector3.UnitY;

    static void Tap(EKey key)
    {
        Input.FeedKey(key, isDown: true);
        Input.FeedKey(key, isDown: false);
    }

    void Reload()
    {
        // At most once a second, because Fight asks again each frame while the magazine is empty.
        if (Time.Now < nextReload) return;
        nextReload = Time.Now + 1;
        Tap(EKey.R);
    }

    static float Metres(Component other) => Vector3.Distance(other.Transform.Position, Me.Transform.Position);

    /// <summary>He is told by his eyes, or by a hit from where he does not look.</summary>
    void Watch()
    {
        var now = Time.Now;
        var bots = Enemies;
        // He hears the shots, and sees from where he is hit.
        if (alarmAt == double.MaxValue && bots.Where(IsHeard).MinBy(Metres) is { } loudest) (alarmAt, alarm) = (now + ReactionSeconds, Chest(loudest));
        // A noise at 10.0 s reaches him at 10.4 s and keeps him turning to it until 11.9 s. The
        // reset lets the next noise count.
        if (now >= alarmAt)
        {
            (alarmAt, alarmUntil) = (double.MaxValue, now + AlarmSeconds);
            // The medicine can wait. He looks for his gun.
            if (now < healsUntil) healsUntil = nextLook = now;
        }
        // Bots that are no longer there are forgotten, so none of them can be chosen as the enemy.
        foreach (var gone in noticed.Keys.Except(bots).ToArray()) noticed.Remove(gone);
        foreach (var bot in bots)
        {
            // Seen means alive, nearer than 120 m, within 40 degrees of the view's centre and in a
            // clear line. The line is tested last, only for bots that pass the rest.
            var toBot = Chest(bot) - Eye.SightStart;
            var isSeen = bot.IsAlive() && !bot.Actor.Over && !bot.Actor.Died && toBot.Length() < FarSightMetres
                && (Vector3.Dot(Maths.Normalize(toBot), Eye.Transform.Forward) > MathF.Cos(ViewDegrees / Maths.ToDegrees))
                && AIController.IsClear(Eye.SightStart, Chest(bot));
            // Keeps the first sighting and renews the last. A bot behind cover for less than a
            // second needs no new reaction time, but after longer it is forgotten and noticed
            // afresh.
            if (isSeen) noticed[bot] = (noticed.GetValueOrDefault(bot, (First: now, Last: now)).First, now);
            else if (now - noticed.GetValueOrDefault(bot).Last > ForgetSeconds) noticed.Remove(bot);
        }
        var range = Gun is { } gun && gun.weaponType is WeaponType.ShotGun ? ShortShotMetres : LongShotMetres;
        // The nearest bot in range that he noticed more than 0.4 s ago, or null. It may have been
        // out of sight for up to a second.
        enemy = noticed.Where(pair => now - pair.Value.First > ReactionSeconds && Metres(pair.Key) < range).Select(static pair => pair.Key).MinBy(Metres);
    }

    /// <summary>
    /// A firing bot is heard within 90 m, another within stepsHeardMetres. At the default of 0 no
    /// distance is below it, so only shots are heard.
    /// </summary>
    bool IsHeard(CharacterNetCore bot) => Metres(bot) < (bot.Get<AIController>() is { IsFiring: true } ? ShotsHeardMetres : stepsHeardMetres);

    void Fight(Vector3 mark)
    {
        // The error and the sidestep hold for 0.3 s. New ones each frame would average out to a
        // steady aim.
        if (Time.Now >= nextHand)
        {
            nextHand = Time.Now + HandSeconds;
            // The sum of two draws makes small errors likelier than large ones. With 1.8 degrees,
            // he is at most 3.6 off on each axis.
            handError = new Vector2(Randoms.Range(-1f, 1f) + Randoms.Range(-1f, 1f), Randoms.Range(-1f, 1f) + Randoms.Range(-1f, 1f)) * aimErrorDegrees;
            var side = Randoms.Range(0, 3);
            Input.FeedKey(EKey.A, side == 1);
            Input.FeedKey(EKey.D, side == 2);
        }
        Input.FeedKey(EKey.W, isDown: false);
        Input.FeedKey(EKey.LeftShift, isDown: false);
        // Steer measures against the mark with its error, so he fires when he believes that he is
        // on target, even if he is beside it.
        var isAimed = Steer(mark, handError) < AimedDegrees;
        if (Gun!.CurAmmo == 0) Reload();
        // Goes down only if it is not down already, so he clicks again and again instead of
        // holding the button.
        Input.FeedKey(EKey.MouseLeft, isAimed && !Input.IsDown(EKey.MouseLeft));
        HasShotAtSomebody |= isAimed && Gun.CurAmmo > 0;
    }

    /// <summary>He turns to where the noise is, and walks on sideways.</summary>
    void Listen()
    {
        Rest();
        Input.FeedKey(EKey.A, isDown: true);
        Steer(alarm, Vector2.Zero);
    }

    void Travel()
    {
        // Fight and Listen may have left these down.
        Input.FeedKey(EKey.MouseLeft, isDown: false);
        Input.FeedKey(EKey.A, isDown: false);
        Input.FeedKey(EKey.D, isDown: false);
        var here = Me.Transform.Position;
        // An arena has no circle to run from, so he goes straight for the enemies.
        if (IslandRun.Circle is not { } circle)
        {
            RunToward(Hunt());
            return;
        }
        var middle = SurvivalAIManager.GetValidPos(circle.InnerCenter);
        // Before the circle starts, anywhere is safe. Later he must be within 70 % of the inner
        // radius, such as 70 m of 100.
        var isSafe = !circle.isStartBattle || Maths.LevelDistance(here, middle) < circle.InnerRadius * SafeShare;
        var isInPoison = circle.Poisoning && !circle.CalcInSafe(here);
        // He stands still until the healing is over, unless poison drives him on.
        if (!isInPoison && Time.Now < healsUntil) return;
        // He heals after losing more than 35 health, if he has medicine and the last attempt ended
        // over 7 s ago. That pause keeps him from standing still without end when healing does not
        // help.
        if (!isInPoison && Me.CharData.maxHealth - Me.CharData.currentHealth > BadWounds && Time.Now > healsUntil + HealSeconds && Me.CharDataOwner.bagItemData.Any(static entry => IsMedicine(entry.ItemID)))
        {
            healsUntil = Time.Now + HealSeconds;
            Rest();
            Tap(EKey.H);
            return;
        }
        // Poison sends him to the middle. Otherwise goods come first if he is safe, or if he has
        // no loaded weapon, and the middle is the default.
        var wanted = isInPoison ? middle : goods.IsAlive() && (isSafe || !IsArmed) ? goods.Transform.Position : middle;
        // Already safe with nothing to fetch, he strolls instead of gathering at the centre.
        if (wanted == middle && isSafe) wanted = Wander(middle, circle.InnerRadius);
        RunToward(wanted);
    }

    Vector3 Wander(Vector3 middle, float radius)
    {
        // A goal lasts until he is within 3 m of it or 40 s have passed, in case he cannot reach
        // it.
        if (Time.Now > strollsUntil || Maths.LevelDistance(stroll, Me.Transform.Position) < 3)
        {
            strollsUntil = Time.Now + 40;
            // A fifth of the way to the middle, then off in a random direction by up to 60 m. A
            // radius of 50 m limits that to 35 m.
            stroll = IslandRun.Around(Vector3.Lerp(Me.Transform.Position, middle, 0.2f), MathF.Min(60, radius * SafeShare));
        }
        return stroll;
    }

    /// <summary>In an arena he runs to where one of them is.</summary>
    Vector3 Hunt()
    {
        if (Time.Now > strollsUntil || Maths.LevelDistance(stroll, Me.Transform.Position) < 3)
        {
            strollsUntil = Time.Now + HuntSeconds;
            // Without an enemy to pick, he keeps the old goal.
            stroll = Enemies.RandomPick()?.Transform.Position ?? stroll;
        }
        return stroll;
    }

    /// <summary>
    /// An id without an entry is not medicine.
    /// </summary>
    static bool IsMedicine(int id) => Configs.BattleItemRefresh.GetValueOrDefault(id)?.TypeID == 7;

    void LookAround()
    {
        // Called every half second, so each call adds half a second to the item he is after.
        if (goods.IsAlive()) sought[goods.NetId] = sought.GetValueOrDefault(goods.NetId) + LookSeconds;
        var isArmed = IsArmed;
        var reach = isArmed ? LootMetres : FarLootMetres;
        // The nearest item that he would pick up and has not given up on. One 30 m away gets 5 +
        // 10 = 15 s. Without a weapon in hand he wants only weapons, and without rounds he
        // searches up to 150 m away and 20 m up or down, instead of 30 m and 2.5 m.
        goods = NetworkGoods()
            .Where(item => Metres(item) < reach && (Gun != null || item.mType == ItemType.Weapon) && sought.GetValueOrDefault(item.NetId) < GoodsPatienceSeconds + Metres(item) / 3
                && MathF.Abs(item.Transform.Position.Y - Me.Transform.Position.Y) < (isArmed ? SameFloorMetres : 20) && Me.Actor.playerController!.AgentProxy!.AutoPickup(item))
            .MinBy(Metres);
        // In peace he reloads below half a magazine, so below 15 of 30, but with an enemy only
        // when it is empty.
        if (Gun is { } gun && IsArmed && gun.CurAmmo < (enemy == null ? gun.Magazine / 2 : 1)) Reload();
        if (isArmed || Me.Actor.m_WeaponsManger is not { } weapons) return;
        for (var slot = 0; slot < 3; slot++)
        {
            // Passes over empty slots, the weapon in hand and those without rounds.
            if (weapons.GetWeaponAtSlotIndex(slot) is not { } other || other == Gun || other.CurAmmo + Me.ItemNetComp.GetAmmo(other.ConfigId) <= 0) continue;
            Tap(EKey.D1 + slot);
            // Two keys at once would draw neither.
            break;
        }
    }

    static IEnumerable<Item> NetworkGoods() =>
        Network.NetworkClient.Objects.Select(static identity => identity.SceneObject.Get<Item>()).OfType<Item>().Where(static item => item.ownerId < 1 && item.SceneObject.ActiveInScene);

    void RunToward(Vector3 goal)
    {
        var here = Me.Transform.Position;
        var isStuck = false;
        if (Time.Now >= nextWay)
        {
            // Stuck means that W is down and he has moved less than 0.5 m since the last path, a
            // second ago.
            isStuck = Input.IsDown(EKey.W) && Vector3.Distance(here, wayStart) < StuckMetres;
            Navigation.CalculatePath(here, goal, Navigation.AllAreas, way);
            corner = 1;
            nextWay = Time.Now + NewWaySeconds;
            wayStart = here;
        }
        // Fed each frame, so a jump is pressed for one frame and released in the next.
        Input.FeedKey(EKey.Space, isStuck);
        // The height is dropped, so he looks level while he runs. With no corners left, or none
        // found, he runs straight at the goal.
        var step = ((corner < way.Count ? way[corner] : goal) - here) with { Y = 0 };
        if (step.Length() < CornerMetres)
        {
            // The goal itself is reached, so he stops.
            if (corner >= way.Count)
            {
                Rest();
                return;
            }
            corner++;
        }
        // Until he faces within 40 degrees of his course he turns on the spot, so that he does not
        // run off the wrong way.
        var walks = Steer(Eye.SightStart + step, Vector2.Zero) < OnCourseDegrees;
        Input.FeedKey(EKey.W, walks);
        Input.FeedKey(EKey.LeftShift, walks);
    }

    /// <summary>One frame's move of the mouse. Gives the degrees that the crosshair was beside what he takes for the mark.</summary>
    float Steer(Vector3 point, Vector2 error)
    {
        var (yaw, pitch) = Angles(Eye.Transform.Forward);
        var (wantedYaw, wantedPitch) = Angles(point - Eye.Transform.Position);
        // He turns 40 % of this angle a frame, up to his speed limit. At 60 degrees a second and
        // 30 frames, the limit is 2 degrees: 10 degrees off gives 2, fed as 25 counts, and 3 off
        // gives 1.2, fed as 15.
        var off = new Vector2(Maths.DeltaAngle(yaw, wantedYaw), wantedPitch - pitch) + error;
        // The nearer he is, the slower his hand.
        Input.FeedLook(Maths.ClampLength(off * HandShare, turnDegreesPerSecond * Time.Delta) * CountsPerDegree);
        return off.Length();

        // Yaw is 0 along +Z and 90 along +X. Pitch is the angle above the level, so it needs no
        // wrapping when subtracted.
        static (float Yaw, float Pitch) Angles(Vector3 direction) =>
            (MathF.Atan2(direction.X, direction.Z) * Maths.ToDegrees, MathF.Atan2(direction.Y, new Vector2(direction.X, direction.Z).Length()) * Maths.ToDegrees);
    }
}
