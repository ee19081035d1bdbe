using Tavrin.App;

namespace Tavrin.Game.Tests.App;

public sealed class HandlerTests
{
    [Fact]
    public void AHookReachesTheObjectBoundForTheMode()
    {
        Recorder survival = new(), against = new();
        Handler.Handle(HandlerEvent.HP0);
        Context.Bind<IHP0Handler>(survival);
        Handler.Handle(HandlerEvent.HP0);
        Assert.Empty(survival.Taken);

        Context.InjectHandle();
        Context.SetArgs(HandlerEvent.HP0, "first");
        Handler.Handle("Some.Where.HP0");
        Handler.Handle(HandlerEvent.HP0);
        Context.Bind<IHP0Handler>(against);
        Context.InjectHandle();
        Handler.Handle(HandlerEvent.HP0);

        Assert.Equal(["first", null], survival.Taken);
        Assert.Equal([null], against.Taken);
    }

    [Fact]
    public void AHookWithoutHandlerDoesNothing()
    {
        Handler.Handle(HandlerEvent.RegenerateGoods);
        Handler.Handle(HandlerEvent.RegenerateGoods, 5);
        Handler.Handle(HandlerEvent.ActiveQuite);
    }

    [Fact]
    public void AnArgumentOfAnotherTypeIsAnErrorAndGone()
    {
        Context.SetArgs("hook", 5);
        Assert.Throws<InvalidCastException>(() => Context.GetArgs<string>("hook"));
        Assert.Null(Context.GetArgs<string>("hook"));
    }

    [Fact]
    public void BoundObjectsAreFilledFromOneAnother()
    {
        var container = new Container();
        container.Bind<Needy>();
        container.Bind(new Recorder());
        container.Inject();
        var first = Needy.Last!;
        Assert.NotNull(first.Handler);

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
        [Inject] public IHP0Handler? Handler;

        public Needy() => Last = this;

        public static Needy? Last { get; private set; }
    }
}
