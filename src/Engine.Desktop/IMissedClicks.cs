namespace Tavrin.Engine.Desktop;

/// <summary>Notices clicks that begin and end between two frames. The window only tells whether a button is down now.</summary>
interface IMissedClicks
{
    /// <summary>Takes in what has happened since the last frame.</summary>
    void Read();

    /// <summary>Whether a whole click of a button has passed that the window never showed. Ask once a frame.</summary>
    bool Take(EKey button, bool wasDown, bool isDown);
}
