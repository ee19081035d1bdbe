/*
 * Turns what an action changes into one line of text that a test can compare. ChangesOf first
 * empties what is pending, takes a snapshot with Look, runs the action, takes a second snapshot
 * and words the differences, followed by the recorded events and the calls that the guests heard.
 * Look reads the synced members that SyncedOf finds by reflection and adds notes on the player,
 * the others and the network objects. Snapshots hold text made by EntriesOf and TextOf, so two
 * values with the same text count as unchanged. The events list is shared with the caller and is
 * cleared on each run.
 */
using System.Collections;
using System.Numerics;
using System.Reflection;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Items;
using Tavrin.Network;

namespace Tavrin.Battle.Tests.Characters;

/// <summary>Sees what one player's command changes: in all that the server sends of him, in the others, on the ground, and what is called to whom.</summary>
/// <param name="commanded">He, or the soul with which he watches others.</param>
sealed class CommandWitness(CharacterNetCore player, NetworkIdentity commanded, Guest his, Dictionary<string, (CharacterNetCore Player, Guest? Guest)> others, List<string> events)
{
    /// <summary>
    /// DeclaredOnly leaves out inherited members, so SyncedOf has to climb the base types itself.
    /// Static is missing too, and is added where constants are looked up.
    /// </summary>
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>
    /// Shared by all witnesses, as the members of a type do not change; it keeps readers, not
    /// values.
    /// </summary>
    static readonly Dictionary<Type, (string Name, Func<object, object?> Read)[]> synced = [];

    /// <summary>Items are called as the tests' constants are.</summary>
    static readonly Dictionary<int, string> names = new[] { typeof(Arena), typeof(HonestCommandTests) }
        .SelectMany(static type => type.GetFields(Own | BindingFlags.Static)).Where(static field => field is { IsLiteral: true, FieldType: var type } && type == typeof(int))
        .ToDictionary(static field => (int)field.GetRawConstantValue()!, static field => field.Name);

    /// <summary>
    /// Gathered once, when the witness is made; a component added later is not looked at.
    /// </summary>
    readonly List<NetworkComponent> components = commanded.SceneObject.GetAllInChildren<NetworkComponent>(hidden: true);
    /// <summary>
    /// Others without a guest cannot hear, so they are left out and do not count towards "all
    /// hear".
    /// </summary>
    readonly (string Name, Guest Guest)[] listeners = [("he", his), .. others.Where(static other => other.Value.Guest != null).Select(static other => (other.Key, other.Value.Guest!))];

    /// <summary>Empty when nobody would notice anything.</summary>
    public string ChangesOf(Action action)
    {
        // What is still pending goes out first and the calls heard so far are thrown away;
        // otherwise earlier changes would be put down to the action.
        commanded.SendChanges(evenEarly: true);
        Hear();
        events.Clear();
        var before = Look();
        action();
        var changes = new List<string>();
        var after = Look();
        // A key that one snapshot lacks reads as an empty list there, so its entries show as come
        // or gone.
        foreach (var (owner, name) in after.Keys.Union(before.Keys))
        {
            var (old, now) = (before.GetValueOrDefault((owner, name), []), after.GetValueOrDefault((owner, name), []));
            if (old.SequenceEqual(now)) continue;
            // Notes without an owner are never marked unsent; a component's value is, if it
            // changed while the component has nothing to send.
            var isSent = owner is not NetworkComponent component || component.HasChanges;
            // When entries have merely changed places, Difference is empty and the name stands
            // alone, without its trailing space.
            changes.Add($"{(isSent ? "" : "(unsent) ")}{name} {Difference(old, now)}".TrimEnd());
        }
        // Catches components that have something to send though their text is the same, such as a
        // float that went from 0.5 to 0.7 and reads "set" both times.
        foreach (var component in components)
            if (component.HasChanges && SyncedOf(component.GetType()).All(field => before[(component, field.Name)].SequenceEqual(after[(component, field.Name)])))
                changes.Add($"sends {component.GetType().Name} again");
        return string.Join("; ", changes.Concat(events).Concat(Hear()));
    }

    /// <summary>
    /// One entry that replaces another is told by its new text. Otherwise a, b, b turning into b, c
    /// gives "-a -b +c".
    /// </summary>
    static string Difference(string[] old, string[] now) =>
        old.Length == 1 && now.Length == 1 ? now[0] : string.Join(' ', Without(old, now).Select(static gone => $"-{gone}").Concat(Without(now, old).Select(static come => $"+{come}")));

    /// <summary>
    /// Remove takes out one match at a time, so duplicates are counted: two equal things less one
    /// leave one.
    /// </summary>
    static List<string> Without(string[] all, string[] some)
    {
        List<string> left = [.. all];
        foreach (var each in some) left.Remove(each);
        return left;
    }

    /// <summary>
    /// Empties what each guest has been told, so the next call hears only what came since.
    /// </summary>
    List<string> Hear()
    {
        var heard = new List<(string Call, string Who)>();
        foreach (var (name, guest) in listeners)
        {
            guest.Listen();
            heard.AddRange((guest.Told ?? []).Select(call => (call, name)));
            guest.Told = [];
        }
        // Calls are grouped by their text, then by who heard them; a call that came twice to the
        // same guest is named once. With three listeners, X told to all and Y to two of them give
        // "all hear X" and "he and red hear Y".
        return [.. heard.GroupBy(static each => each.Call).Select(call => (call.Key, Who: call.Select(static each => each.Who).Distinct().ToArray()))
            .GroupBy(call => call.Who.Length == listeners.Length ? "all hear" : $"{string.Join(" and ", call.Who)} hear{(call.Who.Length == 1 ? "s" : "")}")
            .Select(static group => $"{group.Key} {string.Join(", ", group.Select(static call => call.Key))}")];
    }

    Dictionary<(object? Owner, string Name), string[]> Look()
    {
        var seen = new Dictionary<(object?, string), string[]>();
        foreach (var component in components)
            foreach (var (name, read) in SyncedOf(component.GetType())) seen[(component, name)] = EntriesOf(read(component));
        var (data, bag) = (player.CharDataOwner, player.ItemNetComp);
        Note("sprints", data.IsOnSprint);
        Note("sneaks", data.IsOnSneak);
        Note("moves", data.IsMove);
        Note("in the air", data.IsOnSky);
        Note("at a wall", data.OnBarrier);
        Note("place", player.Transform.Position);
        // The cast drops the fraction, so a turn within the same degree is no change.
        Note("heading", (int)player.Transform.Euler.Y);
        Note("pin", bag.m_CurGrenade != null);
        Note("wants", bag.m_ItemPickSetting);
        Note("drops worse parts", bag.m_AutoAbandon);
        Note("camera", player.Actor.cameraLocalPosition);
        Note("marks", player.teamModel?.MarkPosData.Select(mark => $"{Who((int)mark.Key)} {mark.Value.MarkPos}"));
        // These names share their keys with the notes above, so none may equal a label such as
        // "place".
        foreach (var (name, (other, _)) in others) Note(name, $"{other.StateComp.CurSubStateType}{(other.CharDataOwner.currentHealth < HonestCommandTests.Health ? " hurt" : "")}");
        // Sorted, so that a new order among the server's objects is not taken for a change.
        seen[(null, "things")] = [.. NetworkServer.Objects.Select(TextOfThing).OfType<string>().Order(StringComparer.Ordinal)];
        return seen;

        void Note(string name, object? value) => seen[(null, name)] = EntriesOf(value);
    }

    /// <summary>Null for players, and for shots that wait in their pool.</summary>
    string? TextOfThing(NetworkIdentity o)
    {
        if (o.Get<Item>() is { } item) return $"{NameOf(item.ItemId)} ×{item.Count} {(item.CheckCanCollect() ? "free" : Who(item.ownerId))}";
        if (o.Get<ProjectileBase>() is { } shot) return shot.fireStart ? shot.GetType().Name : null;
        // Cuts what follows the first underscore or bracket: "Crate_3(Clone)" becomes "Crate".
        return o.Get<CharacterNetCore>() == null ? o.SceneObject.Name.Split('_', '(')[0] : null;
    }

    string Who(int netId) => netId == player.NetId ? "his" : others.FirstOrDefault(other => other.Value.Player.NetId == netId).Key + "'s";

    static (string Name, Func<object, object?> Read)[] SyncedOf(Type type)
    {
        if (synced.TryGetValue(type, out var known)) return known;
        var found = new List<(string, Func<object, object?>)>();
        // Stops below NetworkComponent, so that the members of the base itself are not reported.
        for (var at = type; at != null && at != typeof(NetworkComponent); at = at.BaseType)
        {
            found.AddRange(at.GetProperties(Own).Where(static property => property.GetCustomAttribute<SyncedAttribute>() != null).Select(static property => (property.Name, (Func<object, object?>)property.GetValue)));
            found.AddRange(at.GetFields(Own).Where(static field => typeof(SyncedCollection).IsAssignableFrom(field.FieldType)).Select(static field => (field.Name, (Func<object, object?>)field.GetValue)));
        }
        return synced[type] = [.. found];
    }

    /// <summary>
    /// A string is enumerable too, but must stay one entry. An empty collection has no entries,
    /// while null has one, "none".
    /// </summary>
    static string[] EntriesOf(object? value) => value is IEnumerable and not string ? [.. ((IEnumerable)value).Cast<object>().Select(TextOf)] : [TextOf(value)];

    /// <summary>
    /// The first fitting arm wins, so special cases stand before general ones: string before
    /// IEnumerable, and ids before plain numbers. Vectors are rounded to a tenth, which hides
    /// smaller moves. Pairs are read by reflection because their key and value types differ.
    /// </summary>
    static string TextOf(object? value) => value switch
    {
        null => "none",
        // How much it is, tables say.
        float number => number == 0 ? "0" : "set",
        Vector3 v => $"{v.X:0.#} {v.Y:0.#} {v.Z:0.#}",
        uint netId and > 0 => Item.Find<Item>(netId) is { } item ? NameOf(item.ItemId) : CharacterManager.GetCharacterServer(netId)?.CharData.playerUID ?? "somebody",
        int id and > 10_000_000 => NameOf(id),
        CharEqpItemGun gun => $"{NameOf(gun.ItemID)} {gun.Bullet}{(gun.isActive ? " in hand" : "")}",
        CharItemBase item => $"{NameOf(item.ItemID)} ×{item.Count}",
        ClothesItemData piece => NameOf(piece.ConfigId),
        DisplayData motion => $"{NameOf(motion.displayId)} {motion.count}",
        IkPayload aim => TextOf(aim.Position),
        CharStateModel state => $"{state.CurStateType} {state.CurSubStateType}{(state.SubStateIsSuccess ? " done" : "")}",
        string text => text,
        IEnumerable all => string.Join(',', all.Cast<object>().Select(TextOf)),
        _ when value.GetType() is { IsGenericType: true, Name: "KeyValuePair`2" } pair => $"{TextOf(pair.GetProperty("Key")!.GetValue(value))}:{TextOf(pair.GetProperty("Value")!.GetValue(value))}",
        _ => value.ToString()!,
    };

    static string NameOf(int id) => names.GetValueOrDefault(id) ?? $"{id}";
}
