namespace Tavrin.Engine;

static class TriggerPairs { public static void Change(Collider c) { } }
