// What lies between a point and the eye.
#ifdef FOG
in vec3 haze;               // the fog's colour at this height
uniform vec4 fogRange;      // 1 through its depth, minus its start in depths, and what it hides: at its end, and how much more a depth further on
uniform float _Clearness;   // the share of the fog that a material shines through
#endif
#ifdef LIGHT_AREA_CIRCLE
uniform vec4 _LightCenter;
uniform vec4 _LightParams0;
uniform vec4 _BlackNearColor;
uniform vec4 _BlackFarColor;
uniform float _VeilHeight;  // where clouds count as standing: on the plane of the sky's veil, in metres above the eye
#endif

vec3 air(vec3 color, vec3 world, vec3 eye)
{
#if defined(FOG) || defined(LIGHT_AREA_CIRCLE)
    float away = distance(world, eye);
#endif
#ifdef FOG
    float depth = away * fogRange.x + fogRange.y;
    float thickness = clamp(depth, 0.0, 1.0);
    thickness *= thickness * (3.0 - 2.0 * thickness) * min(fogRange.z + fogRange.w * max(depth - 1.0, 0.0), 1.0);
    color = mix(color, haze, thickness * (1.0 - _Clearness));
#endif
#ifdef LIGHT_AREA_CIRCLE
    // What is high up darkens together with the sky before which it stands.
    float height = _VeilHeight > 0.0 ? _VeilHeight : 100.0;
    vec3 place = mix(eye, world, min(height / max(world.y - eye.y, 1.0), 1.0));
    float outside = clamp((distance(place.xz, _LightCenter.xz) - _LightCenter.w) / max(_LightParams0.w, 0.01), 0.0, 1.0);
    float far = clamp(away / max(_LightParams0.z, 1.0), 0.0, 1.0) * _LightParams0.y;
    vec3 gray = mix(color, vec3(dot(color, vec3(0.3, 0.59, 0.11))), _LightParams0.x);
    color = mix(color, gray * mix(_BlackNearColor.rgb, _BlackFarColor.rgb, clamp(far, 0.0, 1.0)), outside);
#endif
    return color;
}
