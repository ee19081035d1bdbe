/*
 * Names commands of lua_gc; the machine fixes their numbers.
 */
namespace Tavrin.Scripting;

enum ECollect { Everything = 2, Step = 5 }
