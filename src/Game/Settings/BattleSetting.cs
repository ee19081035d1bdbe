using System.Numerics;
using Tavrin.Character;
using Tavrin.Config;

namespace Tavrin.Settings;

/// <summary>The constants of a battle, read once from the config. What the config lacks is 0.</summary>
public sealed class BattleSetting : IBaseSetting
{
    /// <summary>The run speed, then the speeds forward, sideways and backward.</summary>
    Vector4 StandSpeed, SquatSpeed, ProneSpeed;

    public BattleSetting() => Initialize();

    public float SwimmingSpeed { get; private set; }
    public float WalkOnWaterSpeed { get; private set; }
    public float Camera_StandHeight { get; private set; }
    public float Camera_SquatHeight { get; private set; }
    public float Camera_ProneHeight { get; private set; }
    public float Enery { get; private set; }
    public float MaxEnery { get; private set; }
    public int Health { get; private set; }
    public int MaxHealth { get; private set; }
    public float Single { get; private set; }
    public float MaxSingle { get; private set; }
    /// <summary>Seconds to draw the energy sword.</summary>
    public float PullOutSword { get; private set; }
    /// <summary>Seconds that the fire button is held before it charges.</summary>
    public float ChargeStartTime { get; private set; }
    /// <summary>Seconds of charging for the whole rush.</summary>
    public float ChargeSustainTime { get; private set; }
    public float RushDistance { get; private set; }
    public float RushSpeed { get; private set; }
    public int BurstDamage { get; private set; }
    /// <summary>Part of the speed that the sword takes.</summary>
    public float Sword_MoveSpeedReduceRate { get; private set; }
    /// <summary>Part of the speed that a drawn bow takes.</summary>
    public float Bow_MoveSpeedReduceRate { get; private set; }
    public float Bow_ChargeMaxTime { get; private set; }
    public int OilDrumMaxHp { get; private set; }
    public int OilDrumDamage { get; private set; }
    public int OilDrumRadius { get; private set; }
    /// <summary>How strongly an exploding oil drum pushes.</summary>
    public int OilDrumForce { get; private set; }
    public float BananaPeelRadius { get; private set; }
    public int BananaPeelMaxHp { get; private set; }
    /// <summary>Seconds on the ground after stepping on a peel.</summary>
    public float BananaPeelWeakTime { get; private set; }
    /// <summary>How far ahead of its owner a dropped weapon lands.</summary>
    public float BananaPeelWeaponDis { get; private set; }
    /// <summary>From this depth on, water slows.</summary>
    public float ShoalWaterDepth { get; private set; }
    /// <summary>From this depth on, characters swim.</summary>
    public float SwimmingWaterDepth { get; private set; }
    public float SwimmingStepOffset { get; private set; }
    public int BananaSpawnCount { get; private set; }
    public int BananaTreeHp { get; private set; }
    public int BananaUseGetId { get; private set; }

    public SettingType _GetType() => SettingType.Battle;

    public void Initialize()
    {
        StandSpeed = Speeds(25);
        SquatSpeed = Speeds(26);
        ProneSpeed = Speeds(27);
        Camera_StandHeight = Numbers(28)[0];
        Camera_SquatHeight = Numbers(29)[0];
        Camera_ProneHeight = Numbers(30)[0];

        var body = Numbers(40);
        Health = (int)body[0];
        MaxHealth = (int)body[1];
        Enery = body[2];
        MaxEnery = body[3];
        Single = body[4];
        MaxSingle = body[5];

        var water = Numbers(42, out var parts);
        ShoalWaterDepth = water[0];
        WalkOnWaterSpeed = water[1];
        SwimmingWaterDepth = water[2];
        SwimmingSpeed = water[3];
        if (parts > 0) SwimmingStepOffset = (parts > 4 ? water[4] : 0.1f) + SwimmingWaterDepth;

        var sword = Numbers(54);
        PullOutSword = sword[0];
        ChargeStartTime = sword[1];
        ChargeSustainTime = sword[2];
        RushDistance = sword[3];
        RushSpeed = sword[4];
        BurstDamage = (int)sword[5];
        Sword_MoveSpeedReduceRate = sword[6] / 100;

        var bow = Numbers(55);
        Bow_MoveSpeedReduceRate = bow[0] / 100;
        Bow_ChargeMaxTime = bow[2];

        var drum = Numbers(66);
        OilDrumMaxHp = (int)drum[0];
        OilDrumDamage = (int)drum[1];
        OilDrumRadius = (int)drum[2];
        OilDrumForce = (int)drum[3];

        var tree = Numbers(69);
        BananaSpawnCount = (int)tree[0];
        BananaTreeHp = (int)tree[1];
        BananaUseGetId = (int)tree[2];

        var peel = Numbers(71);
        BananaPeelRadius = peel[0];
        BananaPeelMaxHp = (int)peel[1];
        BananaPeelWeakTime = peel[2];
        BananaPeelWeaponDis = peel[3];
    }

    public void UnInitialize() { }

    /// <summary>Nobody but the config sets these.</summary>
    public void SetSenSity(Dictionary<int, SettingInfo> table) { }

    /// <summary>Forward, sideways and backward; zero for what is no upright, crouching or lying pose.</summary>
    public Vector3 GetMoveSpeed(eActorState state)
    {
        var speeds = GetSpeeds(state);
        return new(speeds.Y, speeds.Z, speeds.W);
    }

    public float GetRunSpeed(eActorState state) => GetSpeeds(state).X;

    public float GetWaterSpeed(bool swim) => swim ? SwimmingSpeed : WalkOnWaterSpeed;

    Vector4 GetSpeeds(eActorState state) => state switch
    {
        eActorState.Stand => StandSpeed,
        eActorState.Squat => SquatSpeed,
        eActorState.Prone => ProneSpeed,
        _ => Vector4.Zero,
    };

    static Vector4 Speeds(int id) => new(Numbers(id));

    static float[] Numbers(int id) => Numbers(id, out _);

    /// <summary>At least seven numbers, with 0 for what is missing or none.</summary>
    static float[] Numbers(int id, out int count)
    {
        var numbers = NumberCell.ByPlace<float>(Configs.BattleConfig.GetValueOrDefault(id)?.Para) ?? [];
        count = numbers.Length;
        Array.Resize(ref numbers, Math.Max(7, count));
        return numbers;
    }
}
