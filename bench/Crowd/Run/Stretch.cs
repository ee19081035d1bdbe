/*
 * Boils the samples of one stage down to averages, rates and percentiles. The constructor picks
 * the samples and sorts their ticks once; the properties compute from those two arrays whenever
 * they are read. Figures for one client go through PerClientSecond. The stage needs two samples or
 * more, since the first is dropped.
 */
namespace Tavrin.Bench;

/// <summary>The figures of one stage of a round. A kilobyte has 1,000 bytes.</summary>
sealed class Stretch
{
    /// <summary>Of IPv4 and UDP.</summary>
    const int DatagramHeaderBytes = 28;

    readonly Sample[] samples;
    readonly float[] ticks;

    public Stretch(IEnumerable<Sample> all, EStage stage)
    {
        // The first began in the stage before.
        samples = [.. all.Where(sample => sample.Stage == stage).Skip(1)];
        // Tick99 and LongestTick read by position, so they rely on this ascending order.
        ticks = [.. samples.SelectMany(static sample => sample.TickMilliseconds).Order()];
    }

    public double Seconds => samples.Sum(static sample => sample.Seconds);
    public double Living => samples.Average(static sample => sample.Living);
    public double TicksASecond => ticks.Length / Seconds;
    public double MeanTick => ticks.Average();
    /// <summary>
    /// Of 200 ticks it takes index 198, which only one tick can exceed.
    /// </summary>
    public double Tick99 => ticks[(int)(ticks.Length * 0.99)];
    public double LongestTick => ticks[^1];
    public double Cores => samples.Sum(static sample => sample.ProcessSeconds) / Seconds;
    public double GarbageKilobytesATick => samples.Sum(static sample => sample.AllocatedBytes) / 1e3 / ticks.Length;
    public double SentKilobytes => PerClientSecond(static sample => sample.SentBytes) / 1e3;
    public double SentKilobytesWithHeaders => SentKilobytes + PerClientSecond(static sample => sample.SentDatagrams) * DatagramHeaderBytes / 1e3;
    public double ReceivedKilobytes => PerClientSecond(static sample => sample.ReceivedBytes) / 1e3;

    /// <summary>To one client in a second, the largest first.</summary>
    public IEnumerable<(string Kind, double Messages, double Kilobytes)> Kinds =>
        from kind in samples.SelectMany(static sample => sample.Kinds.Keys).Distinct()
        let kilobytes = PerClientSecond(sample => sample.Kinds.GetValueOrDefault(kind).Bytes) / 1e3
        orderby kilobytes descending
        select (kind, PerClientSecond(sample => sample.Kinds.GetValueOrDefault(kind).Messages), kilobytes);

    /// <summary>
    /// Divides by client-seconds, so samples with more clients weigh more: 400 bytes over one
    /// second with 10 clients and one with 30 make 10 bytes.
    /// </summary>
    double PerClientSecond(Func<Sample, long> count) => samples.Sum(count) / samples.Sum(static sample => sample.Seconds * sample.Clients);
}
