using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Ai;

/// <summary>Lets animals appear around it, one by one, when a character comes near; and again for those who come later.</summary>
public sealed class AnimalSpawnPoint : SpawnPoint
{
    /// <summary>The RetriggerType of a point that waits until all its animals are dead.</summary>
    const int AfterAllDeaths = 1;

    /// <summary>Its row in NPCRefresh. Without one nothing appears.</summary>
    public int ConfigID;

    readonly Queue<int> spawnAnimals = [];
    /// <summary>The net ids of its living animals.</summary>
    readonly HashSet<uint> spawnedAnimal = [];
    Configs.NPCRefreshItem row = null!;
    float spawnTimer;
    int alreadyTriggeredTimes;
    int triggerActorCount;

    bool IsUsedUp => alreadyTriggeredTimes > row.RetriggerTimes;

    protected override void OnEnabled() => EventCenter.register(Events.SERVER_ON_ENTITY_DIED, OnEntityDied);

    protected override void OnDisabled() => EventCenter.unRegister(Events.SERVER_ON_ENTITY_DIED, OnEntityDied);

    protected override void OnStart()
    {
        base.OnStart();
        if (Enabled && ReadConfig()) CreateTrigger();
        else Enabled = false;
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
        if (spawnTimer < row.SpawnDelay) return;
        spawnTimer = 0;
        SpawnAnimal(spawnAnimals.Dequeue());
    }

    protected override void Check()
    {
        if (IsUsedUp || triggerActorCount == 0) return;
        alreadyTriggeredTimes++;
        foreach (var id in AnimalRules.Litter(row)) spawnAnimals.Enqueue(id);
        // Those who stay inside do not count again.
        triggerActorCount = 0;
        checkIntervalExtra = row.RetriggerDelay;
        checkPausing = row.RetriggerType == AfterAllDeaths;
    }

    bool ReadConfig()
    {
        if (!Configs.NPCRefresh.TryGetValue(ConfigID, out var found)) return false;
        row = found;
        // The very first animal comes at once.
        spawnTimer = row.SpawnDelay;
        return true;
    }

    void CreateTrigger()
    {
        var trigger = Add<SphereCollider>();
        trigger.Radius = row.TriggerRadius;
        trigger.IsTrigger = true;
        SceneObject.SetLayerOfAll(ELayer.IgnoreShoot);
    }

    bool Counts(Collider other) => checkIntervalExtra <= 0 && other.SceneObject.GetInParents<CharacterActor>() != null;

    void SpawnAnimal(int animalID)
    {
        Log.log("触发小动物出生", animalID);
        var place = Transform.Position + Vector3.Transform(AnimalRules.RandomHeading(), Transform.Rotation) * row.SpawnRadius;
        if (Physics.Raycast(place, -Vector3.UnitY, out var ground, layers: LayerHelper.GetEnviromentLayerMask())) place = ground.Point;
        if (EntityManager.SpawnAnimal(animalID, place) is { } animal) spawnedAnimal.Add(animal.NetId);
    }

    void OnEntityDied(uint netId)
    {
        if (spawnedAnimal.Remove(netId) && spawnedAnimal.Count == 0) checkPausing = false;
    }
}
