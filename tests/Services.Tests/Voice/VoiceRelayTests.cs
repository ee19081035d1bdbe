/*
 * Drives the voice relay and its client RelayVoice over connections to the backend of
 * TestServices. The constructor runs anew for each test and sets up one round with Ann and Bob
 * against Cy; Dispose closes the test's lines before the services they talk to. Tests of the relay
 * speak through Line, which sends raw packets and queues the answers from a background task, while
 * tests of RelayVoice run game frames until its events arrive. Heard both empties a line's queue
 * and waits until the relay has handled what that line sent, so the order of Say and Heard calls
 * matters.
 */
using System.Collections.Concurrent;
using Tavrin.Engine;
using Tavrin.Services.Voice;
using Tavrin.Social;

namespace Tavrin.Services.Tests.Voice;

/// <summary>Ann and Bob are a team, and Cy is their enemy.</summary>
public sealed class VoiceRelayTests : IDisposable
{
    const string Duo = "1001-10";

    readonly TestServices services = new(leastHumans: 3);
    readonly List<Line> lines = [];
    readonly TestServices.Client ann, bob, cy;
    readonly string round, team;

    /// <summary>
    /// Three players wish, as many as leastHumans asks for, and all wishes are in before Activate
    /// yields the round's id. Only then can Ann join and learn her team.
    /// </summary>
    public VoiceRelayTests()
    {
        var server = services.NextServer();
        ann = services.LogIn("ann");
        bob = services.LogIn("bob");
        cy = services.LogIn("cy");
        ann.Wish(Duo, "friends");
        bob.Wish(Duo, "friends");
        cy.Wish(Duo);
        round = server.Activate().RoundId!;
        team = ann.Join().TeamId;
    }

    public void Dispose()
    {
        lines.ForEach(static line => line.Own.Close());
        services.Dispose();
    }

    /// <summary>
    /// Expects Joined even for a stranger and for the made-up room "den": who belongs to a room
    /// shows only in who hears its speech.
    /// </summary>
    Line Connect(TestServices.Client player)
    {
        var line = new Line(services.Backend, player.Token);
        lines.Add(line);
        foreach (var room in (string[])[round, team, "den"]) Assert.Equal(EVoicePacket.Joined, line.Join(room, player.Id).Kind);
        return line;
    }

    [Fact]
    public void Speech_reaches_only_those_who_belong_to_its_room_under_its_true_speakers_name()
    {
        var stranger = Connect(services.LogIn("dan"));
        Line anns = Connect(ann), bobs = Connect(bob), cys = Connect(cy);
        stranger.Say(round);
        Assert.Empty(stranger.Heard());
        cys.Say(team);
        cys.Say(round, asUser: ann.Id);
        // Besides checking for silence, this waits until the relay has handled Cy's frames. Ann
        // speaks after that, so Bob's list has a fixed order: Cy in the round, then Ann in the
        // team.
        Assert.Empty(cys.Heard());
        anns.Say(team);
        anns.Say("den");

        // Of Cy's two frames only the one to the round arrives, and under Cy's id although it was
        // sent as Ann's.
        Assert.Equal([(round, cy.Id)], anns.Heard());
        Assert.Equal([(round, cy.Id), (team, ann.Id)], bobs.Heard());
        Assert.Empty(cys.Heard().Concat(stranger.Heard()));

        bob.Cancel();
        anns.Say(team);
        // Ann's line is read first, so her frame has been handled before Bob's list is asked for.
        Assert.Empty(anns.Heard().Concat(bobs.Heard()));
    }

    [Fact]
    public void The_relay_refuses_a_wrong_token_and_a_wrong_name_and_drops_one_who_talks_nonsense()
    {
        Assert.True(new Line(services.Backend, "stolen").Ends());
        var line = Connect(ann);
        Assert.Equal(EVoicePacket.Refused, line.Join("other", bob.Id).Kind);
        line.Own.Send(new(EVoicePacket.Sound, team, Sound: new byte[VoicePacket.MostBytes]));
        Assert.True(line.Ends());
    }

    [Fact]
    public void A_flood_is_cut_to_the_pace_of_speech()
    {
        Line cys = Connect(cy), bobs = Connect(bob);
        // The first 60 frames use up the burst, the next 60 get nothing since no time has passed,
        // and half a second earns enough for all 25, which is a pace of at least 50 a second.
        Assert.Equal(SpeechAllowance.MostFramesAtOnce, HeardOf(frames: 60));
        Assert.Equal(0, HeardOf(frames: 60));
        services.Pass(seconds: 0.5);
        Assert.Equal(25, HeardOf(frames: 25));

        int HeardOf(int frames)
        {
            for (var i = 0; i < frames; i++) cys.Say(round);
            Assert.Empty(cys.Heard());
            return bobs.Heard().Count;
        }
    }

    [Fact]
    public void The_microphone_is_open_only_while_it_is_on_and_is_missed_and_a_broken_frame_ends_no_line()
    {
        var (opened, closed) = (0, 0);
        Microphone.Devices.Add(new Microphone("test", () =>
        {
            Interlocked.Increment(ref opened);
            return new Hum(() => Interlocked.Increment(ref closed));
        }));
        var events = new List<string>();
        var voice = new RelayVoice(() => (services.Backend, ann.Token), new StreamMixer());
        voice.SetCallback(events.Add);
        voice.SetVoiceActivityEvents(true);
        voice.JoinRoom(ann.Id, team);
        // JoinRoom doesn't wait for the relay, so the room can't be spoken to until its event has
        // come.
        Assert.Equal(EVoiceError.NoSuchRoom, voice.SpeakToRoom(team));
        GameWorld.RunUntil(() => events.Contains($"2,0,{team},"));

        voice.SpeakToRoom(team);
        // No frame runs between switching on and off again, so the device must stay unopened, as
        // the count of zero below checks.
        voice.IsMicrophoneMute = false;
        voice.IsMicrophoneMute = true;
        var bobs = Connect(bob);
        // These bytes are no proper frame, yet Bob is still reported as beginning and stopping.
        // Ann's line must outlive them, since the steps below speak over it.
        bobs.Own.Send(new(EVoicePacket.Sound, team, Sound: new byte[] { 255, 255, 255 }));
        GameWorld.RunUntil(() => events.Contains($"{(int)EVoiceEvent.OtherStoppedSpeaking},0,{team},{bob.Id}"));
        Assert.Contains($"{(int)EVoiceEvent.OtherBeganSpeaking},0,{team},{bob.Id}", events);
        Assert.Equal(0, opened);

        // Unmuting opens the device once, pausing closes it, resuming opens it a second time and
        // muting closes it again. Each count is awaited before the next step, and the last check
        // rules out a third opening.
        voice.IsMicrophoneMute = false;
        GameWorld.RunUntil(() => bobs.Heard().Count > 0);
        voice.PauseRooms();
        GameWorld.RunUntil(() => closed == 1);
        voice.ResumeRooms();
        GameWorld.RunUntil(() => opened == 2);
        voice.IsMicrophoneMute = true;
        GameWorld.RunUntil(() => closed == 2);
        Assert.Equal(2, opened);

        // The list is static and holds the test's device, so it is cleared only after that was
        // closed. Unmuting then finds no microphone and must report it.
        Microphone.Devices.Clear();
        voice.IsMicrophoneMute = false;
        GameWorld.RunUntil(() => events.Contains($"{(int)EVoiceEvent.SpeakFailed},{(int)EVoiceError.NoMicrophone},{team},"));
        voice.ShutDown();
    }

    [Fact]
    public void A_line_that_was_lost_is_made_anew_as_often_as_needed_and_who_is_refused_a_room_is_told()
    {
        var backend = services.Backend;
        var events = new List<string>();
        // The function reads the variable backend whenever it is called, so changing it below
        // redirects the next line of the same RelayVoice.
        var voice = new RelayVoice(() => (backend, ann.Token), new StreamMixer());
        voice.SetCallback(events.Add);
        for (var time = 0; time < 2; time++)
        {
            backend = "http://127.0.0.1:1";
            Assert.StartsWith($"{(int)EVoiceEvent.JoinFailed},{(int)EVoiceError.Unreachable},", Join());
            backend = services.Backend;
            Assert.StartsWith($"{(int)EVoiceEvent.Joined},0,", Join());
            voice.LeaveAllRooms();
            // Without this wait the event of leaving could come after Join has cleared the list,
            // and be taken for its answer.
            GameWorld.RunUntil(() => events.Count > 0);
        }
        Assert.StartsWith($"{(int)EVoiceEvent.JoinFailed},{(int)EVoiceError.Refused},", Join(asUser: bob.Id));
        voice.ShutDown();

        string Join(string? asUser = null)
        {
            events.Clear();
            voice.JoinRoom(asUser ?? ann.Id, team);
            GameWorld.RunUntil(() => events.Count > 0);
            var answer = events[0];
            events.Clear();
            return answer;
        }
    }

    sealed class Hum(Action closed) : IRecording
    {
        readonly LoopRecording sound = new([5000, -5000]);

        public bool Read(Span<short> samples) => sound.Read(samples);

        public void Dispose() => closed();
    }

    /// <summary>A client that may send anything.</summary>
    sealed class Line
    {
        static readonly TimeSpan patience = TimeSpan.FromSeconds(60);

        readonly BlockingCollection<VoicePacket> received = [];
        readonly Task run;

        /// <summary>
        /// Run works on a background task and hands over packets through the blocking queue, from
        /// which the test's thread takes them.
        /// </summary>
        public Line(string backend, string token) => run = Task.Run(() => Own.Run(closing => RelayVoice.Open(backend, token, closing), received.Add));

        public VoiceLine Own { get; } = new();

        /// <summary>
        /// Returns the next packet, whatever it is. That is the relay's answer only if no speech is
        /// queued before it, which Heard makes use of.
        /// </summary>
        public VoicePacket Join(string room, string user)
        {
            Own.Send(new(EVoicePacket.Join, room, user));
            return Next();
        }

        public void Say(string room, string asUser = "") => Own.Send(new(EVoicePacket.Sound, room, asUser, new byte[] { 1 }));

        /// <summary>Rooms and speakers so far. The relay answers in order, so a refused join marks the end, and all that was said is passed on.</summary>
        public List<(string, string)> Heard()
        {
            var heard = new List<(string, string)>();
            for (var packet = Join("end", "nobody"); packet.Kind == EVoicePacket.Sound; packet = Next()) heard.Add((packet.Room, packet.User));
            return heard;
        }

        /// <summary>
        /// False if the line still runs when patience is over. Wait also throws what made Run fail,
        /// so a true result means a regular end.
        /// </summary>
        public bool Ends() => run.Wait(patience);

        VoicePacket Next()
        {
            Assert.True(received.TryTake(out var packet, patience), "The relay didn't answer.");
            return packet;
        }
    }
}
