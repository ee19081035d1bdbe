/*
 * Chooses whether a light's shadows are off, hard or soft; a Light starts with Soft.
 */
namespace Tavrin.Engine;

public enum EShadows { Off, Hard, Soft }
