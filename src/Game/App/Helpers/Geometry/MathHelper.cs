/*
 * Orders two floats with one comparison; equal values keep their places.
 */
namespace Tavrin.App;

public static class MathHelper
{
    public static void MinMax(float v1, float v2, out float min, out float max) => (min, max) = v1 > v2 ? (v2, v1) : (v1, v2);
}
