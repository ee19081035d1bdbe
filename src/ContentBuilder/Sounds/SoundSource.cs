using Tavrin.ContentBuilder.Build;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Sounds;

/// <summary>Recorded sounds, and sounds described as layers of simple waves.</summary>
static class SoundSource
{
    const int Rate = 48000;

    public static byte[] BuildRecorded(BuildInput input) => new SoundFormat().ToBytes(OggFile.Read(input.ReadBytes()));

    public static byte[] BuildDescribed(BuildInput input)
    {
        var text = input.ReadText();
        text.AllowOnly("length", "volume", "layers");
        var length = (text["length"] ?? throw text.Error("A sound has a 'length' in seconds.")).Float();
        if (length is <= 0 or > 600) throw text["length"]!.Error("A sound lasts up to 600 seconds.");
        var samples = new float[(int)(length * Rate)];
        foreach (var layer in (text["layers"] ?? throw text.Error("A sound has 'layers'.")).Items) SoundLayer.Read(layer, length).AddTo(samples, Rate);

        // As loud as the text says, whatever the layers add up to.
        var loudest = samples.Max(MathF.Abs);
        var volume = text["volume"]?.Float() ?? 0.8f;
        if (loudest > 0)
            for (var i = 0; i < samples.Length; i++) samples[i] *= volume / loudest;
        return new SoundFormat().ToBytes(OggFile.Read(OggFile.Encode(samples, Rate)));
    }
}
