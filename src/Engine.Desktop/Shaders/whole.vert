// One triangle over the whole picture.
out vec2 place;
out vec3 way;
uniform mat4 toWorld;   // from the picture's corners to the directions in which they lie

void main()
{
    place = vec2((gl_VertexID << 1) & 2, gl_VertexID & 2);
    vec2 corner = place * 2.0 - 1.0;
    way = (toWorld * vec4(corner, 1.0, 1.0)).xyz;
    gl_Position = vec4(corner, 1.0, 1.0);
}
