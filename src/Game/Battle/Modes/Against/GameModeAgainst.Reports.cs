using Tavrin.Character;
using Tavrin.Net;

namespace Tavrin.Battle;

public sealed partial class GameModeAgainst
{
    protected override void fillPlayerData(BattlePlayeModel record, CharacterNetCore player)
    {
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
            RivalryTeamRank = getPlayerRankInTeam(player.NetId),
            RivalryTotalRank = getPlayerRankInAll(player.NetId),
            RivalryResult = winTeamId == null ? ERivalryResult.draw : winTeamId == player.CharData.TeamId ? ERivalryResult.victory : ERivalryResult.loss,
        };
    }
}
