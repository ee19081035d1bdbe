/*
 * Dresses avatarRoot in plain clothes at creation and sorts the ids of the avatar table by part.
 * From then on OnFrame shifts the root by the keys held, while OnDebugGui offers a button for each
 * animation and one for random clothes. The buttons work through the animator, the avatar and the
 * sorted ids, so OnCreated has to run before they have an effect.
 */
using System.Numerics;
using Tavrin.Engine;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Items;

namespace Tavrin.Tools;

/// <summary>A figure that W A S D push about, with buttons for its movements and for clothes at random.</summary>
public sealed class DynamicAvatarTest : Component
{
    const string Idle = "Move_Idle";
    /// <summary>
    /// Parts 0 to 9 take part in the random choice. A part numbered 10 or higher is still grouped
    /// in avatarCfgs but is not picked.
    /// </summary>
    const int LoosePartCount = 10;
    const float StepMetres = 0.1f;
    const float ButtonWidthPixels = 100, ButtonHeightPixels = 60, GapPixels = 10;

    static readonly Rect areaPixels = new(50, 50, 1000, 400);
    static readonly int[] plainClothes = [50000001, 50000019, 50000034, 50000015, 50000016, 50000017, 50000018];
    static readonly string[] animations = [Idle, "Run1", "ShakeHead_Attack", "SuperJump_Back", "Swimming", "ShowFashion_Pants", "ShowFashion_Backdecoration"];
    /// <summary>In two lines, to fit their buttons.</summary>
    static readonly string[] labels = Array.ConvertAll(animations, static name => name.Replace("_", "_\n"));

    /// <summary>
    /// Has to be set before the component is created, as OnCreated reads it without a check.
    /// </summary>
    public SceneObject avatarRoot = null!;

    readonly Dictionary<int, List<int>> avatarCfgs = [];
    Animator? animator;
    AvatarChar? avatar;
    Vector3 tempVec;

    public void playAnimation(string name)
    {
        animator?.Play(Idle);
        animator?.Play(name);
    }

    /// <summary>
    /// A part without rows adds no id, so fewer than ten may be passed on.
    /// </summary>
    public void randomAvatar() => avatar?.CoverAllParts(PickClothes(avatarCfgs), null);

    /// <summary>One id for each loose part. Of several, the last is never drawn.</summary>
    public static int[] PickClothes(Dictionary<int, List<int>> idsByPart) =>
    [
        .. from part in Enumerable.Range(0, LoosePartCount)
           where idsByPart.ContainsKey(part)
           select idsByPart[part][Randoms.Range(0, idsByPart[part].Count - 1)],
    ];

    protected override void OnCreated()
    {
        animator = avatarRoot.Get<Animator>();
        foreach (var rows in Configs.Avatar.Values.GroupBy(static row => row.Part)) avatarCfgs[rows.Key] = [.. rows.Select(static row => row.ID)];
        // The resources are started before the avatar is made, and only if nothing else has
        // started them.
        if (!ResManager.IsInit) ResManager.Init(null);
        avatar ??= AvatarManager.instance.CreateAvatarByAvatarRoot(avatarRoot, plainClothes, ELayer.Default, null, underBattle: false);
    }

    protected override void OnFrame()
    {
        tempVec = avatarRoot.Transform.Position;
        // The step is made once a frame and not scaled by time, so 60 frames move the figure 6
        // metres. W and S change its height, not its depth.
        tempVec.X += Step(EKey.A, EKey.D);
        tempVec.Y += Step(EKey.W, EKey.S);
        avatarRoot.Transform.Position = tempVec;
    }

    protected override void OnDebugGui()
    {
        using var area = GuiPixels.Area(areaPixels);
        using (DebugGui.Row())
        {
            // Both arrays share their index: the label carries a line break, while the animator
            // needs the plain name.
            for (var i = 0; i < animations.Length; i++)
                if (Button(labels[i])) playAnimation(animations[i]);
        }
        DebugGui.Space(GuiPixels.Length(GapPixels));
        if (Button("随机时装")) randomAvatar();
    }

    /// <summary>
    /// When both keys are held, the first one wins.
    /// </summary>
    static float Step(EKey more, EKey less) => Input.IsDown(more) ? StepMetres : Input.IsDown(less) ? -StepMetres : 0;

    static bool Button(string text) => DebugGui.Button(text, GuiPixels.Length(ButtonWidthPixels), GuiPixels.Length(ButtonHeightPixels));
}
