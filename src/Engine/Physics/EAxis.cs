/*
 * Names the local axis along which the height of a CapsuleCollider runs.
 */
namespace Tavrin.Engine;

public enum EAxis { X, Y, Z }
