/*
 * Turns the text of one template or scene into built bytes: TemplateText makes the objects, and a
 * format class writes them.
 */
using Tavrin.ContentBuilder.Build;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Templates;

/// <summary>Texts of templates and scenes.</summary>
static class TemplateSources
{
    public static byte[] BuildTemplate(BuildInput input) => new TemplateFormat().ToBytes(new TemplateText(input).ReadTemplate(input.ReadText()));

    public static byte[] BuildScene(BuildInput input)
    {
        var text = input.ReadText();
        text.AllowOnly("objects");
        // A missing list is an error, while an empty one gives a scene without objects.
        return new SceneFormat().ToBytes(new TemplateText(input).ReadObjects(text["objects"] ?? throw text.Error("A scene has 'objects'.")));
    }
}
