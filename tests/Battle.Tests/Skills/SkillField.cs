/*
 * Builds the battle that the skill tests share: the player, a mate on his team and an enemy, each
 * holding one chosen skill with its first cooldown skipped. The constructor has to join everybody
 * before the battle begins and to let them settle before Start is read. The static helpers work on
 * any battle: Giving makes a backend that deals out a skill, SkillOf and StateOf reach a
 * character's skill components, and Send and BeginUse speak to the server for a guest.
 */
using System.Numerics;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Network;
using Tavrin.Skills;
using Tavrin.World;
using static Tavrin.Skills.SkillExpressionProgressStateType;

namespace Tavrin.Battle.Tests;

/// <summary>A running Survival battle on level ground, in which everybody has the same skill, and it is ready.</summary>
public sealed class SkillField
{
    public const int Sprint = 1001, Shield = 1002, Shoes = 1003, Updraft = 3001, Portal = 3002, Camouflage = 4001;
    public const int SprintBuff = 60130001, PoisonBuff = 60130002, BracedBuff = 60130009;

    public SkillField(int skillId)
    {
        Battle = TestBattle.Survival(teamSize: 2, backend: Giving(skillId));
        Row = Configs.ActiveSkill[skillId];
        // Naming the player's id puts him on the player's team; the enemy names none.
        Mate = Battle.AddPlayer("mate", TestBattle.PlayerId);
        Enemy = Battle.AddPlayer("enemy");
        Battle.Begin();
        Battle.Run(seconds: 1.5);
        // Taken after 1.5 seconds, once the player stands still, because the tests measure from
        // it.
        Start = Player.Transform.Position;
        Battle.Place(Player, Start);
        // Twenty metres to either side, so that an effect around one of them does not reach the
        // others unasked.
        Battle.Place(Mate, Start + new Vector3(-20, 0, 0));
        Battle.Place(Enemy, Start + new Vector3(20, 0, 0));
        foreach (var each in new[] { Player, Mate, Enemy }) SkillOf(each).serverChangeSkillUseState(SkillExpressionUseStateType.CAN_USE_STATE);
        Battle.Run(seconds: 0.5);
    }

    public TestBattle Battle { get; }
    public Configs.ActiveSkillItem Row { get; }
    public Vector3 Start { get; }
    public CharacterNetCore Mate { get; }
    public CharacterNetCore Enemy { get; }

    public CharacterNetCore Player => Battle.Player;

    /// <summary>
    /// Gathered anew from the server's objects at each access, so a list that is kept in a variable
    /// does not follow later changes.
    /// </summary>
    public static List<SkillEntitySyncComp> Entities => All<SkillEntitySyncComp>();

    public static List<SkillHandSyncComp> Hands => All<SkillHandSyncComp>();

    public static TestBackend Giving(int skillId, params int[] passiveSkills) => new()
    {
        Player = data =>
        {
            // The skill id leads to a level row, and its name key to the card. Single throws
            // unless exactly one active card matches, so an ambiguous config fails here.
            var level = Configs.SkillLevel.Values.First(row => row.BuffId == skillId);
            data.CardSkillIds = [Configs.RoleSkills.Values.Single(row => row.IsActSkill == 1 && row.SkillNameKey == level.SkillNameKey).Id, .. passiveSkills];
            data.InitiativeSkillLevelIds = [level.Id];
            return data;
        },
    };

    public static SkillRoleSyncComp SkillOf(CharacterNetCore player) => player.GetNetComponent<SkillRoleSyncComp>()!;

    public static SkillExpressionComp StateOf(CharacterNetCore player) => SkillOf(player).GetClientSkillExpressionComp()!;

    public static void Send(CharacterNetCore player, string command, params object?[] arguments) => TestBattle.Command(SkillOf(player), command, arguments);

    /// <summary>As a guest's client would: asks, and reports the stages up to one.</summary>
    public static void BeginUse(CharacterNetCore guest, int stages)
    {
        // The stages are reported in order from the first: 2 sends ONE_STATE and then TWO_STATE,
        // and 0 only asks. The entity is not requested here.
        Send(guest, "Cmd_UseActiveSkill");
        for (var number = 1; number <= stages; number++) Send(guest, "Cmd_SyncClientProgressState", CHECK_STATE + number);
    }

    /// <summary>Where the safe area's middle is from now on, seen from <see cref="Start"/>.</summary>
    public void MoveGoal(float metres) => BattleHelper.GetNetManager<PoisonCircle>()!.SafeArea.Position = Start + Vector3.UnitX * metres;

    static List<T> All<T>() where T : class => [.. NetworkServer.Objects.Select(static each => each.Get<T>()).OfType<T>()];
}
