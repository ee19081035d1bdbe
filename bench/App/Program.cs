/*
 * Times firing an event with three listeners, then running a frame with 10,000 pending timers,
 * each against a bare loop that does the least possible. Print hands both loops to Calls.Measure
 * and writes the time of the first, its ratio to the second and its bytes. The timers are
 * registered after the event is measured, and stay pending for the frame measurement.
 */
using Tavrin.App;
using Tavrin.Bench;
using Tavrin.Engine;

// What the game does all the time, each beside the least that could do it.
var somethingHappened = new EventName<uint>("SOMETHING_HAPPENED");
// The listeners add to this sum and the exit code reads it, so their work has a result that is
// used.
var heard = 0L;
void A(uint id) => heard += id;
void B(uint id) => heard += id;
void C(uint id) => heard += id;

EventCallBack<uint> all = A;
all += B;
all += C;
var direct = new Dictionary<string, EventCallBack<uint>> { [somethingHappened.Text] = all };
EventCenter.register(somethingHappened, A);
EventCenter.register(somethingHappened, B);
EventCenter.register(somethingHappened, C);
Print("event with 3 listeners", 200_000,
    n => { for (var i = 0; i < n; i++) EventCenter.fire(somethingHappened, 1u); },
    n => { for (var i = 0; i < n; i++) direct[somethingHappened.Text](1u); });

const int Timers = 10_000;
var plain = new TimerItemModel[Timers];
for (var i = 0; i < Timers; i++)
{
    // 200 walks of 16 add 3,200, far below this delay, so the callbacks stay out of the figures.
    plain[i] = new TimerItemModel { delay = 1_000_000_000, callBack = static () => { } };
    TimerManager.instance.Once(1_000_000_000, static () => { });
}
// A frame without timers costs next to nothing beside one with 10,000.
Print("frame with 10,000 timers", 200,
    n => { for (var i = 0; i < n; i++) FrameLoop.RunFrame(1 / 60.0); },
    n => { for (var i = 0; i < n; i++) Walk(plain, 16); });
return heard > 0 ? 0 : 1;

static void Walk(TimerItemModel[] timers, int milliseconds)
{
    foreach (var timer in timers)
    {
        timer.during += milliseconds;
        if (timer.during >= timer.delay) timer.callBack();
    }
}

static void Print(string name, int count, Action<int> ours, Action<int> least)
{
    // 150 ns beside 50 ns prints as 3.0x.
    var (mine, bytes) = Calls.Measure(count, ours);
    var (other, _) = Calls.Measure(count, least);
    Console.WriteLine($"{name,-28}{mine,10:0.0} ns{mine / other,7:0.0}x{bytes,8:0} bytes");
}
