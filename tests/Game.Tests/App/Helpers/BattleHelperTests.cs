/*
 * Covers helpers used in battle: the record of held weapons, the sight check, camera shakes,
 * forced animation blends, switching renderers and turning file paths into asset paths. Most tests
 * build a small scene from SceneObjects and read back the component state; the weapon test instead
 * advances game time, because the records measure how long a gun was held.
 */
using System.Numerics;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.Game.Tests.App;

public sealed class BattleHelperTests
{
    [Fact]
    public void The_two_guns_held_longest_are_kept()
    {
        // Weapon 1 is held for 10 and later 2 seconds, weapon 2 for 5, and weapon 3 for 6 + 2 = 8
        // while the others come and go. Weapon 2 is the shortest and drops out.
        Hold(1, 10);
        Hold(2, 5);
        CommonTool.AddWeaponRecord(3, 3);
        GameWorld.Run(6);
        Hold(1, 2);
        CommonTool.RemoveWeaponRecord(3);
        // Weapon 9 was never added; removing it must change nothing.
        CommonTool.RemoveWeaponRecord(9);
        Assert.Equal("WeaponId:3 WeaponId:1", string.Join(' ', CommonTool.WeaponRecordList.Select(r => r.ToString()[..10])));
        // The two spells of weapon 1 are added up to 12; the 11 seconds between them do not count.
        Assert.Equal(12, CommonTool.WeaponRecordList[1].EndTime - CommonTool.WeaponRecordList[1].StartTime, 1);

        // Weapon 4 is still held when the event is sent, yet both lists must be empty afterwards.
        CommonTool.AddWeaponRecord(4, 4);
        CommonTool.SendWeaponEvent();
        Assert.Empty(CommonTool.WeaponRecordList);
        Assert.Empty(CommonTool.WeaponCurrentList);

        static void Hold(int weapon, float seconds)
        {
            CommonTool.AddWeaponRecord((uint)weapon, weapon);
            GameWorld.Run(seconds);
            CommonTool.RemoveWeaponRecord((uint)weapon);
        }
    }

    /// <summary>
    /// The limit to the side lies between 39 and 41 degrees; the third case is straight ahead but
    /// blocked.
    /// </summary>
    [Theory]
    [InlineData(39, false, true)]
    [InlineData(41, false, false)]
    [InlineData(0, true, false)]
    public void Sight_ends_at_the_side_and_behind_walls(float angle, bool hasWall, bool expected)
    {
        var camera = new SceneObject("camera").Transform;
        var item = new SceneObject("item");
        item.Transform.Position = Vector3.Transform(new(0, 3, 10), Maths.Euler(0, angle, 0));
        // The item's own collider sits on a child and must not count as a wall in front of it.
        new SceneObject("part", item).Add<BoxCollider>();
        // The cube spans heights 0 to 4 and depths 3 to 7. A line from the origin to the item
        // passes its middle at height 1.5.
        if (hasWall) new SceneObject("wall") { Transform = { Position = new(0, 2, 5) } }.Add<BoxCollider>().Size = new(4);

        Assert.Equal(expected, CommonTool.InSight(camera, item.Transform, Vector3.Zero));
    }

    /// <summary>
    /// A -2 anywhere in the list closes the weapon; an empty or null list leaves it open.
    /// </summary>
    [Theory]
    [InlineData(new[] { 3, -1, -2 }, true)]
    [InlineData(new[] { 3, -2 }, false)]
    [InlineData(new int[0], true)]
    [InlineData(null, true)]
    public void A_weapon_is_closed_by_minus_two(int[]? closeEnv, bool isOpen) => Assert.Equal(isOpen, CommonTool.IsOpenEnv(closeEnv));

    [Fact]
    public void A_shake_begins_anew()
    {
        var shaken = new SceneObject("shaken");
        shaken.Shake(ShakeType.BananaPeel);
        // The second shake has to reuse the component and overwrite its values, otherwise two
        // would move the object at once.
        shaken.Shake(ShakeType.CameraSlip);
        var motion = Assert.Single(shaken.GetAll<MotionShake>());
        Assert.Equal((new Vector3(0, -0.1f, 0), 0.15f, true), (motion.ShakeRange, motion.ShakeTime, motion.startMotion));
    }

    [Fact]
    public void A_forced_blend_starts_from_where_the_last_one_led()
    {
        var animator = new SceneObject("figure").Add<Animator>();
        animator.Controller = new AnimatorController
        {
            Layers = [new AnimatorLayer { Name = "Base", States = [new() { Name = "Idle" }, new() { Name = "Fire" }, new() { Name = "Eat" }] }],
        };
        // One frame lets the animator enter Idle, so that there is a state to blend from.
        GameWorld.RunFrames(1);
        animator.ForceCrossFade("Fire", 0.2f, 0, 0);
        Assert.Equal((true, true), (animator.CurrentState().Is("Idle"), animator.NextState().Is("Fire")));
        // The blend to Fire is still running. It is cut short: Fire becomes the current state at
        // once and Eat the next.
        animator.ForceCrossFade("Eat", 0.2f, 0, 0);
        Assert.Equal((true, true), (animator.CurrentState().Is("Fire"), animator.NextState().Is("Eat")));
    }

    [Fact]
    public void Renderers_are_switched_wherever_they_are()
    {
        var shown = new SceneObject("shown");
        var hidden = new SceneObject("hidden", shown) { Active = false }.Add<MeshRenderer>();
        // The renderer sits on an inactive child, which an ordinary search may pass over. Calling
        // this on a null object is allowed and does nothing.
        shown.SetRenderVisible(false);
        Assert.False(hidden.Enabled);
        ((SceneObject?)null).SetRenderVisible(false);
    }

    [Theory]
    [InlineData("/")]
    [InlineData("\\")]
    public void Paths_of_files_lead_to_assets(string separator)
    {
        // Both kinds of separator must give forward slashes and a path starting at Assets; DirName
        // returns the last part, here the file name.
        var path = string.Join(separator, Folders.Content, "Assets", "UI", "a.png");
        Assert.Equal("Assets/UI/a.png", path.ToAssetPath());
        Assert.Equal("a.png", path.DirName());
    }
}
