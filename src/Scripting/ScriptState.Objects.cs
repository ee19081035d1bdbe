namespace Tavrin.Scripting;

/// <summary>
/// Program objects in the hands of the scripts. Each has a slot here, which keeps it alive, and a userdata there,
/// which names the slot. The same object is the same userdata for as long as a script holds it.
/// </summary>
public sealed partial class ScriptState
{
    readonly ObjectSlots slots = new();
    int wrappers;

    internal unsafe void PushObject(object value)
    {
        var slot = slots.SlotOf(value, out var wasKnown);
        var stack = Stack;
        Lua.RawGet(stack, Lua.Registry, wrappers);
        if (wasKnown)
        {
            Lua.RawGet(stack, -1, slot);
            if (Lua.TypeOf(stack, -1) == ELuaType.Userdata)
            {
                Lua.Remove(stack, -2);
                return;
            }
            Lua.Pop(stack);
        }

        // Counted before anything is allocated: that may collect an older userdata of the same object.
        slots.AddWrapper(slot);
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

    internal unsafe object? GetObject(int index) => GetHeader(index) is var header && header != null && header->Slot > 0 ? slots[header->Slot] : null;

    /// <summary>Changes the boxed struct that a userdata stands for.</summary>
    internal unsafe void ReplaceObject(int index, object value) => slots.Replace(GetHeader(index)->Slot, value);

    /// <summary>Gives the objects of a type that scripts hold the metatable that is right for them now.</summary>
    void DescribeAgain(Type type)
    {
        for (var slot = 1; slot < slots.Count; slot++)
        {
            if (!type.IsInstanceOfType(slots[slot])) continue;
            var top = Lua.GetTop(Stack);
            Lua.RawGet(Stack, Lua.Registry, wrappers);
            Lua.RawGet(Stack, -1, slot);
            if (Lua.TypeOf(Stack, -1) == ELuaType.Userdata)
            {
                Lua.RawGet(Stack, Lua.Registry, GetMetatable(slots[slot]!.GetType()));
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
        state.slots.RemoveWrapper(header->Slot);
        *header = default;
        return 0;
    }
}
