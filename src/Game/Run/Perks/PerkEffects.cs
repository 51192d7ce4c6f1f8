namespace Drovane.Run.Perks;

/// <summary>
/// What perks do, by the effect that their rows name. A new kind of perk is a new entry in one of the tables. All effects may be
/// asked for again and again: each room begins with a fighter that has none.
/// </summary>
public static class PerkEffects
{
    private static readonly Dictionary<string, PerkEffect> ByName = new(
    [
        .. StatPerks.All, .. GunPerks.All, .. FlightPerks.All, .. HitPerks.All, .. PacePerks.All, .. ElementPerks.All,
        .. DefencePerks.All, .. BodyPerks.All, .. KillPerks.All, .. HelperPerks.All, .. FieldPerks.All, .. AllyPerks.All,
        .. RewardPerks.All,
    ]);

    public static PerkEffect? Find(string effect) => ByName.GetValueOrDefault(effect);
}
