using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Ai;

public sealed partial class SurvivalAIManager
{
    /// <summary>Runs one row of <c>AISpawnRules</c>: waves of bots that are placed, or that die in the kill feed.</summary>
    public sealed partial class AISpawner(SurvivalAIManager aiMgr)
    {
        /// <summary>The kinds of <c>EndingCondition</c>: this spawner's own count, or the percentage of all bots that all have used.</summary>
        const int EndsByCount = 0, EndsByPercent = 1;
        /// <summary>After a wave of which nobody came.</summary>
        const float RetrySeconds = 5;
        /// <summary>So often in a row there was nowhere to come from: the next one dies in the feed instead, or the battle would wait for him.</summary>
        const int MostPlacesMissed = 4;

        readonly Subscriptions shrinkListener = new();
        Configs.AISpawnRulesItem config = null!;
        /// <summary>Seconds until the next wave.</summary>
        float interval;
        /// <summary>Its own share of the manager's count. Whoever was taken back counts on here.</summary>
        int spawnedAICount;

        public enum EState
        {
            Created,
            Started,
            Pausing,
            Finished,
            Destroyed,
        }

        /// <summary>The values of <c>TimingOfStart</c>.</summary>
        enum ETiming
        {
            Now = 1,
            AfterInterval = 2,
            AtShrink = 3,
            AtShrinkAfterInterval = 4,
        }

        public int ID { get; private set; }

        public EState State { get; private set; }

        /// <summary>It goes on until every bot has come.</summary>
        public bool IsLasting => State == EState.Started && config.EndingCondition is [EndsByPercent, >= 100];

        ETiming Timing => (ETiming)config.TimingOfStart;

        public void OnCreate(int id)
        {
            ID = id;
            config = Configs.AISpawnRules[id];
            State = EState.Created;
            RandomInterval();
            if (Timing is ETiming.Now or ETiming.AfterInterval) OnStart();
            else if (Timing is ETiming.AtShrink or ETiming.AtShrinkAfterInterval) shrinkListener.Add(Events.MSG_POISON_CIRCLE_SHRUNK_START, OnPoisonCircleShrunkStart);
        }

        public void OnStart()
        {
            Log.log("AI生成器 开始执行", ID);
            State = EState.Started;
            if (Timing is ETiming.Now or ETiming.AtShrink) NextWave();
        }

        public void OnPoisonCircleShrunkStart()
        {
            shrinkListener.Clear();
            OnStart();
        }

        public void RandomInterval() => interval = config.Interval is [var least, var most, ..] ? Randoms.Range(least, most) : config.Interval[0];

        public void UpdateLogic(float dt)
        {
            if (State != EState.Started) return;
            interval -= dt;
            CheckFinished();
            if (interval <= 0) NextWave();
        }

        public void CheckFinished()
        {
            var isReached = config.EndingCondition switch
            {
                [EndsByCount, var count] => spawnedAICount >= count,
                [EndsByPercent, var percent] => aiMgr.spawnedAICount * 100f / aiMgr.dataMgr.AICount >= percent,
                _ => false,
            };
            if (!isReached || State != EState.Started) return;
            Log.log("AI生成器 条件达成，生成结束", ID);
            State = EState.Finished;
        }

        /// <summary>One wave. It ends early with its spawner.</summary>
        public void Spawn()
        {
            var before = spawnedAICount;
            meetingPlace = null;
            var amount = config.Amount is [var least, var most, ..] ? Randoms.Range(least, most + 1) : config.Amount[0];
            for (var member = 0; member < amount; member++)
            {
                CheckFinished();
                if (State != EState.Started) return;
                if (SpawnMember()) spawnedAICount++;
            }
            if (spawnedAICount == before) interval = MathF.Min(interval, RetrySeconds);
        }

        public void OnDestroy()
        {
            Log.log("AI生成器 销毁", ID);
            State = EState.Destroyed;
            shrinkListener.Clear();
        }

        public void NextWave()
        {
            RandomInterval();
            Spawn();
            CheckFinished();
        }

        bool SpawnMember()
        {
            if ((RandomExtention.RandomPercent(config.FakeRate) && !aiMgr.IsSpareTheLastEnemy) || placesMissed >= MostPlacesMissed)
            {
                placesMissed /= 2;
                Log.log("AI生成器 AI公告板死亡 ", ID, " AI序号", spawnedAICount);
                aiMgr.RandomAINotifyDeath();
                return true;
            }
            var level = config.AIType.Length == 0 ? AIDataManager.AI_LEVEL_ID_LOW : config.AIType.RandomPick();
            var place = config.Position.RandomPick();
            return SpawnAI(level, place == (int)EPlace.Any ? Randoms.Range(0, (int)EPlace.Any) : place);
        }
    }
}
