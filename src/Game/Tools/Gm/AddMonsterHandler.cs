using System.Numerics;
using Tavrin.App;
using Tavrin.Character;

namespace Tavrin.Tools;

/// <summary>Server: an animal, by its row of CreatureAttributesConfig.</summary>
public sealed class AddMonsterHandler : HandlerBase
{
    public override void Execute(object? data)
    {
        var (id, place) = ((int, Vector3))data!;
        EntityManager.SpawnAnimal(id, place);
    }
}
