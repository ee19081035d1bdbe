/*
 * Builds behaviour trees from text, runs them frame by frame and compares the trace of their
 * tasks. StepTask writes + and its name at the start and - at the end into a static list, to which
 * the tests add "|" after a frame and "end" when the tree ends. Run clears that list, so a test
 * must not run two trees at once.
 */
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Tests;

public class TreeTests
{
    /// <summary>
    /// In the second case step 1 takes two frames, so its failure and the whole of step 2 fall into
    /// the second, and step 3 is never begun. In the last the flag is set in frame 2, after Until
    /// has looked, so the tree ends in frame 3.
    /// </summary>
    [Theory]
    [InlineData("Sequence: [Step: { Name: 1 }, Step: { Name: 2, Fails: true }, Step: { Name: 3 }]", "+1 -1 +2 -2 end |")]
    [InlineData("Selector: [Step: { Name: 1, Fails: true, Frames: 2 }, Step: { Name: 2 }, Step: { Name: 3 }]", "+1 | -1 +2 -2 end |")]
    [InlineData("Parallel: [Step: { Name: 1, Frames: 9 }, Step: { Name: 2, Frames: 2 }]", "+1 +2 | -2 -1 end |")]
    [InlineData("Repeat: { Count: $Twice, do: [Step: { Name: 1, Fails: true }] }", "+1 -1 | +1 -1 end |")]
    [InlineData("Sequence: [Maybe: [Not: [Step: { Name: 1 }], Step: { Name: 2 }], Step: { Name: $Twice }]", "+1 -1 +2 -2 end |")]
    [InlineData("Parallel: [Until: [IsTrue: { Value: $Flag }], Repeat: [Sequence: [Step: { Frames: 2 }, SetBool: { Variable: $Flag, To: true }]]]", "+0 | -0 | end |")]
    public void A_tree_runs_as_its_text_says(string root, string expected)
    {
        var tree = Run(root);
        while (tree.IsStarted)
        {
            GameWorld.RunFrames(1);
            StepTask.Trace.Add("|");
        }
        Assert.Equal(expected, string.Join(' ', StepTask.Trace));
    }

    /// <summary>
    /// Disabling gives -2 without an "end", and the frame while disabled adds nothing. The three
    /// frames after it start over, finish, and start again.
    /// </summary>
    [Fact]
    public void Disabling_cuts_the_tasks_short_and_enabling_starts_over()
    {
        var tree = Run("Sequence: [Step: { Name: 1 }, Step: { Name: 2, Frames: 2 }]");
        tree.RestartWhenComplete = true;
        GameWorld.RunFrames(1);
        tree.Enabled = false;
        GameWorld.RunFrames(1);
        tree.Enabled = true;
        GameWorld.RunFrames(3);
        Assert.Equal("+1 -1 +2 -2 +1 -1 +2 -2 end +1 -1 +2", string.Join(' ', StepTask.Trace));
    }

    [Theory]
    [InlineData("Sequence:\n    - Nonsense", 4, "There is no task 'Nonsense'")]
    [InlineData("Pause:\n    Second: 1", 4, "PauseTask has no 'Second'")]
    [InlineData("Pause: { Seconds: soon }", 3, "'soon' is no number")]
    [InlineData("Pause: { Seconds: $Thrice }", 3, "There is no variable 'Thrice'")]
    [InlineData("Pause: { Seconds: $Flag }", 3, "'Seconds' takes a SharedFloat")]
    [InlineData("Not: [Step, Step]", 3, "Not cannot run 2 tasks")]
    public void A_wrong_tree_fails_the_build(string root, int line, string message) =>
        Assert.StartsWith($"Assets/a.tree({line}) {message}", FolderWith(root).Build().Errors);

    static ContentFolder FolderWith(string root)
    {
        var folder = new ContentFolder();
        folder.Write("Assets/a.tree", $"variables: {{ SharedInt: Twice, SharedBool: [Flag] }}\nroot:\n  {root}");
        return folder;
    }

    static BehaviourTree Run(string root)
    {
        Assert.Equal((1, ""), FolderWith(root).Build());
        StepTask.Trace.Clear();
        var tree = new SceneObject("bot").Add<BehaviourTree>();
        tree.ExternalBehavior = Assets.Load<ExternalBehavior>("Assets/a.asset");
        tree.Ended += static () => StepTask.Trace.Add("end");
        tree.Start();
        // Set after Start but before the first frame, which is early enough for the tasks to read
        // 2.
        tree.SetVariable("Twice", 2);
        return tree;
    }
}
