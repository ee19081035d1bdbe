in vec3 world;
in vec4 shaded;
in vec3 sunlit;
out vec4 result;

uniform vec3 eye;
#ifdef TEXTURED
uniform sampler2D _MainTex;
in vec2 place;
#endif
#ifdef SHADOWS
uniform sampler2DShadow shadowMap;
uniform vec4 shadowRange;   // where they end, how softly, and the width of a texel in the map and in metres
in vec3 shadowPlace;

float around(vec3 at, vec2 off)
{
    vec3 a = vec3(off, 0.0), b = vec3(-off.y, off.x, 0.0);
    return (texture(shadowMap, at + a) + texture(shadowMap, at - a) + texture(shadowMap, at + b) + texture(shadowMap, at - b)) * 0.25;
}

float light()
{
    vec3 at = vec3(shadowPlace.xy, shadowPlace.z - 0.0012);
    if (any(lessThan(at, vec3(0.0))) || any(greaterThan(at, vec3(1.0)))) return 1.0;
    // A single look-up shows the map's texels as steps. The mean of four is a straight ramp, which is then steepened.
    float t = shadowRange.z;
    float lit = around(at, vec2(0.8, 0.35) * t);
#ifdef SOFT_SHADOWS
    lit = (lit + around(at, vec2(0.7, 1.5) * t)) * 0.5;
#else
    lit = smoothstep(0.2, 0.8, lit);
#endif
    float away = distance(world, eye);
    return mix(lit, 1.0, clamp((away - shadowRange.x) * shadowRange.y, 0.0, 1.0));
}
#endif
#ifdef DEPTH_SHADOWS
uniform mat4 DepthMap_Mat;
uniform sampler2D DepthMap_Texture;
uniform float DepthMap_Bias;
uniform vec4 DepthMap_Color;

vec3 placeInMap()
{
    return (DepthMap_Mat * vec4(world, 1.0)).xyz * 0.5 + 0.5;
}

// Digits cannot be blended, so each texel is read by itself. Beside the map nothing stands in the light.
float depthAt(vec2 texel)
{
    if (any(lessThan(texel, vec2(0.0))) || any(greaterThanEqual(texel, vec2(textureSize(DepthMap_Texture, 0))))) return 1.0;
    return dot(texelFetch(DepthMap_Texture, ivec2(texel), 0), 1.0 / vec4(1.0, 255.0, 65025.0, 16581375.0));
}

float lightByDepth()
{
    vec3 at = placeInMap();
    if (at.z > 1.0) return 1.0;
    vec2 texel = at.xy * vec2(textureSize(DepthMap_Texture, 0)) - 0.5;
    vec4 depths = vec4(depthAt(texel), depthAt(texel + vec2(1.0, 0.0)), depthAt(texel + vec2(0.0, 1.0)), depthAt(texel + 1.0));
    vec4 lit = step(at.z - DepthMap_Bias, depths);
    vec2 rows = mix(lit.xz, lit.yw, fract(texel.x));
    return mix(rows.x, rows.y, fract(texel.y));
}
#endif
#ifdef CUTAWAY
uniform vec3 forward;
uniform vec4 cutaway;   // how far away the figure is, the height of its floor, the share that is gone, and how far the porthole is open
uniform vec4 fading;    // see Painter.ValuesOf

in float leaf;
flat in int spared;
flat in float overhang;

// Around the crosshair, as the cosines of 18 and 15 degrees.
const vec2 porthole = vec2(0.951, 0.966);
const float fadingMetres = 0.6;
// Of a wall, the foot stays, or one would take the gap for a way out.
const float footMetres = 0.3;

float dots()
{
    return fract(52.9829189 * fract(dot(gl_FragCoord.xy, vec2(0.06711056, 0.00583715))));
}

bool isCutAway()
{
    vec3 way = world - eye;
    if (leaf < 1.0 && dots() < 1.0 - smoothstep(0.0, 1.0, leaf)) return true;
    float depth = dot(way, forward);
    bool isStanding = fading.z == 0.0;
    if (depth >= cutaway.x + overhang || isStanding && world.y <= cutaway.y) return false;
    // Whoever stands right at the lens would fill the picture.
    float nearer = isStanding ? 0.0 : mix(1.0, fading.x, smoothstep(fading.z, 3.0 * fading.z, depth)) * smoothstep(0.0, fadingMetres, cutaway.x - depth);
    float gone = fading.y * cutaway.z;
    if (isStanding) gone *= step(footMetres, world.y - cutaway.y) * float(spared < 1);
    float open = (1.0 - fading.w) * cutaway.w * float(spared < 2 && depth < cutaway.x);
    gone = max(max(gone, nearer), open * smoothstep(porthole.x, porthole.y, depth / length(way)));
    return dots() < gone;
}
#endif
#if defined(FOG) && defined(LIT) && !defined(WATER)
in float fromFoam;
#endif
#ifdef CUTOFF
uniform float _Cutoff;
#endif
#ifdef DISSOLVE
uniform float _DissolveFactor;
#endif
#ifdef CLIPPED
uniform vec4 _Area;
#endif
#ifdef WATER
uniform vec3 toSun;
uniform vec3 sunColor;
uniform vec3 skyLight;
#endif
#ifdef GRAIN
in vec2 grainPlace;
flat in vec4 grainLook;
flat in vec2 grainJoint;

float grain()
{
    vec2 pixel = fwidth(grainPlace) + 1e-5;
    vec2 at = grainPlace + abs(fract(grainPlace.yx * vec2(0.31, 0.23)) - 0.5) * grainLook.y;
    at.x += floor(at.y) * grainLook.x;
    vec2 lot = fract(floor(at) * vec2(0.1031, 0.0973));
    lot += dot(lot, lot.yx + 33.33);
    float tone = fract((lot.x + lot.y) * lot.x) - 0.5;
    // A joint thinner than a pixel grows fainter, and the whole pattern fades before it would flicker.
    vec2 width = max(grainJoint, pixel * 0.75);
    vec2 joint = clamp((width - 0.5 + abs(fract(at) - 0.5)) / pixel + 0.5, 0.0, 1.0) * grainJoint / width;
    float nearness = clamp(1.5 - 2.0 * max(pixel.x, pixel.y), 0.0, 1.0);
    return 1.0 + (tone * grainLook.w - max(joint.x, joint.y) * grainLook.z) * nearness;
}
#endif

void main()
{
#ifdef CUTAWAY
    if (isCutAway()) discard;
#endif
#ifdef CLIPPED
    if (any(lessThan(world.xy, _Area.xy)) || any(greaterThan(world.xy, _Area.zw))) discard;
#endif
    vec3 color = shaded.rgb;
    float alpha = shaded.a;
#ifdef WATER
    vec3 way = normalize(eye - world);
    float low = 1.0 - max(way.y, 0.0);
    float mirror = low * low * low;
#ifdef DEEP
    vec3 bed = color + sunlit;
#endif
#ifdef STILL
    color += sunlit * (0.35 + 0.9 * toSun.y);
#else
    // The waves move each corner, so the slope of a triangle is only known here. It counts for more than it is.
    vec3 n = normalize(cross(dFdx(world), dFdy(world)));
    n = normalize(vec3(n.x, n.y * 0.1, n.z) * sign(n.y));
    color += sunlit * (0.35 + 0.9 * max(dot(n, toSun), 0.0));
#endif
    color = mix(color, skyLight * 1.35, 0.1 + 0.55 * mirror);
#ifndef STILL
    color += sunColor * 0.35 * smoothstep(0.95, 0.998, dot(n, normalize(way + toSun)));
#endif
    alpha = mix(alpha, 1.0, mirror);
#ifdef DEEP
    color = mix(bed, color, alpha);
#endif
#elif defined(SHADOWS)
    color += sunlit * light();
#elif defined(SHADOWMODE_DEPTH_ONLY)
    color = vec3(placeInMap().z);
#elif defined(SHADOWMODE_SHADOW_DEPTH_ONLY)
    color = vec3(depthAt(placeInMap().xy * vec2(textureSize(DepthMap_Texture, 0))));
#elif defined(DEPTH_SHADOWS)
    color += sunlit * mix(DepthMap_Color.rgb, vec3(1.0), lightByDepth());
#else
    color += sunlit;
#endif
#ifdef GRAIN
    color *= grain();
#endif
#if defined(FOG) && defined(LIT) && !defined(WATER)
    color = mix(color, vec3(0.94, 0.97, 0.96), clamp(3.6 - 4.0 * abs(fromFoam), 0.0, 0.9));
#endif
#ifdef TEXTURED
    vec4 texel = texture(_MainTex, place);
    color *= texel.rgb;
    alpha *= texel.a;
#endif
#ifdef CUTOFF
    if (alpha < _Cutoff) discard;
#endif
#ifdef DISSOLVE
    vec3 cell = floor(world * 14.0);
    if (fract(sin(dot(cell, vec3(12.99, 78.23, 37.72))) * 43758.55) >= _DissolveFactor) discard;
#endif
#ifdef MASK
    result = vec4(1.0);
#elif defined(OVERDRAW)
    result = OVERDRAW;
#elif defined(DEPTH_MAP)
    vec4 digits = fract(gl_FragCoord.z * vec4(1.0, 255.0, 65025.0, 16581375.0));
    result = digits - digits.yzww * vec4(vec3(1.0 / 255.0), 0.0);
#else
    result = vec4(air(color, world, eye), alpha);
#endif
}
