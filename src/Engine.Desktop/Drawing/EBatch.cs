/*
 * The kinds of draw call that Batch.Kind tells apart.
 */
namespace Tavrin.Engine.Desktop;

enum EBatch { Copies, Skinned, Sheet }
