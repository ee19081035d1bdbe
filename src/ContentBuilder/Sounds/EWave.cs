namespace Tavrin.ContentBuilder.Sounds;

/// <summary>Grains are single clicks at random moments: gravel, leaves, embers, torn air. Their pitch is how many there are a second.</summary>
enum EWave { Sine, Triangle, Square, Saw, Noise, Grains }
