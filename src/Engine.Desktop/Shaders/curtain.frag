// A wall of light. Fog and darkness leave it alone, since it must be seen from anywhere.
in vec3 world;
in vec4 shaded;
out vec4 result;

uniform vec3 eye;
uniform float seconds;
uniform vec4 _BandColor;
uniform float _Height;
uniform float _AboveEye;

// From 0 to 1 and back, once a unit. Sines cost too much without a graphics card.
float wave(float x)
{
    return smoothstep(0.0, 1.0, abs(fract(x) * 2.0 - 1.0));
}

void main()
{
    float away = distance(world, eye);
    float far = clamp(away / 350.0, 0.0, 1.0);
    // Thin ripples rise on it from near, broad folds from afar.
    float sway = wave(world.x * 0.11 + seconds * 0.1) + wave(world.z * 0.13 - seconds * 0.08);
    float ripples = smoothstep(0.8, 1.0, wave(world.y * 0.45 + sway * 0.35 - seconds * 0.4)) * clamp(1.0 - away / 70.0, 0.0, 1.0);
    float folds = wave(world.x * 0.017 + world.y * 0.004 + seconds * 0.05) * wave(world.z * 0.021 - world.y * 0.003 - seconds * 0.04);
    // Low enough to leave the sky free, and yet above whoever stands on a hill.
    float low = 1.0 - clamp(world.y / min(_Height, eye.y + _AboveEye), 0.0, 1.0);
    float alpha = (mix(0.26, 0.62, far) + 0.2 * folds + 0.3 * ripples) * low * (2.0 - low);
    // It is gone before the camera's far end would cut it.
    alpha *= clamp((1000.0 - away) / 200.0, 0.0, 1.0);
    result = vec4(mix(shaded.rgb * 1.15, _BandColor.rgb * 1.25, max(ripples, 0.45 * folds)), alpha);
}
