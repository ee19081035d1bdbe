using System.Text.Json;
using Tavrin.App;
using Tavrin.Net;

namespace Tavrin.Battle.Tests;

/// <summary>A backend in the test's own time. It notes what it is sent, and answers a frame later.</summary>
public sealed class TestBackend : IBackendLink
{
    public const string Address = "http://backend";

    /// <summary>All that was posted, in order.</summary>
    public List<(string Path, string Json)> Posts { get; } = [];

    /// <summary>The team of each player of the simulated round. Who is not listed has one of his own.</summary>
    public Dictionary<string, string> Teams { get; } = [];

    /// <summary>May change what a player or bot brings: outfit, skills, motions. Null is a backend that fails.</summary>
    public Func<CharacterDataRsp, CharacterDataRsp?> Player { get; set; } = static data => data;

    /// <summary>The team and the type of each bot. Without it, as many come as the server asks for.</summary>
    public List<(string Team, int PlayerType)>? Roster { get; init; }

    /// <summary>How many frames an answer takes.</summary>
    public int DelayFrames { get; set; } = 1;

    /// <summary>A man in his plain clothes.</summary>
    public static CharacterDataRsp PlainPlayer(string id) => new()
    {
        RoleInfo = new RoleInfoProject { UID = id, RoleName = id, Sex = 1, Level = 1, HeadImg = "", CompleteRoundNum = 10 },
        AvatarSetting = new AvatartProject
        {
            SettingData = [.. Enumerable.Range(0, 4).Select(static i => new AvatartSettingData { Index = i, Status = 1, EquipID = [50000019, 50000001, 50000007, 50000034, 50000015, 50000016, 50000017, 50000018] })],
        },
    };

    /// <summary>The bodies that went to a path of <see cref="ServerHttpManager"/>.</summary>
    public List<T> Sent<T>(string path) => [.. Posts.Where(post => post.Path == path).Select(static post => Read<T>(post.Json))];

    public void Report(string url, string json, CallBack<int> answered) => Answer(url, json, () => answered(200));

    public void Ask<T>(string url, string json, CallBack<T?> answered) where T : class => Answer(url, json, () => answered((T?)DataFor(Route(url), json)));

    static string Route(string url) => url[url.IndexOf("/api/", StringComparison.Ordinal)..];

    static T Read<T>(string json) => JsonSerializer.Deserialize<T>(json, FieldJson.Options)!;

    void Answer(string url, string json, CallBack answer)
    {
        Posts.Add((Route(url), json));
        TimerManager.instance.FrameOnce(DelayFrames, answer);
    }

    object? DataFor(string path, string json) => path switch
    {
        ServerHttpManager.url_requestCharacterData => Player(PlainPlayer(Read<CharacterDataReq>(json).playerID!)),
        ServerHttpManager.url_requestAIData => Bots([.. Enumerable.Range(1, Roster?.Count ?? Read<MultiAIDataReq>(json).AiCount).Select(static number => $"bot{number}")]),
        _ => new DebugRoundDataRsp
        {
            TeamList = [.. Read<DebugRoundDataReq>(json).PlayerIds!.Select(id => new DebugRoundTeamData { TeamId = Teams.GetValueOrDefault(id, id), Players = [new() { PlayerId = id }] })],
        },
    };

    MultiAIDataRsp Bots(string[] ids) => new()
    {
        AiDatas = [.. ids.Select(id => Player(PlainPlayer(id))!)],
        AiTeamList = [.. ids.Select((id, i) => new AITeamInfo
        {
            TeamId = Roster?[i].Team ?? Teams.GetValueOrDefault(id, id),
            AiLevel = 1,
            Players = [new() { PlayerId = id, PlayerType = Roster?[i].PlayerType ?? 1 }],
        })],
    };
}
