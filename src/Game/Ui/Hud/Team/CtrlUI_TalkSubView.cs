namespace Tavrin.Ui;

public sealed class CtrlUI_TalkSubView : CtrlUI_Base
{
    /// <summary>The microphone is open only while its button is held, and it is held now.</summary>
    // Shell: the voice bar does nothing yet; "MicrophoneBtn" and "SoundBtn" are hidden.
    public bool IsHeldToTalk { get; private set; }
}
