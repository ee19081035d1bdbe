using Tavrin.View;

namespace Tavrin.Ui;

/// <summary>Small things that several panels need.</summary>
static class HudFeedback
{
    /// <summary>Only the player hears it.</summary>
    public static void PlaySound(int id) => AudioMgr.instance?.PlayAudio(id);
}
