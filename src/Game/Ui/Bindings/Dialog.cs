using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>
/// Makes its object a screen, in the lobby or in a battle: while it is shown the mouse is free, and if it is the
/// newest one, Escape and Enter press its buttons.
/// </summary>
public sealed class Dialog : Component
{
    static readonly List<Dialog> shown = [];
    static long answeredFrame = -1;
    static bool tookKey;

    /// <summary>The first usable one is pressed.</summary>
    public Button[] OnEscape = [], OnEnter = [];
    /// <summary>The key that opened it. It presses the last of Escape's buttons, which closes the whole screen.</summary>
    public EBinding ClosingKey;
    /// <summary>The player can walk and jump under it.</summary>
    public bool IsOverlay;
    /// <summary>The key of the chat closes it, and opens the chat as if it had not been there.</summary>
    public bool MakesWayForChat;
    /// <summary>It stays the newest, as a message box does.</summary>
    public bool IsOnTop;

    static Dialog() => Statics.OnReset(() =>
    {
        shown.Clear();
        answeredFrame = -1;
    });

    /// <summary>The one that has the keys; null when none is shown.</summary>
    public static Dialog? Newest => shown.Count > 0 ? shown[^1] : null;

    /// <summary>Gives this frame's keys to the newest dialog, once however often it is called; true when that took one.</summary>
    public static bool AnswerKeys()
    {
        if (answeredFrame == Time.Frame) return tookKey;
        answeredFrame = Time.Frame;
        tookKey = Newest is { } dialog && dialog.Answer();
        return tookKey;
    }

    /// <summary>As if the player had closed each, the newest first. To a question he says no.</summary>
    public static void CloseAll()
    {
        foreach (var dialog in shown.AsEnumerable().Reverse().ToList())
        {
            var button = dialog.IsOnTop ? Array.Find(dialog.OnEscape, static button => button.IsUsable) : dialog.OnEscape.LastOrDefault();
            button?.Click();
        }
    }

    protected override void OnEnabled() => shown.Insert(IsOnTop ? shown.Count : shown.Count(static other => !other.IsOnTop), this);

    protected override void OnDisabled() => shown.Remove(this);

    protected override void OnFrame() => AnswerKeys();

    bool Answer()
    {
        if (InputField.WasTyping) return false;
        if (MakesWayForChat && BindingTable.Of(EBinding.Chat).WasPressed)
        {
            OnEscape[^1].Click();
            // What has been closed would keep the keys until the frame ends.
            SceneObject.Active = false;
            return false;
        }
        var isClosingKey = ClosingKey != EBinding.None && BindingTable.Of(ClosingKey).WasPressed;
        var buttons = isClosingKey ? [.. OnEscape.TakeLast(1)] : Input.WasPressed(EKey.Escape) ? OnEscape : Input.WasPressed(EKey.Enter) ? OnEnter : null;
        if (buttons == null) return false;
        Array.Find(buttons, static button => button.IsUsable)?.Click();
        return true;
    }
}
