using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Network;

namespace Tavrin.Battle.Tests.Characters;

public sealed class WhoPlaysTests
{
    [Fact]
    public void A_bot_is_simulated_by_a_humans_client_and_played_by_nobody()
    {
        var game = new BotBattle().Begin();
        var guest = game.Battle.AddPlayer("ann");
        var bot = game.PlaceRifleman(new Vector3(0, 0, 100));
        Connection here = game.Player.Identity.Owner!, hers = game.Battle.GuestOf(guest).Connection;

        Assert.Equal([(here, here), (hers, hers), (here, null)], new[] { game.Player, guest, bot }.Select(static one => (one.SimulatedBy, one.PlayedBy)));
        Assert.Equal([game.Player, guest], CharacterManager.Humans());
        Assert.Contains(bot, CharacterManager.Players());

        var heard = new EventTrace().Of(Events.MSG_GUIDE_FIRE);
        guest.TellPlayer(Events.MSG_GUIDE_FIRE);
        bot.TellPlayer(Events.MSG_GUIDE_FIRE);
        Assert.Empty(heard.Take());
        game.Player.TellPlayer(Events.MSG_GUIDE_FIRE);
        Assert.Single(heard.Take());
    }
}
