// Loose triangles with colours of their own: widgets, particles, lines, trails.
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
layout(location = 3) in vec2 uv2;

uniform mat4 viewProjection;
uniform vec4 _Color;
#ifdef FOG
uniform vec3 eye;
#endif

out vec3 world;
out vec2 place;
out vec4 tinted;
#ifdef GRAY_BY_CORNER
out float gray;
#endif

void main()
{
    world = position;
    place = uv;
    tinted = color * _Color;
#ifdef GRAY_BY_CORNER
    gray = uv2.x;
#endif
#ifdef FOG
    setHaze(world, eye);
#endif
    gl_Position = viewProjection * vec4(position, 1.0);
}
