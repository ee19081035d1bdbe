/*
 * Turns game events into lines of news on three announcement nodes. Listen subscribes the
 * handlers, and from then on each event either shows a line or is dropped. Poison and bomb news
 * compete for one place and the poison wins: it hides a bomb line, while a bomb line is not shown
 * over it. The sword events share a node of their own.
 */
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>The lines of news under the compass: the poison, the bombs and the energy sword.</summary>
sealed class MapNews(SceneObject announcements)
{
    const int ShrinksSoonText = 339, ShrinksText = 340;
    const int SwordAppearedText = 341, SwordDrawnText = 342, SwordDroppedText = 343;
    /// <summary>So long before the circle shrinks, or as soon as a shorter countdown begins.</summary>
    const int WarningSeconds = 30;

    // The first two stand in one place.
    readonly MapAnnouncement poisonAnnoRec = announcements.Node<MapAnnouncement>("poison"), bombAnnoRec = announcements.Node<MapAnnouncement>("bomb");
    readonly MapAnnouncement recSJ = announcements.Node<MapAnnouncement>("shengjian");
    int secondsToShrink;

    public void Listen(Subscriptions listeners)
    {
        listeners.Add(Events.UPDATE_REMAIN_SAFE_TIME, AnnouncePoison);
        listeners.Add(Events.StartBombing, startBombHint);
        listeners.Add(Events.ON_SPAWN_ENERGY_SWORD, initEnergySword);
        listeners.Add(Events.MSG_ACTION_DRAW_OVER, getEnergySword);
        listeners.Add(Events.ON_DROP_ENERGY_SWORD, dropEnergySword);
    }

    void AnnouncePoison(int secondsLeft)
    {
        // A countdown that rises has started anew, and the initial 0 makes the first one count
        // too. So 20 after 0 warns at once, while 60 after 0 waits until 30 comes.
        var begins = secondsLeft > secondsToShrink;
        secondsToShrink = secondsLeft;
        if (secondsLeft is not (0 or WarningSeconds) && !(begins && secondsLeft < WarningSeconds)) return;
        bombAnnoRec.SceneObject.Active = false;
        poisonAnnoRec.ShowAnnounceEffect(LanguageUtil.DescTextWithNumber(secondsLeft == 0 ? ShrinksText : ShrinksSoonText, secondsLeft));
    }

    void startBombHint()
    {
        if (!poisonAnnoRec.SceneObject.Active) bombAnnoRec.ShowAnnounceEffect();
    }

    void initEnergySword() => recSJ.ShowAnnounceEffect(LanguageUtil.GetDescTextByKey(SwordAppearedText));

    void getEnergySword(uint netId) => AnnounceSword(netId, SwordDrawnText);

    void dropEnergySword(uint netId) => AnnounceSword(netId, SwordDroppedText);

    void AnnounceSword(uint netId, int text)
    {
        // The name comes from the character, so no line appears when none is found for this id.
        if (CharacterManager.GetCharacterClient(netId) is { } player) recSJ.ShowAnnounceEffect(player.CharData.curName + LanguageUtil.GetDescTextByKey(text));
    }
}
