/*
 * Selects whether the test mesh is drawn by the instanced call or the plain one.
 */
namespace Tavrin.Tools;

public enum eTestingDrawType { Instanced, DrawMesh }
