namespace Tavrin.ContentBuilder.Sounds;

/// <summary>Walls, or a land, that answer a sound: reflections of reflections, which thicken, grow dull and die away.</summary>
sealed class Room
{
    /// <summary>The ways between the walls, as parts of the time that the room rings. None is a multiple of another.</summary>
    static readonly float[] ways = [0.0171f, 0.0233f, 0.0297f, 0.0371f, 0.0437f, 0.0533f, 0.0613f, 0.0719f];

    readonly float[][] lines;
    /// <summary>What is left of the loudness after each way, and what its wall has sent back last.</summary>
    readonly float[] kept, returned;
    readonly float share;
    int at;

    /// <param name="seconds">Until a sound is 60 decibels softer.</param>
    /// <param name="hertz">Each wall swallows what is higher.</param>
    public Room(float seconds, float hertz)
    {
        lines = Array.ConvertAll(ways, way => new float[Math.Max(1, Track.FramesOf(way * seconds))]);
        kept = Array.ConvertAll(ways, static way => MathF.Pow(10, -3 * way));
        returned = new float[ways.Length];
        share = 1 - MathF.Exp(-MathF.Tau * hertz / Track.Rate);
    }

    /// <summary>What comes back, without the sound itself.</summary>
    public float[] Answer(float[] samples, bool loops)
    {
        // What still rings at the end of a loop is heard at its beginning, so that needs a round before.
        if (loops) Pass(samples);
        return Pass(samples);
    }

    float[] Pass(float[] samples) => Array.ConvertAll(samples, Next);

    float Next(float value)
    {
        var (sum, heard) = (0f, 0f);
        for (var i = 0; i < lines.Length; i++)
        {
            returned[i] += (lines[i][at % lines[i].Length] * kept[i] - returned[i]) * share;
            sum += returned[i];
            heard += i % 2 == 0 ? returned[i] : -returned[i];
        }
        // Each way feeds all the others, so that there are ever more of them.
        for (var i = 0; i < lines.Length; i++) lines[i][at % lines[i].Length] = value + returned[i] - sum * 2 / lines.Length;
        at++;
        return heard;
    }
}
