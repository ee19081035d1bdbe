/*
 * Puts a profile into Cache and checks that OwnPlayer.Read builds the local player from it, the
 * active skill ahead of the passive one, and gives null once the profile is empty.
 */
using Tavrin.App;
using Tavrin.Services.Lobby;

namespace Tavrin.Services.Tests;

public sealed class OwnPlayerTests
{
    [Fact]
    public void Without_a_lobby_he_trains_with_his_own_body_and_skills()
    {
        Cache.SetString("Profile", """{ "Name": "Mei", "Sex": 2, "ActiveSkill": 60201001, "PassiveSkills": [60121001] }""");
        var data = OwnPlayer.Read("local")!;
        Assert.Equal(("Mei", 2), (data.RoleInfo!.RoleName, data.RoleInfo.Sex));
        Assert.Equal([60201001, 60121001], data.CardSkillIds!);
        Cache.SetString("Profile", "");
        Assert.Null(OwnPlayer.Read("local"));
    }
}
