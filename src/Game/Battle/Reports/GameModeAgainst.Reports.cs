/*
 * Fills a player's part of the battle record for this mode with weapons, shot and kill counts, and
 * a result that is the same for every player.
 */
using Tavrin.Character;
using Tavrin.Net;

namespace Tavrin.Battle;

public sealed partial class GameModeAgainst
{
    // Shell: the two ranks and the result, until the mode keeps its score.
    protected override void fillPlayerData(BattlePlayeModel record, CharacterNetCore player)
    {
        // The counts are read from here but the weapons from CharData; the new model replaces
        // whatever RivalryBattleRecode held.
        var counted = player.CharDataOwner;
        record.RivalryBattleRecode = new AgainstSettlePlayerDataModel
        {
            Weapons = player.CharData.GetPlayerWeaponData(),
            KillNum = counted.KillNum,
            AssistNum = counted.AssistNum,
            DeathNum = counted.DiedCount,
            MaxConsecutiveKillNum = counted.MaxConsecutiveKillNum,
            HitNum = counted.BulletHitPlayerCount,
            HitHeadNum = counted.HeadShotCount,
            TotalShotNum = counted.BulletsTotal,
            RivalryResult = ERivalryResult.draw,
        };
    }
}
