namespace Tavrin.ContentBuilder.Sounds;

enum EWave { Sine, Triangle, Square, Saw, Noise }
