using System.Numerics;
using Tavrin.Ai;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.Bench;

/// <summary>Watches the bots that the player simulates, for the longest time that one stays at a spot without fighting.</summary>
sealed class StallWatch
{
    public const string Goal = "(goal: none is stuck for more than 5 s)";

    const float SpotMetres = 2;

    readonly Dictionary<CharacterNetCore, Stay> stays = [];
    Stay longestPush, longestStay;

    /// <param name="Pushing">The part of its seconds in which the bot pushed its stick.</param>
    readonly record struct Stay(Vector3 Place, float Seconds = 0, float Pushing = 0, string? State = null);

    public static CharacterNetCore[] Bots =>
        Array.ConvertAll(BattleHelper.GetNetManager<AIManager>()!.DataManager.GetPlayerAI(IslandRun.Player.NetId) ?? [], static bot => bot.Get<CharacterNetCore>()!);

    public int BotCount => stays.Count;

    /// <summary>Once a frame.</summary>
    public void Look()
    {
        foreach (var bot in Bots)
        {
            var mind = bot.Get<SurvivalAIController>();
            var place = bot.Transform.Position;
            if (!stays.TryGetValue(bot, out var stay) || mind is { IsFiring: true } || Maths.LevelDistance(place, stay.Place) > SpotMetres) stay = new Stay(place);
            var pushed = bot.Actor.MoveSpeed > 0 ? Time.Delta : 0;
            stays[bot] = stay = new Stay(stay.Place, stay.Seconds + Time.Delta, stay.Pushing + pushed, mind?.stateMachine?.ActingState?.Name);
            if (stay.Pushing > longestPush.Pushing) longestPush = stay;
            if (stay.Seconds > longestStay.Seconds) longestStay = stay;
        }
    }

    public override string ToString() =>
        $"stuck for {longestPush.Pushing:0.0} s at {longestPush.Place:0}, idle for {longestStay.Seconds:0.0} s at {longestStay.Place:0} in {longestStay.State}";
}
