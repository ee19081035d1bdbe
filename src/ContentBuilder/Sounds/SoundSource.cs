/*
 * Builds the bytes of a sound, from a recording or from a text that is rendered to a track. Render
 * calls itself through RenderUsed, for a sound that is the base of another or one of its layers,
 * and hands the Variation down, multiplied on the way. Each level mixes its layers first, then
 * applies drive, echo and room, and sets the peak last. The stack of open sources is shared by all
 * levels.
 */
using Tavrin.ContentBuilder.Build;
using Tavrin.ContentBuilder.Text;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Sounds;

/// <summary>Recorded sounds, and sounds described as layers of simple waves and of other sounds.</summary>
sealed class SoundSource(BuildInput input)
{
    const float UsualVolume = 0.8f, LongestSeconds = 600;
    /// <summary>Keeps the noises of a sound's layers apart.</summary>
    const int SeedsALayer = 1009;

    /// <summary>
    /// Paths being rendered, outermost first. They reveal a sound that uses itself, and their
    /// number goes into the seeds and tells Render whether another sound is waiting for it.
    /// </summary>
    readonly Stack<string> open = [];

    public static byte[] BuildRecorded(BuildInput input) => new SoundFormat().ToBytes(OggFile.Read(input.ReadBytes()));

    public static byte[] BuildDescribed(BuildInput input)
    {
        var (track, _) = new SoundSource(input).Render(input.Path, Variation.None);
        return new SoundFormat().ToBytes(OggFile.Encode(track));
    }

    (Track Track, float Volume) Render(string source, Variation outer)
    {
        var text = input.ReadText(source);
        text.AllowOnly("use", "pitch", "stretch", "seed", "length", "volume", "loops", "drive", "echo", "room", "layers");
        var variation = outer.And(text);
        // This must come before RenderUsed, which looks for its source among the open ones.
        open.Push(source);
        var (track, usedVolume) = text["use"] is { } used ? RenderUsed(used, variation) : (NewTrack(text, variation), UsualVolume);
        if (text["use"] != null && (text["length"] ?? text["loops"]) is { } own) throw own.Error("This comes from the sound that is used; 'stretch' makes it longer.");
        // The first layer of the outermost sound adds 1 * 1009 to the seed, its second 2 * 1009.
        // The gap leaves room for the 1 that SoundLayer adds at each start.
        foreach (var (index, layer) in (text["layers"]?.Items ?? []).Index())
            AddLayer(track, layer, variation with { Seed = variation.Seed + (index + open.Count) * SeedsALayer });
        // Closed before Finish, so that a count above 0 means an outer sound. A used sound then
        // peaks at 1 and only reports its volume, which the outer one takes if it names none.
        open.Pop();

        if (text["drive"] is { } drive) track.Drive(drive.Float());
        if (text["echo"] is { } echo) AddEcho(track, echo);
        if (text["room"] is { } room) AddRoom(track, room);
        track.Finish(open.Count > 0 ? 1 : text["volume"]?.Float() ?? usedVolume);
        return (track, text["volume"]?.Float() ?? usedVolume);
    }

    static Track NewTrack(TextNode text, Variation variation)
    {
        var length = text["length"] ?? throw text.Error("A sound has a 'length' in seconds.");
        // The limit holds for the written length, before it is stretched.
        if (length.Float() is <= 0 or > LongestSeconds) throw length.Error($"A sound lasts up to {LongestSeconds} seconds.");
        if (text["layers"] == null) throw text.Error("A sound has 'layers'.");
        return new Track(length.Float() * variation.Stretch, text["loops"]?.Bool() ?? false);
    }

    static void AddEcho(Track track, TextNode text)
    {
        var echo = text.Vector2();
        // With a share below 1, each echo is softer than the one before.
        if (echo is not { X: > 0, Y: >= 0 and < 1 }) throw text.Error("An echo is [seconds, a share below 1].");
        track.Echo(echo.X, echo.Y);
    }

    static void AddRoom(Track track, TextNode text)
    {
        var room = text.Vector3();
        if (room is not { X: > 0 and < 10, Y: > 0, Z: > 0 }) throw text.Error("A room is [seconds up to 10, loudness, hertz].");
        track.Answer(new Room(room.X, room.Z), room.Y);
    }

    void AddLayer(Track track, TextNode layer, Variation variation)
    {
        if (layer["use"] is not { } used)
        {
            SoundLayer.AddTo(track, layer, variation);
            return;
        }
        layer.AllowOnly("use", "pitch", "stretch", "seed", "at", "volume");
        // Rendered once for all starts. Its reported volume is dropped, as Track.Add sets the peak
        // from this layer's volumes, 1 if there are none. The layer's own stretch lengthens the
        // samples but does not move the starts.
        var samples = RenderUsed(used, variation.And(layer)).Track.Samples;
        var volumes = SoundLayer.VolumesOf(layer);
        foreach (var (index, start) in SoundLayer.StartsOf(layer, variation).Index()) track.Add(samples, start, volumes[index % volumes.Length]);
    }

    (Track Track, float Volume) RenderUsed(TextNode path, Variation variation)
    {
        var source = input.Asset(path, typeof(AudioClip));
        if (Path.GetExtension(source) != ".sound") throw path.Error("Only a described sound can be used.");
        // If A uses B and B uses A, the second A is still open and ends the round here.
        return open.Contains(source) ? throw path.Error($"'{path.Text}' uses itself.") : Render(source, variation);
    }
}
