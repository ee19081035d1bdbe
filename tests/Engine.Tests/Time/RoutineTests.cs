using System.Collections;

namespace Tavrin.Engine.Tests;

public class RoutineTests
{
    readonly Witness host = new SceneObject("host", new SceneObject("parent")).Add<Witness>();
    readonly List<string> seen = [];

    [Fact]
    public void A_routine_runs_its_first_stretch_at_once_and_waits_as_told()
    {
        Time.FrameCap = 10;
        host.StartRoutine(Steps());
        Assert.Equal(["begin"], seen);
        GameWorld.RunFrames(1);
        Assert.Equal("a frame later", seen[^1]);
        GameWorld.RunFrames(4);
        Assert.Equal("a frame later", seen[^1]);
        GameWorld.RunFrames(1);
        Assert.Equal(["inner", "half a second later"], seen[^2..]);

        IEnumerator Steps()
        {
            seen.Add("begin");
            yield return null;
            seen.Add("a frame later");
            yield return Wait.Seconds(0.5f);
            yield return host.StartRoutine(Inner());
            seen.Add("half a second later");
        }

        IEnumerator Inner()
        {
            seen.Add("inner");
            yield break;
        }
    }

    [Fact]
    public void A_failing_step_ends_only_its_routine_and_runs_its_clean_up()
    {
        host.StartRoutine(Bad());
        host.StartRoutine(Good());
        GameWorld.RunFrames(3);
        Assert.Equal(["clean", "good", "good"], seen);
        Assert.Single(GameWorld.TakeErrors());

        IEnumerator Bad()
        {
            try
            {
                yield return Fails();
            }
            finally
            {
                seen.Add("clean");
            }
        }

        IEnumerator Fails()
        {
            yield return null;
            throw new InvalidOperationException("on purpose");
        }

        IEnumerator Good()
        {
            for (var i = 0; i < 2; i++)
            {
                yield return null;
                seen.Add("good");
            }
        }
    }

    [Fact]
    public void Hiding_the_object_ends_a_routine_and_disabling_the_component_does_not()
    {
        var routine = host.StartRoutine(For_ever());
        host.After(0.1f, () => seen.Add("too late"));
        host.Enabled = false;
        GameWorld.RunFrames(1);
        Assert.False(routine.IsDone);
        host.SceneObject.Active = false;
        Assert.True(routine.IsDone);
        GameWorld.Run(0.2);
        Assert.Empty(seen);

        static IEnumerator For_ever()
        {
            while (true) yield return null;
        }
    }
}
