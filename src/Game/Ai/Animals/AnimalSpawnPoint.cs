using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Ai;

/// <summary>Lets animals appear around it, one by one, when a character comes near; and again for those who come later.</summary>
public sealed class AnimalSpawnPoint : SpawnPoint
{
    /// <summary>The <see cref="retriggerType"/> of a point that waits until all its animals are dead.</summary>
    const int AfterAllDeaths = 1;

    /// <summary>Its row in NPCRefresh. It replaces the fields below; without one they count as the map has set them.</summary>
    public int ConfigID;
    /// <summary>The animals of every trigger, and how many of each.</summary>
    public int[] certainSpawnedID = [], certainSpawnedAmount = [];
    /// <summary>The animals that are drawn, and their weights.</summary>
    public int[] randomSpawnedID = [], randomSpawnedWeight = [];
    /// <summary>Draws at each trigger.</summary>
    public int randomSpawnedTimes;
    /// <summary>Metres from the point to a new animal.</summary>
    public float spawnRadius;
    /// <summary>Seconds between two animals.</summary>
    public float spawnDelay;
    /// <summary>Metres within which it notices a character.</summary>
    public float triggerRaidus;
    /// <summary>Triggers after the first.</summary>
    public int triggerTimes;
    /// <summary>Seconds after a trigger in which it notices nobody.</summary>
    public float triggerDelay;
    public int retriggerType;

    readonly Queue<int> spawnAnimals = [];
    /// <summary>The net ids of its living animals.</summary>
    readonly HashSet<uint> spawnedAnimal = [];
    float spawnTimer;
    int alreadyTriggeredTimes;
    int triggerActorCount;

    bool IsUsedUp => alreadyTriggeredTimes > triggerTimes;

    protected override void OnEnabled() => EventCenter.register(Events.SERVER_ON_ENTITY_DIED, OnEntityDied);

    protected override void OnDisabled() => EventCenter.unRegister(Events.SERVER_ON_ENTITY_DIED, OnEntityDied);

    protected override void OnStart()
    {
        base.OnStart();
        if (!Enabled) return;
        ReadConfig();
        CreateTrigger();
        // The very first animal comes at once.
        spawnTimer = spawnDelay;
    }

    protected override void OnTriggerEnter(Collider other)
    {
        if (Counts(other)) triggerActorCount++;
    }

    protected override void OnTriggerExit(Collider other)
    {
        if (Counts(other) && triggerActorCount > 0) triggerActorCount--;
    }

    protected override void OnFixedStep()
    {
        base.OnFixedStep();
        if (spawnAnimals.Count == 0)
        {
            if (IsUsedUp) SceneObject.Active = false;
            return;
        }
        spawnTimer += Time.Delta;
        if (spawnTimer < spawnDelay) return;
        spawnTimer = 0;
        SpawnAnimal(spawnAnimals.Dequeue());
    }

    protected override void Check()
    {
        if (IsUsedUp || triggerActorCount == 0) return;
        alreadyTriggeredTimes++;
        OnTriggered();
        // Those who stay inside do not count again.
        triggerActorCount = 0;
        checkIntervalExtra = triggerDelay;
        checkPausing = retriggerType == AfterAllDeaths;
    }

    void ReadConfig()
    {
        if (!Configs.NPCRefresh.TryGetValue(ConfigID, out var row)) return;
        certainSpawnedID = row.CertainSpawnedID;
        certainSpawnedAmount = row.CertainSpawnedAmount;
        randomSpawnedID = row.RandomSpawnedID;
        randomSpawnedWeight = row.RandomSpawnedWeight;
        randomSpawnedTimes = row.RandomSpawnedTimes;
        spawnRadius = row.SpawnRadius;
        spawnDelay = row.SpawnDelay;
        triggerRaidus = row.TriggerRadius;
        triggerTimes = row.RetriggerTimes;
        triggerDelay = row.RetriggerDelay;
        retriggerType = row.RetriggerType;
    }

    void OnTriggered()
    {
        foreach (var id in AnimalRules.Certain(certainSpawnedID, certainSpawnedAmount)) spawnAnimals.Enqueue(id);
        foreach (var id in AnimalRules.Drawn(randomSpawnedID, randomSpawnedWeight, randomSpawnedTimes)) spawnAnimals.Enqueue(id);
    }

    void CreateTrigger()
    {
        var trigger = Add<SphereCollider>();
        trigger.Radius = triggerRaidus;
        trigger.IsTrigger = true;
        SceneObject.SetLayerOfAll(ELayer.IgnoreShoot);
    }

    bool Counts(Collider other) => checkIntervalExtra <= 0 && other.SceneObject.GetInParents<CharacterActor>() != null;

    void SpawnAnimal(int animalID)
    {
        Log.log("触发小动物出生", animalID);
        var place = Transform.Position + Vector3.Transform(AnimalRules.RandomHeading(), Transform.Rotation) * spawnRadius;
        if (Physics.Raycast(place, -Vector3.UnitY, out var ground, layers: LayerHelper.GetEnviromentLayerMask())) place = ground.Point;
        if (EntityManager.SpawnAnimal(animalID, place) is { } animal) spawnedAnimal.Add(animal.NetId);
    }

    void OnEntityDied(uint netId)
    {
        if (spawnedAnimal.Remove(netId) && spawnedAnimal.Count == 0) checkPausing = false;
    }
}
