in vec3 way;
out vec4 result;

uniform vec4 _Top;
uniform vec4 _Horizon;
uniform vec4 _Ground;
uniform vec3 toSun;
uniform vec3 sunColor;
uniform vec4 _Rotation;
uniform float _GradiantStartRadius;
uniform float _GradiantEndRadius;
uniform vec4 _GradiantColor;

void main()
{
    vec3 d = normalize(way);
    float up = max(d.y, 0.0);
    vec3 color = mix(_Horizon.rgb, _Top.rgb, 1.0 - exp(-up * 4.5));
    color = mix(color, _Ground.rgb, clamp(-d.y * 6.0, 0.0, 1.0));
    float near = max(dot(d, toSun), 0.0);
    // Products, since powers cost a millisecond without a graphics card.
    float wide = near * near * near;
    wide *= wide;
    float tight = wide * wide * wide;
    color += sunColor * (0.10 * wide + 0.22 * tight * tight * tight);
    color = mix(color, vec3(1.0, 0.97, 0.88), smoothstep(0.9987, 0.9991, near));
#ifdef VEIL
    // A veil toward the safe circle, seen on a plane above the eye. It is closed from the horizon down, where the dark sea meets it.
    float away = length(d.xz / max(d.y, 0.001) - _Rotation.xz);
    color = mix(color, _GradiantColor.rgb, _GradiantColor.a * smoothstep(_GradiantStartRadius, _GradiantEndRadius, away));
#endif
    result = vec4(color, 1.0);
}
