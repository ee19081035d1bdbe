in vec3 world;
in vec2 flat_;
in vec2 place;
in vec4 tinted;
out vec4 result;

uniform sampler2D _MainTex;
uniform vec3 eye;
#ifdef CLIPPED
uniform vec4 _Area;
#endif
#ifdef CIRCLE
uniform vec4 _Center;
uniform float _Slider;
#endif

void main()
{
#ifdef CLIPPED
    if (any(lessThan(flat_, _Area.xy)) || any(greaterThan(flat_, _Area.zw))) discard;
#endif
    vec4 color = tinted * texture(_MainTex, place);
#ifdef GRAY
    color.rgb = vec3(dot(color.rgb, vec3(0.3, 0.59, 0.11)));
#endif
#ifdef CIRCLE
    color.a *= smoothstep(_Slider - 1.5, _Slider + 1.5, distance(flat_, _Center.xy));
#endif
    result = vec4(air(color.rgb, world, eye), color.a);
}
