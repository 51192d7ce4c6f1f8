using Drovane.Model.Run;
using Drovane.Run.Effects;

namespace Drovane.Run.Perks;

// Drones and other things that circle the fighter.
public sealed partial class DrovaneCharacterPerks
{
    public List<Drone> Drones { get; } = [];

    public int AttackDroneDamage { get; private set; }

    public int AttackDroneRateOfFire { get; private set; }

    private CoreGameModel? Run => Maybe.PlayerModel?.CoreGameModel;

    // Blobs go on in the next room.
    private int Blobs
    {
        get => (Character.IsEnemyPlayer ? Run?.EnemyPlayerNumberOfGelatineBlobs : Run?.NumberOfGelatineBlobs) ?? 0;
        set
        {
            if (Run is not { } run)
                return;

            if (Character.IsEnemyPlayer)
                run.EnemyPlayerNumberOfGelatineBlobs = value;
            else
                run.NumberOfGelatineBlobs = value;
        }
    }

    /// <summary>From now on all of them shoot.</summary>
    public void EnableAttackDrones(int damage, int rateOfFire)
    {
        (AttackDroneDamage, AttackDroneRateOfFire) = (damage, rateOfFire);
        ReindexDrones();
    }

    public void AddDamageOverTimeDrone(DamageOverTimeType type, float radius, float speed, int damage)
    {
        var template = type switch
        {
            DamageOverTimeType.Poison => "PoisonousDrone",
            DamageOverTimeType.Ice => "SedativeDrone",
            DamageOverTimeType.Fire => "FieryDrone",
            _ => null,
        };
        if (template is null || Assets.Template(template)?.Copy(at: Character.Position).Get<Drone>() is not { } drone)
            S.Log.Error($"Unable to add Damage Over Time Drone for elemental type={type}. This is not supported by code.");
        else
            AddDrone(drone, radius, speed, damage);
    }

    public void AddCryoShieldDrone()
    {
        if (CountDrones<CryoShieldDrone>() < CryoShieldMax && RunPools.Take<CryoShieldDrone>("CryoShieldDrone") is { } drone)
            AddDrone(drone, CryoShieldRadius, CryoShieldSpeed, 0);
    }

    public void AddGelatineBlobDrone()
    {
        if (CountDrones<GelatineBlobDrone>() >= RegrowthMaxNumberOfBlobs
            || RunPools.Take<GelatineBlobDrone>("GelatineBlobDrone") is not { } blob)
            return;

        AddDrone(blob, RegrowthBlobOrbitRadius, RegrowthBlobAngularSpeed, BaseDamage.ApplyPercentage(RegrowthBlobDamage));
        Blobs = Math.Min(Blobs + 1, RegrowthMaxNumberOfBlobs);
    }

    public void RemoveDrone(Drone drone)
    {
        Drones.Remove(drone);
        if (drone is GelatineBlobDrone)
            Blobs = Math.Max(Blobs - 1, 0);
        UpdateDroneSpeeds();
    }

    public int CountDrones<T>() where T : Drone
    {
        var count = 0;
        foreach (var drone in Drones)
            if (drone is T)
                count++;
        return count;
    }

    private void AddDrone(Drone drone, float radius, float speed, int damage)
    {
        Drones.Add(drone);
        drone.Initialize(Character, radius, speed, damage);
        drone.Object.Active = true;
        UpdateDroneSpeeds();
        ReindexDrones();
    }

    private void ReindexDrones()
    {
        for (var i = 0; i < Drones.Count; i++)
        {
            Drones[i].SetIndex(i, Drones.Count);
            if (Drones[i] is not CryoShieldDrone)
                Drones[i].SetAttack(AttackDroneDamage, AttackDroneRateOfFire);
        }
    }

    // The more there are of these, the faster they are.
    private void UpdateDroneSpeeds()
    {
        foreach (var drone in Drones)
            if (drone is CryoShieldDrone)
                drone.Speed = CryoShieldSpeed + CryoShieldSpeedModifier * (CountDrones<CryoShieldDrone>() - 1);
            else if (drone is GelatineBlobDrone)
                drone.Speed = RegrowthBlobAngularSpeed + RegrowthBlobSpeedModifier * (CountDrones<GelatineBlobDrone>() - 1);
    }
}
