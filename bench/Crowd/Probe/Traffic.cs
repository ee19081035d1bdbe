/*
 * Pairs a message count with its bytes; adding replaces the value.
 */
namespace Tavrin.Bench;

readonly record struct Traffic(long Messages, long Bytes);
