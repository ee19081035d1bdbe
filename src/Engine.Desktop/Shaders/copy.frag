in vec2 place;
out vec4 result;
uniform sampler2D _MainTex;
uniform vec4 _Color;

void main() { result = texture(_MainTex, place) * _Color; }
