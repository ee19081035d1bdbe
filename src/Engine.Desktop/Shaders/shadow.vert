// Models as the sun sees them: depth only.
layout(location = 0) in vec3 position;
layout(location = 4) in vec4 bone;
layout(location = 5) in vec4 row0;
layout(location = 6) in vec4 row1;
layout(location = 7) in vec4 row2;

uniform mat4 viewProjection;
#ifdef SKINNED
uniform vec4 bones[192];
#endif

void main()
{
#ifdef SKINNED
    int first = int(bone.x) * 3;
    vec4 r0 = bones[first], r1 = bones[first + 1], r2 = bones[first + 2];
#else
    vec4 r0 = row0, r1 = row1, r2 = row2;
#endif
    vec4 p = vec4(position, 1.0);
    gl_Position = viewProjection * vec4(dot(r0, p), dot(r1, p), dot(r2, p), 1.0);
}
