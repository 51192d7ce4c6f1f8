using Drovane.Kit;
using Drovane.Run.Combat;

namespace Drovane.Run.Rooms;

/// <summary>Takes something that lies in the room straight to the hero. It is put on for the flight.</summary>
public sealed class FlyToPlayer : Component
{
    private const float Speed = 15f;

    private DrovaneCharacter? _player;
    private float _delayToEnable;

    /// <summary>Nothing happens to an object that is switched off, or on its way already.</summary>
    public static void AddToSceneObject(SceneObject o, DrovaneCharacter player, float delay)
    {
        if (!o.Active || o.Get<FlyToPlayer>() is { Enabled: true })
            return;

        var flight = o.Get<FlyToPlayer>() ?? o.Add(new FlyToPlayer());
        flight._player = player;
        flight._delayToEnable = delay;
        flight.Enabled = true;
        if (delay <= 0f)
            flight.TakeOff(true);
    }

    protected override void OnUpdate(float seconds)
    {
        if (_delayToEnable > 0f)
        {
            _delayToEnable -= seconds;
            if (_delayToEnable <= 0f)
                TakeOff(true);
            return;
        }
        if (!_player.Exists())
        {
            Object.Active = false;
            return;
        }

        var way = _player.Position - Position;
        var step = Speed * seconds;
        if (step < way.Length())
        {
            Position += Vector2.Normalize(way) * step;
            return;
        }

        Audio.Play("PlayerCollectItem");
        _player.Receive(Object);
        Object.Active = false;
    }

    // A pooled thing lies still in its next life.
    protected override void OnDisabled()
    {
        TakeOff(false);
        Enabled = false;
    }

    private void TakeOff(bool isFlying)
    {
        if (Get<Controller>() is { } controller)
            controller.Enabled = !isFlying;
    }
}
