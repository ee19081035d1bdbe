namespace Tavrin.Network.Tests;

/// <summary>The state of an object on the wire, as one client is sent it.</summary>
public class StateFormatTests
{
    const string None = "0000000000000000";

    [Fact]
    public void Each_class_level_writes_the_whole_mask()
    {
        using var server = new TestServer();
        var client = AddRecorder(server);
        var lantern = server.Spawn(Templates.Lantern).SceneObject.Get<Lantern>()!;
        server.Frame();
        // Two empty collections, each with its count of contained changes; lit and health; oil and bearer.
        var spawn = Assert.Single(client.Take("SpawnMessage"));
        Assert.EndsWith("00" + "1D000000" + None + None + "0064000000" + "00000000" + "00000000", spawn);

        lantern.IsLit = true;
        lantern.Oil = 7;
        lantern.Health = 100;
        server.Frame();
        Assert.Equal(["02000000" + "00" + "1D000000" + None + "0500000000000000" + "01" + "0500000000000000" + "07000000"], client.Take("StateMessage"));

        lantern.Oil = 7;
        server.Frame();
        Assert.Empty(client.Messages);
    }

    [Fact]
    public void Collections_send_their_changes_in_order()
    {
        using var server = new TestServer();
        var client = AddRecorder(server);
        var lamp = server.Spawn(Templates.Lantern).SceneObject.Get<Lantern>()!;
        lamp.Votes["a"] = 5;
        var gift = new Gift();
        lamp.Gifts.Add(gift);
        server.Frame();
        client.Messages.Clear();

        lamp.Votes["a"] = 5;
        lamp.Votes.Remove("a");
        lamp.Gifts.Resend(0);
        lamp.Gifts.Insert(0, null);
        lamp.Gifts.RemoveAt(1);
        lamp.Gifts.Clear();
        server.Frame();
        var expected = "0300000000000000"
            + "04000000" + "0400000000" + "010000FFFFFFFF" + "0200000000" + "00" + "0301000000" + "01"
            + "02000000" + "03" + "020061" + "05000000" + "02" + "020061" + "05000000"
            + None + None;
        Assert.Equal([$"0200000000{expected.Length / 2:X2}000000{expected}"], client.Take("StateMessage"));
    }

    [Fact]
    public void A_client_skips_the_changes_that_its_state_contains()
    {
        var list = new SyncedList<int>();
        var reported = 0;
        list.Changed += (_, _, _, _) => reported++;
        list.ReadAll(new NetworkReader(Convert.FromHexString("02000000" + "05000000" + "06000000" + "02000000")));
        Assert.Equal([5, 6], list);
        list.ReadChanges(new NetworkReader(Convert.FromHexString("03000000" + "0005000000" + "0006000000" + "0007000000")));
        Assert.Equal([5, 6, 7], list);
        Assert.Equal(1, reported);
    }

    [Fact]
    public void A_dictionary_keeps_the_order_of_joining()
    {
        var votes = new SyncedDictionary<string, int> { { "c", 1 }, { "a", 2 }, { "b", 3 } };
        votes.Remove("a");
        votes["c"] = 9;
        votes["a"] = 4;
        Assert.Equal(["c", "b", "a"], votes.Keys);
        foreach (var (name, _) in votes) votes.Remove(name);
        Assert.Equal(["b"], votes.Keys);
    }

    [Fact]
    public void Clients_cannot_call_what_runs_on_clients()
    {
        using var server = new TestServer();
        var client = AddRecorder(server);
        server.Spawn(Templates.Lantern).AssignOwner(client);
        foreach (var call in new byte[] { 1, 2 })
        {
            byte[] packet = [8, 0, 0x32, 0xDB, 2, 0, 0, 0, 0, call];
            NetworkServer.Receive(client, packet, 0, packet.Length);
        }
        Assert.Equal(["RPC Rpc_Flicker called on server.", "TargetRPC Target_Whisper called on server."], GameWorld.TakeErrors());
        Assert.Equal(0, client.Closings);
    }

    static Recorder AddRecorder(TestServer server)
    {
        var client = new Recorder();
        NetworkServer.Connect(client);
        server.Play(client, "Ann");
        server.Frame();
        client.Messages.Clear();
        return client;
    }
}
