namespace Tavrin.Engine.Desktop;

/// <summary>Notices what the buttons of the mouse do between two frames. The window only tells whether a button is down now.</summary>
interface IMissedClicks
{
    /// <summary>Takes in what has happened since the last frame.</summary>
    void Read();

    /// <summary>Whether a button has gone down and up, or up and down again, so that the window never showed it. Ask once a frame.</summary>
    bool Take(EKey button, bool wasDown, bool isDown);
}
