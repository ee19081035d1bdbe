namespace Tavrin.Engine;

/// <summary>A behaviour tree as an asset. Each <see cref="BehaviourTree"/> that runs it makes tasks and variables of its own.</summary>
[Saved]
public sealed class ExternalBehavior : Asset
{
    public string[] VariableNames = [];
    /// <summary>One for each of <see cref="VariableNames"/>.</summary>
    public string[] VariableTypes = [];
    /// <summary>Depth first, from the root.</summary>
    public TreeNode[] Nodes = [];

    /// <summary>Fills the table with new variables, and gives the root of new tasks that are bound to them.</summary>
    internal BehaviourTask Instantiate(SceneObject owner, Dictionary<string, SharedVariable> variables)
    {
        for (var i = 0; i < VariableNames.Length; i++) variables[VariableNames[i]] = TreeTypes.MakeVariable(VariableTypes[i]);
        var next = 0;
        return MakeNext();

        BehaviourTask MakeNext()
        {
            var node = Nodes[next++];
            var task = TreeTypes.MakeTask(node.Task);
            task.SceneObject = owner;
            for (var i = 0; i < node.Fields.Length; i++) TreeTypes.SetField(task, node.Fields[i], node.Values[i], variables);
            for (var i = 0; i < node.ChildCount; i++) ((ParentTask)task).Children.Add(MakeNext());
            return task;
        }
    }
}
