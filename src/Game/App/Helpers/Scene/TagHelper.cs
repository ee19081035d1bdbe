/*
 * Tests whether an object carries exactly the given tag, case included.
 */
using Tavrin.Engine;

namespace Tavrin.App;

public static class TagHelper
{
    public static bool CompareTag(SceneObject obj, string tag) => obj.Tag == tag;
}
