namespace Tavrin.Render;

/// <summary>How a batch is drawn. With compute shaders it is left to somebody else.</summary>
public enum eDrawType
{
    T1_DRAW_INST_PLUS_CS = 0,
    T2_DRAW_INST = 1,
    T3_DRAW_MESH = 2,
}
