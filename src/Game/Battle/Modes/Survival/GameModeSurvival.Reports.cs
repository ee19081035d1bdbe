using Tavrin.Character;
using Tavrin.Net;

namespace Tavrin.Battle;

public sealed partial class GameModeSurvival
{
    protected override void fillPlayerData(BattlePlayeModel record, CharacterNetCore player)
    {
        var counted = player.CharDataOwner;
        record.BattleData = new BattlePlayerDataModel
        {
            KillNum = counted.KillNum,
            HurtVal = (int)MathF.Round(counted.HurtVal, MidpointRounding.ToEven),
            CureVal = counted.CureVal,
            RescueVal = counted.RescueVal,
            InjuredVal = counted.GetHurtVal,
            MoveDistance = counted.MoveDistance,
            HeadShotCount = counted.HeadShotCount,
            BrokeCarCount = counted.BrokeCarCount,
            DiscoveryVal = counted.DiscoveryVal,
            EliminateDistance = counted.EliminateDistance,
            BulletHitAll = counted.BulletHitAllCount,
            BulletHitPlayer = counted.BulletHitPlayerCount,
            BulletsTotal = counted.BulletsTotal,
            EscapePoisonNum = counted.EscapePoisonNum,
            Weapons = player.CharData.GetPlayerWeaponData(),
        };
    }
}
