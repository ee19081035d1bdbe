/*
 * Carries out a tester's commands on the server, where AcceptsCommand ties them to the enableGM
 * setting. Many check their arguments and hand them as one boxed value to Handler.Handle, so the
 * type passed must be the one that the hook's handler casts to. Others act on a battle manager
 * directly and do nothing where it is absent. Bots are taken from the spare ones of Survival, and
 * a transfer waits in a routine before it moves the player.
 */
using System.Numerics;
using Tavrin.Ai;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;
using Tavrin.Skills;
using Tavrin.World;

namespace Tavrin.Tools;

public sealed partial class GMPlayerInteraction
{
    /// <summary>The search for a spawn point grows with the square of it.</summary>
    const float FarthestBotMetres = 2000;

    Routine? arrival;

    /// <summary>Null outside Survival, and once no bot is spare.</summary>
    static SurvivalAIManager? ManagerWithSpareBots =>
        BattleHelper.GetNetManager<AIManager>() is SurvivalAIManager { DataManager.SparedAICount: > 0 } bots ? bots : null;

    protected override bool AcceptsCommand(Connection sender) => ServerConst.Settings.enableGM;

    /// <summary>
    /// One NaN or infinite coordinate makes the squared length so too, so a single test covers all
    /// three. Finite coordinates whose square overflows, from about 1.8e19, are refused as well.
    /// </summary>
    static bool IsPlace(Vector3 position) => float.IsFinite(position.LengthSquared());

    static void HandleAt(string hook, Vector3 position)
    {
        if (IsPlace(position)) Handler.Handle(hook, position);
    }

    [Command]
    void OnCmdSwitchPoisonCircle()
    {
        if (BattleHelper.GetNetManager<PoisonCircle>() is { } circle) circle.CloseDamge = !circle.CloseDamge;
    }

    /// <summary>No class handles this hook.</summary>
    [Command]
    void OnCmdRegenerateGoods() => Handler.Handle(HandlerEvent.RegenerateGoods);

    [Command]
    void OnCmdAddParadrop(Vector3 position) => HandleAt(HandlerEvent.AddParadrop, position);

    [Command]
    void OnCmdAddMonster(int id, Vector3 position)
    {
        // AddMonsterHandler unboxes exactly (int, Vector3), so the order and types of this tuple
        // must stay.
        if (IsPlace(position) && Configs.CreatureAttributesConfig.ContainsKey(id)) Handler.Handle(HandlerEvent.AddMonster, (id, position));
    }

    [Command]
    void OnCmdAddBox(BoxLevel boxLevel, Vector3 position)
    {
        // An enum parameter can hold a number that has no member, hence the check.
        if (IsPlace(position) && Enum.IsDefined(boxLevel)) Handler.Handle(HandlerEvent.AddBox, (boxLevel, position));
    }

    [Command]
    void OnCmdBombDrum(Vector3 position) => HandleAt(HandlerEvent.AddBombDrum, position);

    [Command]
    void OnCmdAddBananaTree(Vector3 position) => HandleAt(HandlerEvent.AddBananaTree, position);

    [Command]
    void OnCmdRefreshBombArea() => Handler.Handle(HandlerEvent.RefreshBombArea);

    [Command]
    void OnCmdAddEnergySword(Vector3 position) => HandleAt(HandlerEvent.AddEnergySword, position);

    [Command]
    void OnCmdSkillTransfer()
    {
        if (!SkillTransferHandler.GetTransferPoint(Transform.Position, out var target)) return;
        Rpc_EneterTransferGate(NetId, target);
        // The wait ends with this object, so nobody who has left is moved.
        StopRoutine(arrival);
        // A second command during the wait has stopped the first, so only the latest target is
        // reached.
        arrival = After(SkillTransferHandler.Seconds, () => Transform.Position = target);
    }

    [Command]
    void OnCmdKillDragon() => Handler.Handle(HandlerEvent.KillDragon);

    /// <summary>Bots come to the map's spawn points, so the angles and the height do not count.</summary>
    [Command]
    void OnCmdGenerateAI(float minRadius, float maxRadius, float minAngle, float maxAngle, float rayHeight, int level, int hp)
    {
        if (ManagerWithSpareBots is not { } bots || !Configs.AIConfig.ContainsKey(level) || hp < 1) return;
        // Takes the last spare bot: with 3 spare, index 2. The pattern above guarantees at least
        // one, so the index is never negative.
        var bot = bots.DataManager.GetSparedAI(bots.DataManager.SparedAICount - 1)!;
        maxRadius = MathF.Min(maxRadius, FarthestBotMetres);
        bots.SpawnAIToClient(Identity, bot, bots.RandomPos(Transform.Position, minRadius, maxRadius) ?? PlaceInSight(minRadius, maxRadius), level);

        var character = bot.Get<CharacterNetCore>()!;
        // Both maximums get hp before the current health does, so the bot starts with full health.
        character.CharData.maxHealth = character.CharDataOwner.maxHealth = hp;
        character.CharDataOwner.SetCurrentHealth(hp);
    }

    /// <summary>Whoever asks for a bot may see it come.</summary>
    Vector3 PlaceInSight(float minRadius, float maxRadius)
    {
        List<Vector3> points = [];
        AISpawnPosition.GetPoints(Transform.Position, minRadius, maxRadius, points);
        // With no point in the ring, the bot comes where the player stands.
        return points.Count == 0 ? Transform.Position : points[Randoms.Range(0, points.Count)];
    }

    [Command]
    void OnCmdNotifAIDeath() => ManagerWithSpareBots?.RandomAINotifyDeath();

    [Command]
    void OnChangeCanAIDamage(bool canDamage) => ConfigsHelper.Instance.CanAIDamagePlayer = canDamage;

    [Command]
    void OnCmdBomb(Vector3 point)
    {
        if (IsPlace(point)) BattleHelper.GetNetManager<BombingAreaManager>()?.Bomb(point);
    }
}
