/*
 * Checks how a figure is put together from numbered parts and how it changes, hides, fades and
 * goes away while models are still loading. Dress applies config overrides, opens the lobby and
 * creates the figure, which is still loading when it returns. Settle runs enough frames for loads
 * to end, and Drawn then gives the visible models as one sorted string for comparison. The
 * completions field counts finished callbacks and starts at zero for each case, because xUnit
 * makes a new instance.
 */
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;

namespace Tavrin.Battle.Tests;

public class AvatarTests
{
    /// <summary>
    /// These are part numbers, whereas the expected strings hold model numbers. Some look alike,
    /// such as 50000019 and 19, but Hoodie is drawn as 203 and Helmet as 404.
    /// </summary>
    const int Body = 50000019;
    const int Face = 50000007;
    const int Hair = 50000001;
    const int HerBody = 50000119;
    const int RedPonytail = 50002003;
    const int StrawHat = 50001001;
    const int Hood = 50002006;
    const int Jacket = 50000034;
    const int Hoodie = 50001003;
    const int ShortJacket = 50000134;
    const int Helmet = 30200001;
    const int Armour = 30100001;
    const int Rooster = 50100001;
    const int Banana = 50100002;

    int completions;

    /// <summary>Whatever is drawn anywhere but in the lobby's screen, by the number of its model.</summary>
    static string Drawn()
    {
        // A skin named avatar_19 is listed as 19, and one without that prefix, such as a suit, by
        // the name of its mesh.
        var names = Renderer.Running.ToArray().OfType<SkinnedMeshRenderer>().Where(skin => skin.Mesh != null && skin.SceneObject.Layer != ELayer.UIModel)
            .Select(skin => skin.Name.StartsWith("avatar_") ? skin.Name[7..] : skin.Mesh!.Name);
        // Sorted as text, not by value, so 19 and 34 come before 7 in the expected strings.
        return string.Join(' ', names.Order());
    }

    static void Settle() => GameWorld.RunFrames(20);

    /// <summary>
    /// The settings have to be in place before the figure is created, because they change the
    /// config that its parts are chosen by.
    /// </summary>
    AvatarChar Dress(int[] outfit, params string[] settings)
    {
        foreach (var setting in settings) ConfigOverrides.Add(setting);
        TestBattle.OpenLobby();
        return AvatarManager.instance.CreateAvatar("figure", outfit, null, ELayer.Default, Count());
    }

    /// <summary>A completion of its own each time.</summary>
    CallBack Count()
    {
        // Capturing a local gives every call a closure of its own. Without it the delegates would
        // share target and method and compare as equal, so one callback could be taken for
        // another.
        var step = 1;
        return () => completions += step;
    }

    [Fact]
    public void Parts_follow_the_one_skeleton_and_are_there_when_the_completion_is_called()
    {
        // The 123 adds nothing to what is drawn and does not hold up the completion.
        var avatar = Dress([Body, Face, Hair, Jacket, 123]);
        Assert.Equal("", Drawn());
        TestBattle.RunUntil(() => completions > 0, "the body");
        Assert.Equal("1 19 34 7", Drawn());
        var skeleton = avatar.Transform.Find("avatarRoot/avatar/Bip001")!;
        Assert.All(avatar.SceneObject.GetAllInChildren<SkinnedMeshRenderer>().Where(skin => skin.Mesh != null), skin =>
        {
            // Skinning goes by index, so the bones must match the mesh's names in order. They must
            // also be those of the figure's own skeleton, or the part would not move with it.
            Assert.Equal(skin.Mesh!.BoneNames, skin.Bones.Select(bone => bone.Name));
            Assert.All(skin.Bones, bone => Assert.True(bone.IsBelow(skeleton)));
        });
    }

    /// <param name="changes">Each is put on, or taken off when negative, before the one before it has loaded.</param>
    [Theory]
    [InlineData("19 203 7", Hoodie)]
    [InlineData("134 19 7", Hoodie, ShortJacket)]
    [InlineData("19 203 7", Hoodie, ShortJacket, Hoodie)]
    [InlineData("19 34 7", Hoodie, Jacket)]
    [InlineData("19 7", Hoodie, -(int)AvatarPartType.topCloth)]
    [InlineData("19 34 7", -(int)AvatarPartType.face)]
    [InlineData("RoosterSuit", Hoodie, Rooster)]
    [InlineData("BananaSuit", Rooster, Banana)]
    [InlineData("RoosterSuit", Rooster, Banana, Rooster, Rooster)]
    [InlineData("19 203 7", Rooster, Hoodie, -(int)AvatarPartType.suit)]
    public void Changes_that_overtake_a_load_end_with_the_last_and_complete_once_each(string drawn, params int[] changes)
    {
        var avatar = Dress([Body, Face, Jacket]);
        Settle();
        // No frame runs between the changes, so each one meets the loads of those before it.
        foreach (var change in changes)
        {
            if (change > 0) avatar.ChangePartAsync(change, Count());
            else avatar.RemovePart(-change, Count());
        }
        Settle();
        Assert.Equal(drawn, Drawn());
        // One completion for the creation and one for each change, including those that were
        // overtaken or that asked for what was already worn: four changes make five.
        Assert.Equal(1 + changes.Length, completions);
    }

    [Fact]
    public void A_suit_hides_the_clothes_each_time_and_gives_them_back()
    {
        var avatar = Dress([Body, Face, Jacket]);
        Settle();
        // Rooster comes round twice, so a suit that was taken off before is put on again too.
        foreach (var (suit, drawn) in new[] { (Rooster, "RoosterSuit"), (Banana, "BananaSuit"), (Rooster, "RoosterSuit") })
        {
            avatar.ChangePartAsync(suit, Count());
            Settle();
            Assert.Equal(drawn, Drawn());
            avatar.RemovePart((int)AvatarPartType.suit, Count());
            Settle();
            Assert.Equal("19 34 7", Drawn());
        }
    }

    [Theory, InlineData(Hoodie, true), InlineData(Rooster, true), InlineData(Hoodie, false), InlineData(Rooster, false)]
    public void A_body_that_goes_while_it_loads_leaves_nothing_behind(int change, bool isCleared)
    {
        var avatar = Dress([Body, Face, Jacket]);
        Settle();
        avatar.ChangePartAsync(change, Count());
        // The figure goes either through its manager or by direct destruction, both before the
        // load has had a frame to finish.
        if (isCleared) AvatarManager.instance.ClearAvatar(avatar);
        else avatar.SceneObject.DestroyNow();
        Settle();
        // The count stays at the 1 from the creation: the completion of the interrupted change is
        // not called.
        Assert.Equal(("", 1), (Drawn(), completions));

        // A model arriving late from the first figure would show up here beside the parts of the
        // second.
        AvatarManager.instance.CreateAvatar("next", [Body, Face, Hoodie], null, ELayer.Default, null);
        Settle();
        Assert.Equal("19 203 7", Drawn());
    }

    /// <summary>
    /// A missing top is replaced by the default top 34. A missing suit brings in a whole set of
    /// default clothes, since no others were asked for.
    /// </summary>
    [Theory, InlineData(Hoodie, "19 34 7"), InlineData(Rooster, "1 15 16 17 18 19 34 7")]
    public void What_is_missing_is_replaced_by_default_parts(int missing, string drawn)
    {
        Dress([Body, Face, missing], $"Avatar.{missing}.ModelID=999");
        Settle();
        Assert.Contains(GameWorld.TakeErrors(), error => error.Contains($"{missing}"));
        Assert.Equal((drawn, 1), (Drawn(), completions));
    }

    [Fact]
    public void The_better_item_hides_and_what_is_hidden_hides_nothing()
    {
        // The overrides let the armour win over the helmet. A visible helmet would turn hair 1
        // into hair 2, so the 1 in the result shows that the hidden helmet no longer affects the
        // hair.
        Dress([Body, Face, Hair, Helmet, Armour], $"Avatar.{Armour}.ShieldID=11", $"Avatar.{Armour}.Quality=3");
        Settle();
        Assert.Equal("1 19 401 7", Drawn());
    }

    [Theory, InlineData(true, "1 19 405 7"), InlineData(false, "19 2 7")]
    public void Hair_comes_back_under_a_helmet_that_hides_nothing_but_not_when_the_helmet_goes(bool isReplaced, string drawn)
    {
        // The first helmet swaps hair 1 for hair 2. Replacing it with the second, whose ShieldID
        // is cleared here, brings hair 1 back, while taking it off leaves hair 2.
        var avatar = Dress([Body, Face, Hair, Helmet], "Avatar.30200002.ShieldID=");
        Settle();
        Assert.Equal("19 2 404 7", Drawn());
        if (isReplaced) avatar.ChangePartAsync(30200002, null);
        else avatar.RemovePart((int)AvatarPartType.helmet, null);
        Settle();
        Assert.Equal(drawn, Drawn());
    }

    [Theory]
    [InlineData("119 503 7", RedPonytail)]
    [InlineData("119 404 518 7", RedPonytail, Helmet)]
    [InlineData("102 119 201 7", StrawHat)]
    [InlineData("119 506 7", Hood)]
    [InlineData("102 119 404 7", Hood, Helmet)]
    public void Below_a_hat_shows_the_hair_that_it_hides_or_that_goes_with_the_body(string drawn, params int[] head)
    {
        // Model 102 is not asked for: it is the hair that comes with her body. It shows under the
        // straw hat, and also when a helmet displaces the hood, but not under the hood itself. Her
        // red ponytail changes from 503 to 518 under a helmet.
        Dress([HerBody, Face, .. head]);
        Settle();
        Assert.Equal(drawn, Drawn());
    }

    [Theory, InlineData(Jacket), InlineData(Rooster)]
    public void Fading_copies_a_material_once_and_the_pool_gets_the_model_back_opaque(int clothes)
    {
        var avatar = Dress([clothes]);
        Settle();
        // Face 7 is set aside because a figure can get it without being asked. Single then fails
        // unless the clothes are exactly one other skin.
        var skin = avatar.SceneObject.GetAllInChildren<SkinnedMeshRenderer>().Single(skin => skin.Mesh != null && skin.Name != "avatar_7");
        avatar.SetRenderAlpha(0.5f);
        var copy = skin.SharedMaterial!;
        avatar.SetRenderAlpha(1);
        Assert.Equal((EBlend.Opaque, null), (skin.SharedMaterial!.Kind.Blend, skin.Overrides));
        avatar.SetRenderAlpha(0.25f);
        // The second fade has to reuse the copy from the first, or repeated fading would pile up
        // materials. The alpha itself is kept in the renderer's overrides.
        Assert.Same(copy, skin.SharedMaterial);
        Assert.Equal((EBlend.Alpha, 0.25f), (copy.Kind.Blend, skin.Overrides!.GetColor("_Color").A));

        // Rim, fade and hiding are all left on when the figure is cleared. The model goes back to
        // a pool, so whoever gets it next would inherit anything not undone.
        avatar.SetRenderRim(true);
        Assert.True(skin.SharedMaterial!.HasKeyword(RendererFade.RimKeyword));
        avatar.SetRenderEnable(canRender: false, isForce: false);
        AvatarManager.instance.ClearAvatar(avatar);
        Settle();
        Assert.True(skin is { IsDestroyed: false, Enabled: true, Overrides: null, SharedMaterial: { Kind.Blend: EBlend.Opaque, Keywords.Count: 0 } });
    }

    [Fact]
    public void In_a_battle_a_far_body_is_one_mesh_that_lies_where_its_parts_would()
    {
        var actor = TestBattle.Training().Player.Actor;
        Settle();
        // At 30 metres exactly one renderer has triangles, and this is the merged body that the
        // later steps follow.
        var whole = Assert.Single(Shown(metres: 30));
        var near = Corners(metres: 0);
        var far = Corners(metres: 30);

        // While faded, the merged renderer is out of the near view, yet the corners at both
        // distances must be the same as before.
        actor.SetRenderAlpha(0.5f);
        Assert.DoesNotContain(whole, Shown(metres: 0));
        Assert.Equal(near, Corners(metres: 0));
        Assert.Equal(far, Corners(metres: 30));

        actor.SetRenderAlpha(1);
        actor.avatar!.ChangePartAsync(Helmet, null);
        Settle();
        // The helmet must go into the same renderer, with other corners, and not into a second one
        // beside it.
        Assert.Same(whole, Assert.Single(Shown(metres: 30)));
        Assert.NotEqual(far, Corners(metres: 30));
        actor.SetRenderable(false);
        Assert.Empty(Shown(metres: 0));

        // A renderer without a mesh drops out by itself, because comparing null with 0 gives
        // false.
        List<SkinnedMeshRenderer> Shown(float metres) =>
            actor.SceneObject.GetAllInChildren<SkinnedMeshRenderer>().FindAll(skin => skin.IsRunning && skin.Mesh?.At(metres).Triangles.Length > 0);

        // Describes each triangle corner by bone, position and colour. Sorting makes the lists
        // comparable however the corners are spread over renderers.
        List<string> Corners(float metres) =>
        [
            .. from skin in Shown(metres)
               let mesh = skin.Mesh!.At(metres)
               from corner in mesh.Triangles
               let text = $"{skin.Bones[mesh.Bones[corner]].Name} {mesh.Vertices[corner]} {mesh.Colors[corner]}"
               orderby text
               select text,
        ];
    }

    [Fact]
    public void A_part_that_arrives_while_the_body_is_hidden_never_shows()
    {
        var avatar = Dress([Body, Face, Jacket]);
        Settle();
        avatar.SetRenderEnable(canRender: false, isForce: false);
        avatar.ChangePartAsync(Helmet, Count());
        // Stops at the first frame in which anything is drawn, so that even a brief flash of the
        // helmet is caught.
        TestBattle.RunUntil(() => completions == 2 || Drawn() != "", "the helmet");
        Assert.Equal("", Drawn());
    }
}
