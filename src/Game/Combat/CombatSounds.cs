using System.Numerics;
using Tavrin.Engine;
using Tavrin.View;

namespace Tavrin.Combat;

/// <summary>Plays rows of <c>AudioSetting</c> on the player's own track. Each returns the id that stops the sound.</summary>
static class CombatSounds
{
    /// <summary>Without a place, or following an object.</summary>
    public static int Play(int soundId, Transform? source = null) => AudioMgr.instance?.PlayAudio(soundId, parent: source) ?? 0;

    /// <param name="clip">Empty for the row's own clips.</param>
    public static int PlayAt(int soundId, Vector3 position, string clip = "") =>
        AudioMgr.instance?.PlayAudio(soundId, StateTrackType.SELF, clip, 0, null, position.X, position.Y, position.Z) ?? 0;
}
