// Models: flat light is worked out by corner, since all corners of a triangle share its normal.
layout(location = 0) in vec3 position;
layout(location = 1) in vec4 normal;
layout(location = 2) in vec4 color;
layout(location = 3) in vec2 uv;
layout(location = 4) in vec4 bone;
layout(location = 5) in vec4 row0;
layout(location = 6) in vec4 row1;
layout(location = 7) in vec4 row2;
layout(location = 8) in vec4 tint;

uniform mat4 viewProjection;
uniform vec3 eye;
uniform vec3 toSun;
uniform vec3 sunColor;
uniform vec3 skyLight;
uniform vec3 groundLight;

out vec3 world;
out vec4 shaded;    // what the light from everywhere gives, and alpha
out vec3 sunlit;    // what the sun adds where it is not in shadow
#ifdef TEXTURED
uniform vec4 _MainTex_ST;
out vec2 place;
#endif
#ifdef SHADOWS
uniform mat4 shadowMatrix;
uniform vec4 shadowRange;
out vec3 shadowPlace;
#endif
#ifdef SKINNED
uniform vec4 bones[192];
#endif
#ifdef RIM
uniform vec4 _RimColor;
#endif
#if defined(WATER) && !defined(STILL)
uniform float seconds;
#endif
#if defined(FOG) && defined(LIT) && !defined(WATER)
uniform float foamHeight;
uniform float seconds;
out float fromFoam;         // 0 in the middle of the line, 1 at its edges
#endif
#ifdef CUTAWAY
uniform vec3 forward;
uniform vec4 cutaway;
out float leaf;             // how much there is of leaves so near to the lens: nothing at 0, and all from 1 on
flat out int spared;        // 1 for a whole crown, which is not left out with the walls; 2 for one above the lens, which has no porthole either
flat out float overhang;    // how many metres beyond the figure it still is left out with the walls
const vec2 leafRange = vec2(3.7, 4.3);  // metres from the lens for 0 and 1
#endif
#if defined(CUTAWAY) || defined(GRAIN)
const int shingles = 2, firstOfLeaves = 6;  // of EGrain
#endif
#ifdef GRAIN
out vec2 grainPlace;        // in boards, tiles or stones
flat out vec4 grainLook;    // how far rows are staggered and bent, how dark joints are, how much neighbours differ
flat out vec2 grainJoint;   // half a joint's width

// By EGrain. Leaves have none.
const vec2 grainMetres[6] = vec2[](vec2(1.0), vec2(3.4, 0.45), vec2(0.7, 0.62), vec2(1.25, 0.6), vec2(1.3, 0.9), vec2(0.9, 0.7));
const vec4 grainLooks[6] = vec4[](vec4(0.0), vec4(0.37, 0.0, 0.17, 0.11), vec4(0.5, 0.0, 0.17, 0.13), vec4(0.5, 0.0, 0.13, 0.1), vec4(0.42, 0.1, 0.15, 0.11), vec4(0.0, 2.2, 0.0, 0.075));
const int firstOfGround = 4;

void layGrain()
{
    int grain = int(255.5 - color.a * 255.0);
    if (grain >= firstOfLeaves) grain = 0;
    // In the model's own space, so that rows run along its walls and eaves however it is turned.
    float steepness = length(normal.xz);
    vec2 metres = grain >= firstOfGround ? position.xz
        : steepness < 0.1 ? position.zx
        : vec2(abs(normal.x) > abs(normal.z) ? position.z : position.x, position.y / steepness);
    grainPlace = metres / grainMetres[grain];
    grainLook = grainLooks[grain];
    grainJoint = 0.022 / grainMetres[grain];
}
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
    world = vec3(dot(r0, p), dot(r1, p), dot(r2, p));
#if defined(WATER) && !defined(STILL)
    // Low, or the line of foam would lie dry or drown.
    world.y += 0.02 * sin(world.x * 0.9 + seconds * 1.1) + 0.026 * sin(world.z * 0.75 - seconds * 0.9 + world.x * 0.5) + 0.014 * sin(dot(world.xz, vec2(2.1, -1.7)) + seconds * 1.6);
#endif
#ifdef CUTAWAY
    int leaves = int(255.5 - color.a * 255.0) - firstOfLeaves;
    // A crown goes at 2.5 m from the trunk of a tree of its usual size, and within a hand's breadth.
    leaf = leaves == 0 ? (distance(world, eye) - leafRange.x) / (leafRange.y - leafRange.x) : 1.0;
    spared = 0;
    // Eaves go with the wall under them, from its inner side on.
    overhang = leaves == shingles - firstOfLeaves ? 1.0 : 0.0;
    if (leaves == 2)
    {
        // Or whoever comes out of a house would see a plank in the air, also at a slant. It slopes away from its wall: seen along it, both end at the same place.
        vec3 n = normalize(vec3(dot(vec3(r0), normal.xyz), dot(vec3(r1), normal.xyz), dot(vec3(r2), normal.xyz)));
        overhang = abs(n.y) < 0.5 ? 3.2 : 3.2 * clamp(16.0 * sign(n.y) * dot(n.xz, forward.xz) - 0.4, 0.0, 1.0);
    }
    if (leaves == 1)
    {
        vec3 way = vec3(r0.w, r1.w, r2.w) - eye;
        float size = length(vec3(r0.x, r1.x, r2.x));
        leaf = 0.5 + 5.0 * (length(way.xz) / size - 2.5);
        // Where walls are left out, it goes with its trunk, or only the rim of its crown would hang in the air.
        if (dot(way.xz, forward.xz) < cutaway.x * length(forward.xz)) leaf = min(leaf, 1.0 - cutaway.z);
        if (leaf >= 1.0) spared = way.y + 2.0 * size > 0.2 ? 2 : 1;
    }
#endif
    vec4 base = color * tint;
#ifdef GRAIN
    layGrain();
    base.a = tint.a;
#endif
#ifdef LIT
    // Right for uneven sizes and mirrored models too.
    vec3 a = vec3(r0.x, r1.x, r2.x), b = vec3(r0.y, r1.y, r2.y), c = vec3(r0.z, r1.z, r2.z);
    vec3 bc = cross(b, c);
    vec3 n = normalize((normal.x * bc + normal.y * cross(c, a) + normal.z * cross(a, b)) * sign(dot(a, bc)) + vec3(0.0, 1e-9, 0.0));
    float height = n.y * 0.5 + 0.5;
    // The sky is brighter on the sun's side, which tells walls apart in the shade.
    float side = 1.0 + 0.08 * (n.x * toSun.x + 1.8 * n.z * toSun.z);
    shaded = vec4(base.rgb * mix(groundLight, skyLight, height) * side, base.a);
    sunlit = base.rgb * sunColor * max(dot(n, toSun), 0.0);
#if defined(FOG) && !defined(WATER)
    // As wide on a flat beach as it is high on a pole. It comes and goes a little. What is level may be the water itself.
    float rise = clamp(0.3 * sqrt(max(1.0 - n.y * n.y, 0.0)), 0.004, 0.05);
    fromFoam = n.y > 0.9999 ? 2.0 : (world.y - foamHeight) / rise + 0.7 * sin(seconds * 0.9 + world.x * 0.31 + world.z * 0.23);
#endif
#ifdef RIM
    float edge = 1.0 - max(dot(n, normalize(eye - world)), 0.0);
    shaded.rgb += _RimColor.rgb * edge * edge;
#endif
#ifdef SHADOWS
    // Off the surface, so that it does not shade itself in stripes: by more texels where the sun only grazes it.
    float lift = shadowRange.w * (3.0 - 2.0 * max(dot(n, toSun), 0.0));
    shadowPlace = (shadowMatrix * vec4(world + n * lift, 1.0)).xyz * 0.5 + 0.5;
#endif
#else
    shaded = base;
    sunlit = vec3(0.0);
#endif
#ifdef TEXTURED
    place = uv * _MainTex_ST.xy + _MainTex_ST.zw;
#endif
#ifdef FOG
    setHaze(world, eye);
#endif
    gl_Position = viewProjection * vec4(world, 1.0);
}
