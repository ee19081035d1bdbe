/*
 * Tests how a named hook finds its handler and how bound objects are connected. Handler.Handle
 * passes a hook to the object that Context.Bind registered and Context.InjectHandle put in place;
 * arguments travel separately, set with Context.SetArgs and fetched by the handler with
 * Context.GetArgs. Recorder notes what it fetched, and Needy shows field injection and how often
 * it is constructed.
 */
using Tavrin.App;

namespace Tavrin.Game.Tests.App;

public sealed class HandlerTests
{
    [Fact]
    public void A_hook_reaches_the_object_bound_for_the_mode()
    {
        Recorder survival = new(), against = new();
        // Neither an unbound hook nor one bound without InjectHandle reaches anybody; binding
        // alone is not enough.
        Handler.Handle(HandlerEvent.HP0);
        Context.Bind<IHP0Handler>(survival);
        Handler.Handle(HandlerEvent.HP0);
        Assert.Empty(survival.Taken);

        Context.InjectHandle();
        Context.SetArgs(HandlerEvent.HP0, "first");
        // A dotted name is matched by its last part. This call consumes "first", so the next one
        // finds null.
        Handler.Handle("Some.Where.HP0");
        Handler.Handle(HandlerEvent.HP0);
        Context.Bind<IHP0Handler>(against);
        Context.InjectHandle();
        Handler.Handle(HandlerEvent.HP0);

        Assert.Equal(["first", null], survival.Taken);
        Assert.Equal([null], against.Taken);
    }

    [Fact]
    public void A_hook_without_handler_does_nothing()
    {
        Handler.Handle(HandlerEvent.RegenerateGoods);
        Handler.Handle(HandlerEvent.RegenerateGoods, 5);
        Handler.Handle(HandlerEvent.ActiveQuite);
    }

    [Fact]
    public void An_argument_of_another_type_is_an_error_and_gone()
    {
        Context.SetArgs("hook", 5);
        // The argument is removed even though the cast fails, so the second read finds nothing.
        Assert.Throws<InvalidCastException>(() => Context.GetArgs<string>("hook"));
        Assert.Null(Context.GetArgs<string>("hook"));
    }

    [Fact]
    public void Bound_objects_are_filled_from_one_another()
    {
        var container = new Container();
        container.Bind<Needy>();
        container.Bind(new Recorder());
        container.Inject();
        var first = Needy.Last!;
        Assert.NotNull(first.Handler);

        // A second binding of the same type must not construct again, or Last would point to a new
        // object.
        container.Bind<Needy>();
        Assert.Same(first, Needy.Last);
    }

    public sealed class Recorder : IHP0Handler
    {
        public List<string?> Taken { get; } = [];

        public void HP0Handle() => Taken.Add(Context.GetArgs<string>(HandlerEvent.HP0));
    }

    public sealed class Needy
    {
        /// <summary>
        /// Filled by interface: Recorder is bound after Needy, so the field can only be set in
        /// Inject, not while binding.
        /// </summary>
        [Inject] public IHP0Handler? Handler;

        public Needy() => Last = this;

        public static Needy? Last { get; private set; }
    }
}
