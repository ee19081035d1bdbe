/*
 * Two-valued choice in which a field left unset holds Normal, 0.
 */
namespace Tavrin.Character;

public enum ShakeType
{
    Normal,
    BananaPeel,
}
