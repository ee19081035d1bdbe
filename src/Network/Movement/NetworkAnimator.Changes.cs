using Tavrin.Engine;

namespace Tavrin.Network;

/// <summary>What must not be lost, as a row of entries: a parameter, a layer's state or a layer's weight each.</summary>
public sealed partial class NetworkAnimator
{
    enum EEntry : byte { Parameter, State, Weight }

    void CollectChanges()
    {
        for (var i = 0; i < values.Length; i++)
        {
            var parameter = controller!.Parameters[i];
            if (parameter.Type is EParameterType.Float or EParameterType.Trigger) continue;
            var value = Animator!.GetFloat(parameter.Hash);
            if (value == values[i]) continue;
            values[i] = value;
            WriteParameter(i, value);
        }
        for (var i = 0; i < layers.Length; i++)
        {
            var (state, time, weight) = layers[i];
            var now = Target(i);
            // A state that begins again goes back in time.
            if (now.FullHash != state || now.NormalizedTime < time) WriteState(i, now);
            var nowWeight = Animator!.GetLayerWeight(i);
            if (MathF.Abs(nowWeight - weight) > WeightStep || (nowWeight != weight && nowWeight is 0 or 1)) WriteWeight(i, weight = nowWeight);
            layers[i] = (now.FullHash, now.NormalizedTime, weight);
        }
    }

    void WriteChangedFloats()
    {
        for (var i = 0; i < values.Length; i++)
        {
            var parameter = controller!.Parameters[i];
            if (parameter.Type != EParameterType.Float || Animator!.GetFloat(parameter.Hash) is var value && value == values[i]) continue;
            WriteParameter(i, values[i] = value);
        }
    }

    /// <summary>For all, so that the next changes count from it.</summary>
    void WriteAllAnew()
    {
        CollectChanges();
        WriteChangedFloats();
        changes.Clear();
        WriteEverything();
    }

    void WriteEverything()
    {
        for (var i = 0; i < values.Length; i++)
            if (controller!.Parameters[i].Type != EParameterType.Trigger) WriteParameter(i, Animator!.GetFloat(controller.Parameters[i].Hash));
        for (var i = 0; i < layers.Length; i++)
        {
            WriteState(i, Target(i));
            WriteWeight(i, Animator!.GetLayerWeight(i));
        }
    }

    static void WriteParameter(int index, float value)
    {
        changes.WriteByte((byte)EEntry.Parameter);
        changes.WriteByte((byte)index);
        changes.WriteFloat(value);
    }

    void WriteState(int layer, StateInfo state)
    {
        changes.WriteByte((byte)EEntry.State);
        changes.WriteByte((byte)layer);
        changes.WriteByte((byte)Array.IndexOf(states[layer], state.FullHash));
        changes.WriteUInt16(BitConverter.HalfToUInt16Bits((Half)state.NormalizedTime));
    }

    static void WriteWeight(int layer, float weight)
    {
        changes.WriteByte((byte)EEntry.Weight);
        changes.WriteByte((byte)layer);
        changes.WriteFloat(weight);
    }

    void Apply(NetworkReader reader)
    {
        var isKnown = FindAnimator();
        while (reader.Remaining > 0)
        {
            var entry = (EEntry)reader.ReadByte();
            var index = reader.ReadByte();
            var state = entry == EEntry.State ? reader.ReadByte() : 0;
            var value = entry == EEntry.State ? (float)BitConverter.UInt16BitsToHalf(reader.ReadUInt16()) : reader.ReadFloat();
            if (entry > EEntry.Weight) throw new WireException($"{entry} is no entry of an animation.");
            if (!isKnown || !float.IsFinite(value) || index >= (entry == EEntry.Parameter ? values.Length : layers.Length)) continue;
            if (entry == EEntry.Parameter)
            {
                Animator!.SetFloat(controller!.Parameters[index].Hash, value);
                targets[index] = value;
            }
            else if (entry == EEntry.Weight) Animator!.SetLayerWeight(index, value);
            else if (state < states[index].Length) Enter(index, states[index][state], value);
        }
    }

    /// <summary>Our own animator may have got there by itself, on the same parameters.</summary>
    void Enter(int layer, int state, float time)
    {
        var now = Target(layer);
        if (!now.Is(state)) Animator!.CrossFade(state, FadeTime, layer, time);
        else if (now.NormalizedTime > time + 0.5f) Animator!.Play(state, layer, time);
    }

    /// <summary>The state that a layer plays, or blends over to.</summary>
    StateInfo Target(int layer) => Animator!.NextState(layer) is { FullHash: not 0 } next ? next : Animator.CurrentState(layer);
}
