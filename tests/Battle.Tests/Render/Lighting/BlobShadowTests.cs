/*
 * Checks that the blob shadow under a character keeps its height on the ground while the character
 * jumps, and is switched off with real shadows.
 */
using Tavrin.Engine;
using Tavrin.Render;

namespace Tavrin.Battle.Tests.Lighting;

public class BlobShadowTests
{
    [Fact]
    public void The_spot_stays_on_the_ground_below_a_jump_and_yields_to_real_shadows()
    {
        var ground = new Playground();
        Quality.Shadows = EShadows.Off;
        ground.Battle.Run(0.1);
        var spot = ground.Actor.SceneObject.GetInChildren<BlobShadow>()!.Spot;
        var place = spot.Transform.Position;

        ground.Actor.Jump();
        // After 0.3 seconds the character is in the air: the spot's height must equal the one
        // noted before the jump, while its scale lies between 0.3 and 0.9.
        ground.Battle.Run(0.3);
        Assert.True(spot.Active);
        Assert.Equal(place.Y, spot.Transform.Position.Y, tolerance: 0.01);
        Assert.InRange(spot.Transform.LocalScale.X, 0.3f, 0.9f);

        Quality.Shadows = EShadows.Hard;
        ground.Battle.Run(0.1);
        Assert.False(spot.Active);
    }
}
