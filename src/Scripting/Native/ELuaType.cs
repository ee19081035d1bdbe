/*
 * Mirrors lua_type's codes; IsMissing needs None and Nil lowest.
 */
namespace Tavrin.Scripting;

enum ELuaType { None = -1, Nil, Boolean, Pointer, Number, String, Table, Function, Userdata, Thread }
