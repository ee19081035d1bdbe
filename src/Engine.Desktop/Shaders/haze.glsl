// The fog's colour, which changes so slowly that each corner's is enough.
#ifdef FOG
uniform vec4 fogColor;
uniform vec4 fogAbove;      // its colour before the sky
out vec3 haze;

void setHaze(vec3 world, vec3 eye)
{
    // As the sky's own gradient, or a far hill would shine before it.
    float up = max(world.y - eye.y, 0.0) * 4.5;
    haze = mix(fogColor.rgb, fogAbove.rgb, min(up / (distance(world, eye) + 0.58 * up + 0.001), 1.0));
}
#endif
