/*
 * Builds a behaviour tree from its text. Build makes a shared variable for each declared name,
 * then AddTask walks from the root downwards and appends each task to nodes, and DataFormat writes
 * the lists. The variables must come first, because setting a task's fields takes them. Tasks are
 * made here to check names, fields and numbers of children; what is written of them is text.
 */
using Tavrin.ContentBuilder.Build;
using Tavrin.ContentBuilder.Text;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder;

/// <summary>A behaviour tree: its variables by kind, and its root. See docs/bots.md.</summary>
sealed class TreeSource
{
    /// <summary>Holds the children of a task that also has fields.</summary>
    const string ChildrenKey = "do";

    readonly BuildInput input;
    /// <summary>
    /// Names and types are written as two lists that match by position, which holds because both
    /// come from this one table.
    /// </summary>
    readonly Dictionary<string, SharedVariable> variables = [];
    /// <summary>
    /// A flat list in which each task stands before its children: a root with the tasks a, which
    /// holds b, and c gives root, a, b, c. The child counts keep the shape.
    /// </summary>
    readonly List<object?> nodes = [];

    TreeSource(BuildInput input) => this.input = input;

    public static byte[] Build(BuildInput input) => new TreeSource(input).Build();

    /// <summary>
    /// Gives an InvalidDataException the line of the place it concerns. Other exceptions pass
    /// unchanged.
    /// </summary>
    static T At<T>(TextNode place, Func<T> make)
    {
        try
        {
            return make();
        }
        catch (InvalidDataException error)
        {
            throw place.Error(error.Message);
        }
    }

    static void At(TextNode place, Action act) => At(place, () =>
    {
        act();
        return true;
    });

    static List<object?> ListOf(IEnumerable<string> texts) => [.. texts];

    /// <summary>
    /// Joins a list with blanks, so [1, 2, 3] becomes '1 2 3'; a single value stays as it is.
    /// </summary>
    static string ValueOf(TextNode value) => string.Join(' ', value.OneOrMore().Select(static part => part.Text));

    byte[] Build()
    {
        var text = input.ReadText();
        text.AllowOnly("variables", "root");
        foreach (var (kind, names) in text["variables"]?.Entries ?? [])
        {
            // A kind takes one name or a list of them, and each name gets a variable of its own.
            foreach (var name in names.OneOrMore())
            {
                var variable = At(kind, () => TreeTypes.MakeVariable(input.TreeType(kind)));
                if (!variables.TryAdd(name.Text, variable)) throw name.Error($"There are two variables '{name.Text}'.");
            }
        }
        AddTask(text.Need("root"));
        return new DataFormat().ToBytes(typeof(ExternalBehavior), new()
        {
            [nameof(ExternalBehavior.VariableNames)] = ListOf(variables.Keys),
            [nameof(ExternalBehavior.VariableTypes)] = ListOf(variables.Values.Select(static variable => variable.GetType().Name)),
            [nameof(ExternalBehavior.Nodes)] = nodes,
        });
    }

    /// <summary>A name alone, a name with a list of children, or a name with fields.</summary>
    void AddTask(TextNode text)
    {
        var (name, body) = text.IsText ? (text, null)
            : text.Entries.ToArray() is [var only] ? (only.Key, (TextNode?)only.Value)
            : throw text.Error("One task belongs here.");
        var task = At(name, () => TreeTypes.MakeTask(input.TreeType(name)));
        // A list behind the name holds children, so there are no fields. Otherwise all entries but
        // 'do' are fields.
        var fields = body is { IsList: false } ? body.Without(ChildrenKey).Entries.ToArray() : [];
        var children = (body is { IsList: true } ? body : body?[ChildrenKey])?.Items.ToArray() ?? [];

        // A parent task whose ChildCount is 0 takes any number from one upwards; another count
        // must be met exactly, so 3 children for a count of 2 are refused. Other tasks take none.
        var fits = task is ParentTask parent ? children.Length > 0 && (parent.ChildCount == 0 || parent.ChildCount == children.Length) : children.Length == 0;
        if (!fits) throw name.Error($"{name.Text} cannot run {children.Length} tasks.");
        // Sets the field on the task made here, so a bad one fails at its own line; the same text
        // is written below.
        foreach (var (field, value) in fields) At(field, () => TreeTypes.SetField(task, field.Text, ValueOf(value), variables));

        nodes.Add(new Dictionary<string, object?>
        {
            [nameof(TreeNode.Task)] = name.Text,
            [nameof(TreeNode.Fields)] = ListOf(fields.Select(static field => field.Key.Text)),
            [nameof(TreeNode.Values)] = ListOf(fields.Select(static field => ValueOf(field.Value))),
            [nameof(TreeNode.ChildCount)] = children.Length,
        });
        // Must follow the adding of the task itself, to keep parents before children.
        foreach (var child in children) AddTask(child);
    }
}
