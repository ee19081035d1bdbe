using Tavrin.Character;

namespace Tavrin.Skills;

/// <summary>Throws up whoever stands in it. The side that moves him decides whether he can be lifted just now.</summary>
public sealed class SkillUpdraft : RangeSkillBase
{
    public const int RangeId = 3001;
    const float BotPauseSeconds = 2;

    readonly HashSet<uint> pausedBots = [];

    public override SkillAcountHandler GetAcountHandler() => Lift;

    void Lift(uint playerId)
    {
        if (FindLiving(playerId) is not { } character) return;
        if (!character.CharData.IsRealPlayer && pausedBots.Add(playerId)) Pause(character);
        Entity.SyncComp.Rpc_RespondEnterUpSkill(playerId);
    }

    void Pause(CharacterNetCore bot)
    {
        SetBotRunning(bot, isRunning: false);
        bot.After(BotPauseSeconds, () =>
        {
            pausedBots.Remove(bot.NetId);
            SetBotRunning(bot, isRunning: true);
        });
    }
}
