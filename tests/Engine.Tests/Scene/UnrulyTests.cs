/*
 * Runs 2000 seeds of six frames each and compares the tree after every frame with what its local
 * values say it should be. Problems come from two sides: errors the engine or Unruly writes to the
 * log, and differences that Check finds. Both go into one list for each seed, which must be empty
 * at the end.
 */
using System.Numerics;

namespace Tavrin.Engine.Tests;

/// <summary>Scenes full of <see cref="Unruly"/> components. A seed that fails once fails again.</summary>
public class UnrulyTests
{
    [Fact]
    public void Whatever_callbacks_do_lives_keep_their_order_and_the_tree_stays_whole()
    {
        for (var seed = 1; seed <= 2000; seed++)
        {
            // Clears what the seed before left, so that a seed gives the same run alone as in the
            // row.
            Statics.Reset();
            Randoms.Seed(seed);
            Time.FrameCap = 50;
            var problems = new List<string>();
            EngineLog.Written += (_, text, _) =>
            {
                // Unruly may ask to put an object below its own child. The message about that is
                // expected and not counted.
                if (!text.Contains("own child")) problems.Add(text);
            };
            for (var frame = 0; frame < 6; frame++)
            {
                // Between 10 and 59 changes for each frame, depending on the seed. The call to Act
                // from outside gets things going while there is no component yet.
                Unruly.ActsLeft = 10 + seed % 50;
                Unruly.Act();
                GameWorld.RunFrames(1);
                foreach (var scene in Scenes.Loaded)
                    foreach (var root in scene.Roots) Check(root, null, true, Matrix4x4.Identity);
            }
            Assert.True(problems.Count == 0, $"Seed {seed}:\n{string.Join("\n", problems.Take(5))}");

            // Walks down the tree, working out visibility and place anew from Active and the local
            // values, then compares them with what the engine reports. shown and toWorld are
            // passed by value, so a child's changes do not reach its siblings.
            void Check(Transform transform, Transform? parent, bool shown, Matrix4x4 toWorld)
            {
                var o = transform.SceneObject;
                shown &= o.Active;
                // The local matrix stands on the left because vectors are rows here: a point
                // passes through the child first, then through its parents.
                toWorld = Maths.Matrix(transform.LocalPosition, transform.LocalRotation, transform.LocalScale) * toWorld;
                if (o.IsDestroyed || o.Transform != transform || transform.Parent != parent) problems.Add($"{o} does not belong here.");
                if (o.ActiveInScene != shown) problems.Add($"{o} should be {(shown ? "shown" : "hidden")}.");
                if (Vector3.Distance(toWorld.Translation, transform.Position) > 0.01f) problems.Add($"{o} lies at {transform.Position}, not at {toWorld.Translation}.");
                foreach (var component in o.GetAll<Unruly>())
                    if (component.IsRunning != (shown && component.Enabled)) problems.Add($"{component} should be {(shown ? "on" : "off")}.");
                foreach (var child in transform.Children) Check(child, transform, shown, toWorld);
            }
        }
    }
}
