// Loose triangles with colours of their own: widgets, particles, lines, trails.
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;

uniform mat4 viewProjection;
uniform vec4 _Color;
uniform vec4 worldRow0, worldRow1, worldRow2;

out vec3 world;
out vec2 flat_;
out vec2 place;
out vec4 tinted;

void main()
{
    vec4 p = vec4(position, 1.0);
    flat_ = position.xy;
    world = vec3(dot(worldRow0, p), dot(worldRow1, p), dot(worldRow2, p));
    place = uv;
    tinted = color * _Color;
    gl_Position = viewProjection * vec4(world, 1.0);
}
