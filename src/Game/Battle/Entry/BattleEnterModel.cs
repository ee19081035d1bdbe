namespace Tavrin.Battle;

/// <summary>The ways into a battle.</summary>
public enum BattleEnterModel
{
    /// <summary>Training, hosted by this client.</summary>
    TrainTest = 1,
    /// <summary>Survival, hosted by this client.</summary>
    SingleTest = 2,
    /// <summary>The test server of the client's settings.</summary>
    MutilTest = 3,
    /// <summary>The server that the lobby has matched.</summary>
    RealMatch = 4,
    NewPlayerGuide = 5,
    /// <summary>Against, hosted by this client.</summary>
    AgainstSingleTest = 6,
}
