namespace Drovane.Model.Currencies;

/// <summary>How much energy refills, and how fast.</summary>
internal static class EnergyConfig
{
    public static int SoftLimit => S.GameData.GetConfig("Currency.Energy.SoftLimit", 20);

    public static int RechargeSeconds => S.GameData.GetConfig("Currency.Energy.RechargeTime", 600);
}
