/*
 * Four directions of movement and None, which is the default value.
 */
namespace Tavrin.Home;

public enum EMoveDir { None, Forward, Back, FlankLeft, FlankRight }
