using Tavrin.Engine;

namespace Tavrin.Network.Tests;

static class Templates
{
    public static SceneObject Hero = null!, Lantern = null!, Chest = null!, Nest = null!;

    /// <summary>The same on server and clients.</summary>
    public static void Register()
    {
        Hero = SceneObject.NewTemplate("hero");
        Hero.Add<Hero>();
        Hero.Add<NetworkTransform>();
        NetworkTemplates.Register("test/hero", Hero);

        Lantern = SceneObject.NewTemplate("lantern");
        Lantern.Add<Lantern>();
        NetworkTemplates.Register("test/lantern", Lantern);

        Nest = SceneObject.NewTemplate("nest");
        Nest.Add<Nest>();
        NetworkTemplates.Register("test/nest", Nest);

        Chest = SceneObject.NewTemplate("chest");
        Chest.Add<Lamp>();
        Chest.Add<Purse>();
        Chest.Add<OnlyFor>();
        NetworkTemplates.Register("test/chest", Chest);
    }
}
