in vec3 world;
in vec2 place;
in vec4 tinted;
out vec4 result;

uniform sampler2D _MainTex;
uniform vec3 eye;
#ifdef CLIPPED
uniform vec4 _Area;
#endif
#ifdef CUTAWAY
uniform vec3 forward;
uniform vec4 cutaway;
uniform vec4 fading;    // as in surface.frag
const float fadingMetres = 0.6;
#endif
#ifdef GRAY_BY_CORNER
in float gray;
#endif
#ifdef CIRCLE
uniform vec4 _Center;
uniform float _Slider;
#endif

void main()
{
#ifdef CLIPPED
    if (any(lessThan(world.xy, _Area.xy)) || any(greaterThan(world.xy, _Area.zw))) discard;
#endif
    vec4 color = tinted * texture(_MainTex, place);
#ifdef GRAY
    float amount = 1.0;
#ifdef GRAY_BY_CORNER
    amount = gray;
#endif
    color.rgb = mix(color.rgb, vec3(dot(color.rgb, vec3(0.3, 0.59, 0.11))), amount);
#endif
#ifdef CIRCLE
    color.a *= smoothstep(_Slider - 1.5, _Slider + 1.5, distance(world.xy, _Center.xy));
#endif
#ifdef CUTAWAY
    color.a *= 1.0 - fading.x * smoothstep(0.0, fadingMetres, cutaway.x - dot(world - eye, forward));
#endif
#ifdef OVERDRAW
    result = OVERDRAW;
#else
    result = vec4(air(color.rgb, world, eye), color.a);
#endif
}
