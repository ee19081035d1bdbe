using System.Text.Json;
using Tavrin.ContentBuilder.Build;

namespace Tavrin.ContentBuilder.Models;

/// <summary>The bones of a model, in its order, as the text by which the game binds a garment to a skeleton.</summary>
static class BoneListSource
{
    public static byte[] Build(BuildInput input)
    {
        var text = input.ReadText();
        text.AllowOnly("model");
        var bones = ModelSource.Read(input, text.Need("model"), Recoloring.None).BoneNames;
        return bones.Length > 0 ? JsonSerializer.SerializeToUtf8Bytes(new { bones, rootBone = bones[0] }) : throw text.Error("This model hangs on no bones.");
    }
}
