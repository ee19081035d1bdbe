// The glow around objects: 1 widens their mask, 2 and 3 blur it, 4 lays it over the picture. Pass 0 draws the mask itself.
in vec2 place;
out vec4 result;

#if PASS == 4
uniform sampler2D _MaskTex;
uniform sampler2D _BlurTex;
uniform sampler2D _SrcTex;
uniform vec4 _GlowColor;

void main()
{
    vec4 color = texture(_SrcTex, place);
    float glow = clamp(texture(_BlurTex, place).r * 1.6, 0.0, 1.0) * (1.0 - texture(_MaskTex, place).r);
    result = vec4(mix(color.rgb, _GlowColor.rgb, glow * _GlowColor.a), color.a);
}
#elif PASS == 1
uniform sampler2D _ExpandOrginTex;
uniform float _GlowSize;

void main()
{
    vec2 step = _GlowSize / vec2(textureSize(_ExpandOrginTex, 0));
    float most = 0.0;
    for (int y = -1; y <= 1; y++)
        for (int x = -1; x <= 1; x++) most = max(most, texture(_ExpandOrginTex, place + vec2(x, y) * step).r);
    result = vec4(vec3(most), 1.0);
}
#else
uniform sampler2D _BlurOrginTex;
uniform float _BlurSize;

void main()
{
#if PASS == 2
    vec2 step = vec2(_BlurSize / float(textureSize(_BlurOrginTex, 0).x), 0.0);
#else
    vec2 step = vec2(0.0, _BlurSize / float(textureSize(_BlurOrginTex, 0).y));
#endif
    float sum = texture(_BlurOrginTex, place).r * 0.4;
    sum += (texture(_BlurOrginTex, place + step).r + texture(_BlurOrginTex, place - step).r) * 0.2;
    sum += (texture(_BlurOrginTex, place + 2.0 * step).r + texture(_BlurOrginTex, place - 2.0 * step).r) * 0.1;
    result = vec4(vec3(sum), 1.0);
}
#endif
