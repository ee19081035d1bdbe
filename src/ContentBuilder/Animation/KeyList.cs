using System.Numerics;
using Tavrin.ContentBuilder.Text;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Animation;

/// <summary>What somebody wrote of one movement: [0, 90, 0], or by seconds { 0: [0, 0, 0], 0.5: [0, 90, 0] }.</summary>
sealed class KeyList
{
    public List<float> Times { get; } = [];
    public List<Vector3> Values { get; } = [];
    public int Count => Times.Count;
    public float End => Times[^1];

    public static KeyList Read(TextNode text)
    {
        var keys = new KeyList();
        if (text.IsList) keys.Add(0, text.Vector3());
        else
            foreach (var (time, value) in text.Entries) keys.Add(time, value.Vector3());
        return keys.Count > 0 ? keys : throw text.Error("A movement has a value at least.");
    }

    public void Add(TextNode time, Vector3 value)
    {
        if (Count > 0 && time.Float() <= End) throw time.Error("Times go up.");
        Add(time.Float(), value);
    }

    public void Stretch(float factor)
    {
        for (var i = 0; i < Count; i++) Times[i] *= factor;
    }

    /// <summary>The value at a time. In a clip that loops, the last key leads to the first.</summary>
    public Vector3 At(float time, float length, bool loops, bool isSmooth)
    {
        if (loops) time = Maths.Repeat(time, length);
        var next = Times.FindIndex(t => t > time);
        // Before the first key and after the last one the neighbour lies in another round.
        if (next < 0) next = Count;
        var (from, to) = (Key(next - 1), Key(next));
        if (from.Time >= to.Time) return from.Value;
        var part = (time - from.Time) / (to.Time - from.Time);
        if (!isSmooth) return Vector3.Lerp(from.Value, to.Value, part);
        var span = to.Time - from.Time;
        return Hermite(from.Value, Slope(Key(next - 2), from, to) * span, to.Value, Slope(from, to, Key(next + 1)) * span, part);

        (float Time, Vector3 Value) Key(int index)
        {
            // A last key at the very end stands for the first.
            var count = loops && End >= length - 1e-4f ? Count - 1 : Count;
            if (!loops || count == 0) return (Times[Math.Clamp(index, 0, Count - 1)], Values[Math.Clamp(index, 0, Count - 1)]);
            var round = (int)MathF.Floor((float)index / count);
            return (Times[index - round * count] + round * length, Values[index - round * count]);
        }
    }

    /// <summary>Through a key without overshooting: level where a value turns back or rests, never much steeper than either side.</summary>
    static Vector3 Slope((float Time, Vector3 Value) before, (float Time, Vector3 Value) key, (float Time, Vector3 Value) after)
    {
        var (coming, going) = (Slope(before, key), Slope(key, after));
        var steepest = 3 * Vector3.Min(Vector3.Abs(coming), Vector3.Abs(going));
        var goesOn = Vector3.GreaterThan(coming * going, Vector3.Zero);
        return Vector3.ConditionalSelect(goesOn, Vector3.Clamp(Slope(before, after), -steepest, steepest), Vector3.Zero);
    }

    static Vector3 Slope((float Time, Vector3 Value) from, (float Time, Vector3 Value) to) =>
        to.Time > from.Time ? (to.Value - from.Value) / (to.Time - from.Time) : Vector3.Zero;

    static Vector3 Hermite(Vector3 a, Vector3 slopeA, Vector3 b, Vector3 slopeB, float t)
    {
        var (t2, t3) = (t * t, t * t * t);
        return a * (2 * t3 - 3 * t2 + 1) + slopeA * (t3 - 2 * t2 + t) + b * (3 * t2 - 2 * t3) + slopeB * (t3 - t2);
    }

    void Add(float time, Vector3 value)
    {
        Times.Add(time);
        Values.Add(value);
    }
}
