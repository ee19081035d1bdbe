/*
 * Tells the kinds of node apart; only the string kind is written in quotes.
 */
namespace Tavrin.App;

public enum JsonValueType
{
    JsonValueType_Null = 0,
    JsonValueType_String = 1,
    JsonValueType_Int = 2,
    JsonValueType_Float = 3,
    JsonValueType_Double = 4,
    JsonValueType_Bool = 5,
    JsonValueType_Object = 6,
    JsonValueType_Array = 7,
}
