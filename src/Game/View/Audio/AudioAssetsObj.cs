using Tavrin.Engine;

namespace Tavrin.View;

/// <summary>A clip in the cache.</summary>
sealed record AudioAssetsObj(AudioClip m_AudioClip);
