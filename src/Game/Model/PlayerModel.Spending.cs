using Drovane.Model.Records;

namespace Drovane.Model;

public sealed partial class PlayerModel
{
    private const string SpentHistoryLength = "90d";

    /// <summary>Remembers a payment in real money.</summary>
    public void AddSpent(decimal amount)
    {
        BlackboardModel.IncreaseCounter("Spent", (int)Math.Clamp(decimal.Round(amount * 100), int.MinValue, int.MaxValue));
        BlackboardModel.IncreaseCounter(BlackboardModel.IapCount, 1);
        Spent += amount;
        var time = DeviceTime;
        while (!SpentHistory.TryAdd(time, amount))
            time++;
    }

    /// <summary>Forgets payments so old that nobody asks for them.</summary>
    public void InitSpendHistory(long clockOffset)
    {
        var oldest = DeviceTime - clockOffset - ModelTimeHelpers.GetDurationInMilliseconds(SpentHistoryLength);
        foreach (var time in SpentHistory.Keys.Where(time => time < oldest).ToList())
            SpentHistory.Remove(time);
    }

    public decimal GetSpentLastXDays(int days) => GetPaymentsOfLastDays(days).Sum();

    public decimal GetMaxPaymentLastXDays(int days) => GetPaymentsOfLastDays(days).DefaultIfEmpty().Max();

    // Payments are kept by the device's own time, whatever the server says.
    internal static long DeviceTime => new DateTimeOffset(Time.Clock.UtcNow).ToUnixTimeMilliseconds();

    private IEnumerable<decimal> GetPaymentsOfLastDays(int days)
    {
        var oldest = DeviceTime - days * ModelTimeHelpers.DayInMilliseconds;
        return SpentHistory.Where(payment => payment.Key >= oldest).Select(payment => payment.Value);
    }
}
