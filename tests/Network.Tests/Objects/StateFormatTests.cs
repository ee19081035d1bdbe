/*
 * Pins down the bytes in which object state, collection changes and owner state travel, and how
 * collections apply them on arrival. The server tests spawn from a template, run a frame and
 * compare the hex text recorded for one client, while the collection tests feed bytes to ReadAll
 * and ReadChanges without a server. Numbers are written low byte first, so 02000000 is 2. Tests
 * about later changes first run a frame and take or clear the messages, so that the spawn is not
 * mistaken for a change.
 */
using Tavrin.Engine;

namespace Tavrin.Network.Tests;

/// <summary>The state of an object on the wire, as one client is sent it.</summary>
public class StateFormatTests
{
    const string None = "0000000000000000";

    [Fact]
    public void Each_class_level_writes_the_whole_mask()
    {
        using var server = new TestServer();
        var client = server.AddRecorder();
        var lantern = server.Spawn(Templates.Lantern).SceneObject.Get<Lantern>()!;
        server.Frame();
        // Two empty collections, each with its count of contained changes; lit and health; oil and bearer.
        var spawn = Assert.Single(client.Take("SpawnMessage"));
        // The length 0x1D is 29: eight bytes for each empty collection, one for lit, and four each
        // for health (0x64 is 100), oil and bearer.
        Assert.EndsWith("00" + "1D000000" + None + None + "0064000000" + "00000000" + "00000000", spawn);

        // Health is 100 already, so its bit stays clear and the mask is 5, bits 0 and 2, for lit
        // and oil. The mask stands before the values of either class level, which makes 8 + 8 + 1
        // + 8 + 4 = 29 bytes again.
        lantern.IsLit = true;
        lantern.Oil = 7;
        lantern.Health = 100;
        server.Frame();
        Assert.Equal(["02000000" + "00" + "1D000000" + None + "0500000000000000" + "01" + "0500000000000000" + "07000000"], client.Take("StateMessage"));

        // Oil is 7 already, so nothing is marked as changed and the frame sends no message.
        lantern.Oil = 7;
        server.Frame();
        Assert.Empty(client.Messages);
    }

    [Fact]
    public void Collections_send_their_changes_in_order()
    {
        using var server = new TestServer();
        var client = server.AddRecorder();
        var lamp = server.Spawn(Templates.Lantern).SceneObject.Get<Lantern>()!;
        lamp.Votes["a"] = 5;
        var gift = new Gift();
        lamp.Gifts.Add(gift);
        server.Frame();
        client.Messages.Clear();

        // Setting the value that is there already still counts as a change in a dictionary, unlike
        // in a plain field such as Oil above.
        lamp.Votes["a"] = 5;
        lamp.Votes.Remove("a");
        lamp.Gifts.Resend(0);
        lamp.Gifts.Insert(0, null);
        lamp.Gifts.RemoveAt(1);
        lamp.Gifts.Clear();
        server.Frame();
        // Mask 3 marks both collections. Changes are grouped by collection, so the four of the
        // list come first although the dictionary was changed first. Within a group they keep the
        // order of the calls: 04 sets, 02 inserts, 03 removes and 01 clears for the list, then 03
        // sets and 02 removes for the dictionary.
        var expected = "0300000000000000"
            + "04000000" + "0400000000" + "010000FFFFFFFF" + "0200000000" + "00" + "0301000000" + "01"
            + "02000000" + "03" + "020061" + "05000000" + "02" + "020061" + "05000000"
            + None + None;
        // Two hex digits make a byte, hence the half. X2 fills only the lowest byte of the length,
        // so the expected state must stay below 256 bytes.
        Assert.Equal([$"0200000000{expected.Length / 2:X2}000000{expected}"], client.Take("StateMessage"));
    }

    [Fact]
    public void A_client_skips_the_changes_that_its_state_contains()
    {
        var list = new SyncedList<int>();
        var reported = 0;
        list.Changed += (_, _, _, _) => reported++;
        // Two entries, 5 and 6, and then a 2: so many of the changes still to come are already in
        // this state.
        list.ReadAll(new NetworkReader(Convert.FromHexString("02000000" + "05000000" + "06000000" + "02000000")));
        Assert.Equal([5, 6], list);
        // Of the three additions the first two are skipped and only 7 is added. The single report
        // also shows that ReadAll raises no Changed.
        list.ReadChanges(new NetworkReader(Convert.FromHexString("03000000" + "0005000000" + "0006000000" + "0007000000")));
        Assert.Equal([5, 6, 7], list);
        Assert.Equal(1, reported);
    }

    [Fact]
    public void A_dictionary_keeps_the_order_of_joining()
    {
        var votes = new SyncedDictionary<string, int> { { "c", 1 }, { "a", 2 }, { "b", 3 } };
        // Removing leaves c, b. Setting c keeps its place, while a has left and so joins again at
        // the end.
        votes.Remove("a");
        votes["c"] = 9;
        votes["a"] = 4;
        Assert.Equal(["c", "b", "a"], votes.Keys);
        foreach (var (name, _) in votes) votes.Remove(name);
        Assert.Empty(votes);
    }

    /// <summary>The list changes while the loop is at its 2.</summary>
    [Theory]
    [InlineData(EListChange.RemoveAt, 0, "1234")]
    [InlineData(EListChange.RemoveAt, 1, "1234")]
    [InlineData(EListChange.RemoveAt, 2, "124")]
    [InlineData(EListChange.Insert, 1, "1234")]
    [InlineData(EListChange.Insert, 2, "12934")]
    [InlineData(EListChange.Clear, 0, "12")]
    public void A_loop_meets_each_entry_of_a_changing_list_once(EListChange change, int index, string expected)
    {
        var list = new SyncedList<int> { 1, 2, 3, 4 };
        var met = "";
        // The loop's place follows the entries. Removing index 0 or 1 shifts the rest down and 3
        // still comes next, an insert at 1 lies behind the loop and is not met, and one at 2 is
        // met next, giving 12934. Once the 2 is removed the search yields 0, which equals no
        // entry, so the change is not made again.
        foreach (var number in list)
        {
            met += number;
            // The search is a loop within the loop.
            if (number != list.FirstOrDefault(static each => each == 2)) continue;
            if (change == EListChange.RemoveAt) list.RemoveAt(index);
            else if (change == EListChange.Insert && !list.Contains(9)) list.Insert(index, 9);
            else if (change == EListChange.Clear) list.Clear();
        }
        Assert.Equal(expected, met);
    }

    [Theory]
    [InlineData("00" + "07000000", "567")]
    [InlineData("01", "")]
    [InlineData("02" + "01000000" + "07000000", "576")]
    [InlineData("03" + "00000000", "6")]
    [InlineData("04" + "01000000" + "07000000", "57")]
    public void A_client_applies_each_change_of_a_list_though_a_listener_fails(string change, string expected)
    {
        var list = new SyncedList<int> { 5, 6 };
        list.Join(new SceneObject("lamp").Add<Lamp>(), 0);
        list.Changed += static (_, _, _, _) => throw new InvalidOperationException("on purpose");
        // Two changes: the one under test and an addition of 9. The 9 at the end shows that
        // reading goes on after the listener threw, and that the first change took exactly its own
        // bytes. For example, 02 01000000 07000000 inserts 7 at index 1 and gives 576.
        list.ReadChanges(new NetworkReader(Convert.FromHexString("02000000" + change + "00" + "09000000")));
        Assert.Equal(expected + "9", string.Concat(list));
        Assert.Contains(GameWorld.TakeErrors(), static error => error.Contains("on purpose"));
    }

    [Fact]
    public void A_client_empties_a_dictionary_that_was_cleared()
    {
        var votes = new SyncedDictionary<string, int> { { "a", 1 } };
        votes.ReadChanges(new NetworkReader(Convert.FromHexString("01000000" + "01")));
        Assert.Empty(votes);
    }

    [Fact]
    public void An_owner_gets_the_changes_for_all_and_his_own_in_one_message()
    {
        using var server = new TestServer();
        var client = server.AddRecorder();
        var chest = server.Spawn(Templates.Chest);
        chest.AssignOwner(client);
        server.Frame();
        client.Messages.Clear();

        // The gift is state for everyone and the coins are for the owner alone. Both change in the
        // same frame and must share a message.
        chest.SceneObject.Get<Lamp>()!.Gifts.Add(null);
        chest.SceneObject.Get<Purse>()!.Coins = 3;
        server.Frame();
        Assert.Single(client.Take("StateMessage"));
    }

    [Fact]
    public void Clients_cannot_call_what_runs_on_clients()
    {
        using var server = new TestServer();
        var client = server.AddRecorder();
        server.Spawn(Templates.Lantern).AssignOwner(client);
        foreach (var call in new byte[] { 1, 2 })
        {
            // Length 8, the id 0xDB32 of CallMessage, object 2, component 0 and the number of the
            // call.
            byte[] packet = [8, 0, 0x32, 0xDB, 2, 0, 0, 0, 0, call];
            NetworkServer.Receive(client, packet, 0, packet.Length);
        }
        Assert.Equal(["RPC Rpc_Flicker called on server.", "TargetRPC Target_Whisper called on server."], GameWorld.TakeErrors());
        // Such a call is refused with an error, but does not cost the client its connection.
        Assert.Equal(0, client.Closings);
    }

    [Fact]
    public void A_new_owner_gets_the_whole_state_and_no_changes_that_led_to_it()
    {
        using var server = new TestServer();
        var client = server.AddRecorder();
        var chest = server.Spawn(Templates.Chest);
        var purse = chest.SceneObject.Get<Purse>()!;
        purse.Debts.Add(5);
        purse.Debts.Add(6);
        server.Frame();
        client.Messages.Clear();

        // The removal is still unsent when the owner changes. The new owner's state already lacks
        // the 6, so the removal must not follow it, or it would be applied twice.
        purse.Debts.RemoveAt(1);
        chest.AssignOwner(client);
        server.Frame();
        // The component's place and length; one debt, no contained changes, no coins.
        var state = "01" + "10000000" + "01000000" + "05000000" + "00000000" + "00000000";
        Assert.Single(client.Messages);
        Assert.Equal(["02000000" + "01" + state], client.Take("OwnerMessage"));
    }

    [Fact]
    public void A_closed_connection_owns_nothing()
    {
        using var server = new TestServer();
        var client = server.AddRecorder();
        var lantern = server.Spawn(Templates.Lantern);
        client.MarkClosed();
        lantern.AssignOwner(client);
        Assert.Null(lantern.Owner);
    }

    [Fact]
    public void A_component_may_refuse_its_owner()
    {
        using var server = new TestServer();
        var client = server.AddRecorder();
        var lantern = server.Spawn(Templates.Lantern);
        lantern.AssignOwner(client);
        // Locked comes first, while the oil is still 0, so that a command let through by mistake
        // would show.
        foreach (var isLocked in new[] { true, false })
        {
            lantern.SceneObject.Get<Lantern>()!.IsLocked = isLocked;
            // Length 12, the id 0x5633 of CommandMessage, object 2, component 0, command 0 and the
            // amount 0x64, which is 100.
            var fill = Convert.FromHexString("0C00" + "3356" + "02000000" + "00" + "00" + "64000000");
            NetworkServer.Receive(client, fill, 0, fill.Length);
            Assert.Equal(isLocked ? 0 : 100, lantern.SceneObject.Get<Lantern>()!.Oil);
        }
    }
}
