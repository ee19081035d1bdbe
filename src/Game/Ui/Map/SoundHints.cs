/*
 * Draws the state of a SoundHintRing as images around the player's arrow. updateAudioImg feeds
 * heard sounds into the ring, which settles conflicts between them, and Update shows what is left
 * and then lets the ring's time run. Update is meant for each frame, as it passes on the frame's
 * time.
 */
using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>Shows around the player's arrow from where steps, vehicles and shots are heard. Nearer ones are brighter.</summary>
sealed class SoundHints(SceneObject root)
{
    const float SectorDegrees = 360f / SoundHintRing.Sectors;

    /// <summary>By <see cref="MapAudioType"/>.</summary>
    static readonly string[] templates = ["footIns", "carIns", "fireIns", "silenceIns"];

    readonly SoundHintRing ring = new();

    /// <summary>By sector and kind, each made when it is first needed.</summary>
    readonly SceneObject?[,] ImgPool = new SceneObject?[SoundHintRing.Sectors, templates.Length];

    public UiRect Root { get; } = root.Rect!;

    public void updateAudioImg(Dictionary<int, MapAlphaType>? sectors, MapAudioType type)
    {
        // Sounds heard while the root is hidden are dropped, not kept for later.
        if (sectors == null || !Root.SceneObject.Active) return;
        foreach (var (sector, level) in sectors) ring.Hear(sector, level, type);
    }

    public void Update()
    {
        for (var sector = 0; sector < SoundHintRing.Sectors; sector++)
        {
            var hint = ring.At(sector);
            // Without a hint the comparison is false for every kind, so the whole sector goes
            // dark.
            for (var kind = 0; kind < templates.Length; kind++) ImgPool[sector, kind]?.Active = (int?)hint?.Type == kind;
            if (hint is not var (type, level)) continue;
            var shown = ImgPool[sector, (int)type] ??= instanceImgIns(sector, type);
            shown.Child(0).Get<Image>()!.SetAlpha(AlphaOf(level));
        }
        // Comes after the drawing, so that even a long frame shows a new hint once.
        ring.Pass(Time.Delta);
    }

    static float AlphaOf(MapAlphaType level) => level switch
    {
        MapAlphaType.LOW => 0.6f,
        MapAlphaType.MIDDLE => 0.8f,
        MapAlphaType.HIGHT => 1,
        _ => 0,
    };

    SceneObject instanceImgIns(int sector, MapAudioType type)
    {
        var hint = Root.SceneObject.Node(templates[(int)type]).Instantiate(Root.SceneObject);
        // Twelve sectors make 30 degrees each, so sector 3 is turned to 90.
        hint.Transform.TurnTo(sector * SectorDegrees);
        hint.Active = true;
        return hint;
    }
}
