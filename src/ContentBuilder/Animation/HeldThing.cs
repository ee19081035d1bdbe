namespace Tavrin.ContentBuilder.Animation;

/// <summary>What a hand holds in a clip, and at which of its seconds.</summary>
public sealed record HeldThing(string Bone, Hold Hold, Func<float, bool> IsHeldAt);
