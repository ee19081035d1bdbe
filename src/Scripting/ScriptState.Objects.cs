using System.Runtime.InteropServices;

namespace Tavrin.Scripting;

/// <summary>
/// Program objects in the hands of the scripts. Each has a slot here, which keeps it alive, and a userdata there,
/// which names the slot. The same object is the same userdata for as long as a script holds it.
/// </summary>
public sealed partial class ScriptState
{
    readonly Dictionary<object, int> slotOf = new(ReferenceEqualityComparer.Instance);
    readonly List<Slot> slots = [default];
    readonly Stack<int> freeSlots = [];
    int wrappers;

    /// <param name="Value">The object.</param>
    /// <param name="Wrappers">
    /// Its userdata. There can be several: a dropped one is collected later than a new one is made.
    /// </param>
    readonly record struct Slot(object? Value, int Wrappers);

    internal unsafe void PushObject(object value)
    {
        ref var known = ref CollectionsMarshal.GetValueRefOrAddDefault(slotOf, value, out var exists);
        var stack = Stack;
        Lua.RawGet(stack, Lua.Registry, wrappers);
        if (exists)
        {
            Lua.RawGet(stack, -1, known);
            if (Lua.TypeOf(stack, -1) == ELuaType.Userdata)
            {
                Lua.Remove(stack, -2);
                return;
            }
            Lua.Pop(stack);
        }
        else
        {
            known = freeSlots.Count > 0 ? freeSlots.Pop() : slots.Count;
            if (known == slots.Count) slots.Add(default);
        }

        // Counted before anything is allocated: that may collect an older userdata of the same object.
        var slot = known;
        slots[slot] = new Slot(value, slots[slot].Wrappers + 1);
        *(UserdataHeader*)Lua.NewUserdata(stack, (nuint)sizeof(UserdataHeader)) = UserdataHeader.ForObject(slot);
        Lua.RawGet(stack, Lua.Registry, GetMetatable(value.GetType()));
        Lua.SetMetatable(stack, -2);
        Lua.PushCopy(stack, -1);
        Lua.RawSet(stack, -3, slot);
        Lua.Remove(stack, -2);
    }

    /// <summary>What of the program lies at a place of the stack; null when it is something else.</summary>
    internal unsafe UserdataHeader* GetHeader(int index)
    {
        var header = (UserdataHeader*)Lua.ToUserdata(Stack, index);
        return header != null && Lua.Length(Stack, index) >= (nuint)sizeof(UserdataHeader) && header->IsOurs ? header : null;
    }

    internal unsafe object? GetObject(int index) => GetHeader(index) is var header && header != null && header->Slot > 0 ? slots[header->Slot].Value : null;

    /// <summary>Changes the boxed struct that a userdata stands for.</summary>
    internal unsafe void ReplaceObject(int index, object value)
    {
        var slot = GetHeader(index)->Slot;
        slotOf.Remove(slots[slot].Value!);
        slotOf[value] = slot;
        slots[slot] = slots[slot] with { Value = value };
    }

    /// <summary>Gives the objects of a type that scripts hold the metatable that is right for them now.</summary>
    void DescribeAgain(Type type)
    {
        for (var slot = 1; slot < slots.Count; slot++)
        {
            if (!type.IsInstanceOfType(slots[slot].Value)) continue;
            var top = Lua.GetTop(Stack);
            Lua.RawGet(Stack, Lua.Registry, wrappers);
            Lua.RawGet(Stack, -1, slot);
            if (Lua.TypeOf(Stack, -1) == ELuaType.Userdata)
            {
                Lua.RawGet(Stack, Lua.Registry, GetMetatable(slots[slot].Value!.GetType()));
                Lua.SetMetatable(Stack, -2);
            }
            Lua.SetTop(Stack, top);
        }
    }

    void OpenObjects()
    {
        Lua.NewTable(main);
        Lua.NewTable(main, 0, 1);
        Lua.PushText(main, "__mode");
        Lua.PushText(main, "v");
        Lua.RawSet(main, -3);
        Lua.SetMetatable(main, -2);
        wrappers = Lua.Ref(main, Lua.Registry);
    }

    /// <summary>A script has let go of a userdata.</summary>
    static unsafe int ReleaseObject(ScriptState state)
    {
        var header = state.GetHeader(1);
        if (header == null || header->Slot == 0) return 0;
        var index = header->Slot;
        *header = default;
        var slot = state.slots[index];
        if (slot.Wrappers > 1)
        {
            state.slots[index] = slot with { Wrappers = slot.Wrappers - 1 };
            return 0;
        }
        state.slotOf.Remove(slot.Value!);
        state.slots[index] = default;
        state.freeSlots.Push(index);
        return 0;
    }
}
