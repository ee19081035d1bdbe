using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.World;

namespace Tavrin.Ai;

public sealed partial class SurvivalAIManager
{
    /// <summary>Starts spawners when teams land and circles appear, as <c>SpawnerCreateRules</c> says, and runs them.</summary>
    public sealed class AISpawnerManager(SurvivalAIManager aiMgr)
    {
        /// <summary>The values of <c>TriggerType</c>.</summary>
        const int OnLanding = 1, OnCircle = 2;
        /// <summary>The count of landings that stands for all teams.</summary>
        const int AllTeams = 0;
        /// <summary>After his landing. Whoever has no gun by then has not looked for one.</summary>
        const float UnarmedSeconds = 70;

        /// <summary>A bot so near is company, and so long nobody misses it.</summary>
        const float CompanyMetres = 60, QuietSeconds = 22;

        readonly List<AISpawner> spawners = [];
        readonly Subscriptions listeners = new();
        readonly HashSet<string> groundedTeam = [];
        readonly Dictionary<uint, double> landings = [];
        /// <summary>Rows of <c>AISpawnRules</c>, by the count of landed teams and by the circle's level.</summary>
        ILookup<int, int> groundedCreator = null!;
        ILookup<int, int> circleCreator = null!;
        int realPlayerTeamCount;
        double start, lastCompany;

        public bool IsStarted { get; private set; }

        /// <summary>Whoever waits will still come.</summary>
        public bool BringsAll => spawners.Exists(static spawner => spawner.IsLasting);

        public void OnBattleStart()
        {
            start = Time.Now;
            var players = LivingHumans();
            realPlayerTeamCount = players.DistinctBy(TeamKey).Count();
            Log.log("AI生成器 真实玩家数", players.Count, "真实玩家队伍数", realPlayerTeamCount);
            var rules = Configs.SpawnerCreateRules.Values
                .Where(rule => Contains(rule.PlayerLimit, players.Count) && Contains(rule.TeamLimit, realPlayerTeamCount))
                .ToArray();
            groundedCreator = RulesOn(OnLanding);
            circleCreator = RulesOn(OnCircle);
            AddListener();
            IsStarted = true;

            ILookup<int, int> RulesOn(int trigger) =>
                rules.Where(rule => rule.TriggerType == trigger).ToLookup(static rule => rule.IntParam0, static rule => rule.RulesID);
        }

        public void FixedUpdate(float dt)
        {
            // By index: the last bot's staged death ends the battle, and with it this list.
            for (var i = 0; i < spawners.Count; i++) spawners[i].UpdateLogic(dt);
            for (var i = spawners.Count - 1; i >= 0; i--)
            {
                if (spawners[i].State != AISpawner.EState.Finished) continue;
                spawners[i].OnDestroy();
                spawners.RemoveAt(i);
            }
        }

        /// <summary>Sends the next wave early when somebody has been alone for long.</summary>
        public void SendCompany()
        {
            // While nobody may be met yet, nobody is missed.
            if (HumansToMeet().TrueForAll(HasCompany)) lastCompany = Time.Now;
            if (Time.Now - lastCompany < QuietSeconds || spawners.Find(static spawner => spawner.IsLasting) is not { } next) return;
            lastCompany = Time.Now;
            next.NextWave();
        }

        public void OnBattleEnd()
        {
            foreach (var spawner in spawners) spawner.OnDestroy();
            spawners.Clear();
            RemoveListener();
            IsStarted = false;
        }

        /// <param name="id">A row of <c>AISpawnRules</c>.</param>
        public void CreateSpawner(int id)
        {
            Log.log("AI生成器 创建 " + id);
            var spawner = new AISpawner(aiMgr);
            spawner.OnCreate(id);
            spawners.Add(spawner);
        }

        public void OnPlayerGrounded(uint netId)
        {
            if (CharacterManager.GetCharacterServer(netId) is not { CharData.IsRealPlayer: true } player) return;
            landings[netId] = Time.Now;
            if (!groundedTeam.Add(TeamKey(player))) return;
            Log.log("AI生成器 第", groundedTeam.Count, "队落地");
            CreateSpawners(groundedCreator[groundedTeam.Count]);
            if (groundedTeam.Count == realPlayerTeamCount) CreateSpawners(groundedCreator[AllTeams]);
        }

        public void OnPoisonCircleChanged(Vector3 innerCenter)
        {
            if (BattleHelper.GetNetManager<PoisonCircle>() is not { } circle) return;
            Log.log("AI生成器 第", circle.LevelIndex, "个圈出现");
            CreateSpawners(circleCreator[circle.LevelIndex]);
        }

        public void AddListener()
        {
            listeners.Add(Events.SERVER_ON_PLAYER_GROUNDED, OnPlayerGrounded);
            listeners.Add(Events.PosionCircleChangeComplete, OnPoisonCircleChanged);
        }

        public void RemoveListener() => listeners.Clear();

        /// <summary>Those near whom an enemy may appear: they have a gun, or have had the time to find one.</summary>
        internal List<CharacterNetCore> HumansToMeet() =>
            LivingHumans().FindAll(human => human.CharData.HasGun || Time.Now - landings.GetValueOrDefault(human.NetId, start) > UnarmedSeconds);

        internal static List<CharacterNetCore> LivingHumans() => CharacterManager.Humans().FindAll(static human => !human.CharDataOwner.CheckIsDie());

        bool HasCompany(CharacterNetCore human) => aiMgr.PlacedBots.Any(bot => Metres(bot, human.Transform.Position) < CompanyMetres);

        static string TeamKey(CharacterNetCore player) => string.IsNullOrEmpty(player.CharData.TeamId) ? player.NetId.ToString() : player.CharData.TeamId;

        static bool Contains(int[] bounds, int count) => bounds is [var least, var most] && count >= least && count <= most;

        void CreateSpawners(IEnumerable<int> ids)
        {
            foreach (var id in ids) CreateSpawner(id);
        }
    }
}
