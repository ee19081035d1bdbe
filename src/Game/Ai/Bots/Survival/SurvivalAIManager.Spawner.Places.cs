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
    // Where a spawner puts a bot.
    public sealed partial class AISpawner
    {
        /// <summary>How far from the circle's edge or centre a point is looked for.</summary>
        const int SearchMetres = 32;

        /// <summary>How far the others of a wave come from its first, and from any human.</summary>
        const float LeastRivalMetres = 10, MostRivalMetres = 35, LeastHumanMetres = 45;
        const float ChestMetres = 1.4f;
        /// <summary>Whoever comes so far away may come before a player has a gun: he is only heard.</summary>
        const float HarmlessMetres = 120;

        readonly List<Vector3> tempPoints = [];
        /// <summary>Where the first of the wave has come.</summary>
        Vector3? meetingPlace;
        /// <summary>So often in a row there was no place to come from.</summary>
        int placesMissed;

        /// <summary>The values of <c>Position</c>, which are also the rows of <c>AISpawnPosition</c>.</summary>
        enum EPlace
        {
            NearAnyPlayer,
            NearInnermostPlayer,
            NearOutermostPlayer,
            InsideEdge,
            OutsideEdge,
            NearCentre,
            Any,
        }

        /// <summary>False, with a line in the log, when there is no such place, no spare bot or nobody to simulate it.</summary>
        public bool SpawnAI(int aiType, int positionType)
        {
            // Asked first: the search below takes long among many humans.
            if (aiMgr.dataMgr.SparedAICount == 0)
            {
                Log.log("AI生成器 没有多余AI", ID);
                return false;
            }

            var place = (EPlace)positionType;
            var anchor = FindAnchor(place);
            var position = FindRival() ?? (anchor != null ? aiMgr.PlaceAround(anchor, positionType) : FindByCircle(place));
            if (position == null)
            {
                // While nobody may be met yet, the wave waits.
                if (aiMgr.spawnerMgr.HumansToMeet().Count > 0) placesMissed++;
                return false;
            }
            placesMissed = 0;
            meetingPlace ??= position;
            if (aiMgr.RandomAIToClient(aiType, position.Value, anchor?.PlayedBy != null ? anchor.Identity : null) is not { } bot)
            {
                Log.log("AI生成器 生成AI失败 无法生成AI");
                return false;
            }
            Log.log("AI生成器 生成AI ", ID, aiType, position, " AI序号", spawnedAICount, " 总序号", aiMgr.spawnedAICount, bot.SceneObject.Name);
            return true;
        }

        /// <summary>The living human around whom the bot appears; null for the places that go by the circle.</summary>
        CharacterNetCore? FindAnchor(EPlace place)
        {
            var isHarmless = Configs.AISpawnPosition.GetValueOrDefault((int)place)?.Min >= HarmlessMetres;
            var humans = isHarmless ? AISpawnerManager.LivingHumans() : aiMgr.spawnerMgr.HumansToMeet();
            var centre = BattleHelper.GetNetManager<PoisonCircle>()?.InnerCenter ?? Vector3.Zero;
            return place switch
            {
                EPlace.NearAnyPlayer => OrLog(humans.RandomPick(), "AI生成器 服务器上已经不存在未死亡的真人玩家"),
                EPlace.NearInnermostPlayer => OrLog(humans.MinBy(FromCentre), "AI生成器 生成AI失败 （没有找到距离圈中心最近的真实玩家）" + ID),
                EPlace.NearOutermostPlayer => OrLog(humans.MaxBy(FromCentre), "AI生成器 生成AI失败 没有找到距离圈中心最远的玩家" + ID),
                _ => null,
            };

            float FromCentre(CharacterNetCore player) => Vector3.Distance(player.Transform.Position, centre);

            static CharacterNetCore? OrLog(CharacterNetCore? found, string failure)
            {
                if (found == null) Log.log(failure);
                return found;
            }
        }

        /// <summary>In sight of the first of the wave, so that the two fight each other, and whoever is near hears it.</summary>
        Vector3? FindRival()
        {
            if (meetingPlace is not { } first) return null;
            var chest = Vector3.UnitY * ChestMetres;
            tempPoints.Clear();
            AISpawnPosition.GetPoints(first, LeastRivalMetres, MostRivalMetres, tempPoints);
            tempPoints.RemoveAll(point => !AIController.IsClear(first + chest, point + chest)
                || AISpawnerManager.LivingHumans().Exists(human => Metres(human.Identity, point) < LeastHumanMetres));
            return UnseenPlaces.Draw(tempPoints);
        }

        Vector3? FindByCircle(EPlace place)
        {
            if (place is < EPlace.InsideEdge or > EPlace.NearCentre || BattleHelper.GetNetManager<PoisonCircle>() is not { } circle) return null;
            var around = circle.OuterCenter;
            if (place != EPlace.NearCentre) around += Vector3.Transform(Vector3.UnitZ * circle.OuterRadius, Maths.AngleAxis(Randoms.Range(0f, 360f), Vector3.UnitY));
            for (var metres = 0; metres < SearchMetres; metres++)
            {
                tempPoints.Clear();
                AISpawnPosition.GetPoints(around, metres, metres + 1, tempPoints);
                foreach (var point in tempPoints)
                    if (place == EPlace.OutsideEdge ? !circle.CalcInSafe(point) : UnseenPlaces.IsFit(point)) return point;
            }

            var failure = place switch
            {
                EPlace.InsideEdge => "AI生成器 生成AI失败 ",
                EPlace.OutsideEdge => "AI生成器 生成AI失败 (毒圈圈边外找点失败)",
                _ => "AI生成器 生成AI失败 (圈中心附近32米范围内找点失败)",
            };
            Log.log(failure, ID, "(", around.X, around.Y, around.Z, ")");
            return null;
        }
    }
}
