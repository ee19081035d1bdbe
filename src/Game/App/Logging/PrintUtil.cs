/*
 * Turns XML nodes and objects of any type into readable text of several lines.
 */
using System.Globalization;
using System.Text;
using System.Xml;

namespace Tavrin.App;

/// <summary>Shows data as text, for whoever looks for a fault.</summary>
public static class PrintUtil
{
    public static string PrintXML(XmlNode node)
    {
        var text = new StringBuilder();
        // Fragment allows several top-level elements or bare text, where a document must have one
        // root.
        var layout = new XmlWriterSettings { Indent = true, IndentChars = "  ", OmitXmlDeclaration = true, ConformanceLevel = ConformanceLevel.Fragment };
        // Writes the node's content without its own tag; disposing the writer flushes it before
        // the text is read.
        using (var writer = XmlWriter.Create(text, layout)) node.WriteContentTo(writer);
        return text.ToString();
    }

    /// <summary>The type, then a line for each public property.</summary>
    public static string PrintObject(object? instance)
    {
        if (instance == null) return "[Null Object]" + Environment.NewLine;
        var text = new StringBuilder().AppendLine(instance.GetType().FullName);
        // Indexers are skipped, since GetValue without arguments would throw on them.
        foreach (var property in instance.GetType().GetProperties())
            if (property.GetIndexParameters().Length == 0) text.AppendLine(CultureInfo.InvariantCulture, $"{property.Name} : {property.GetValue(instance)}");
        return text.AppendLine().ToString();
    }
}
