using Tavrin.Character;

namespace Tavrin.View;

// Shell: plays nothing.
/// <summary>A character's steps, reloads and voice.</summary>
public sealed class AudioMono
{
    public void Init(CharacterActor actor) { }

    public void ClientAddEventListener() { }

    public void ClientRemoveEventListener() { }

    public void Update() { }

    public void PlaySuperJumpAudio() { }

    public void StarBeBoomAudioChange() { }

    public void Destroy() { }
}
