using System.Runtime.InteropServices;

namespace Tavrin.Scripting;

/// <summary>Keeps the program's objects alive for as long as a userdata names their slot. Slot 0 is never given out.</summary>
sealed class ObjectSlots
{
    readonly Dictionary<object, int> slotOf = new(ReferenceEqualityComparer.Instance);
    readonly List<Slot> slots = [default];
    readonly Stack<int> freeSlots = [];

    /// <param name="Value">The object.</param>
    /// <param name="Wrappers">
    /// Its userdata. There can be several: a dropped one is collected later than a new one is made.
    /// </param>
    readonly record struct Slot(object? Value, int Wrappers);

    /// <summary>One more than the highest slot.</summary>
    public int Count => slots.Count;

    /// <summary>Null for a free slot.</summary>
    public object? this[int slot] => slots[slot].Value;

    /// <summary>The slot of an object; a new one if it had none.</summary>
    public int SlotOf(object value, out bool wasKnown)
    {
        ref var slot = ref CollectionsMarshal.GetValueRefOrAddDefault(slotOf, value, out wasKnown);
        if (wasKnown) return slot;
        slot = freeSlots.Count > 0 ? freeSlots.Pop() : slots.Count;
        if (slot == slots.Count) slots.Add(default);
        slots[slot] = new Slot(value, Wrappers: 0);
        return slot;
    }

    public void AddWrapper(int slot) => slots[slot] = slots[slot] with { Wrappers = slots[slot].Wrappers + 1 };

    /// <summary>The slot is free once its last userdata has gone.</summary>
    public void RemoveWrapper(int slot)
    {
        var (value, wrappers) = slots[slot];
        if (wrappers > 1)
        {
            slots[slot] = new Slot(value, wrappers - 1);
            return;
        }
        slotOf.Remove(value!);
        slots[slot] = default;
        freeSlots.Push(slot);
    }

    public void Replace(int slot, object value)
    {
        slotOf.Remove(slots[slot].Value!);
        slotOf[value] = slot;
        slots[slot] = slots[slot] with { Value = value };
    }
}
