using System.Reflection;

namespace Drovane.Engine;

/// <summary>A clip with the parts it moves on one object, and the methods it calls there.</summary>
internal sealed class ClipBinding
{
    private readonly SceneObject _owner;
    private readonly Rig _rig;
    private readonly int[] _bones;
    private readonly Action?[] _calls;

    public ClipBinding(Clip clip, SceneObject owner, Rig rig)
    {
        Clip = clip;
        _owner = owner;
        _rig = rig;
        _bones = [.. clip.Tracks.Select(t => rig.Find(t.Target))];
        _calls = new Action?[clip.Events.Count];
    }

    public Clip Clip { get; }

    /// <summary>Adds the offsets of a moment, and shows its colours and sprites.</summary>
    public void Pose(float time, Span<Pose> into)
    {
        var length = Clip.Seconds;
        for (var i = 0; i < _bones.Length; i++)
        {
            var bone = _bones[i];
            if (bone < 0)
                continue;

            var track = Clip.Tracks[i];
            ref var pose = ref into[bone];
            if (track.Turn is { } turn)
                pose.Turn += turn.At(time, length);
            if (track.X is { } x)
                pose.X += x.At(time, length);
            if (track.Y is { } y)
                pose.Y += y.At(time, length);
            if (track.ScaleX is { } scaleX)
                pose.ScaleX += scaleX.At(time, length) - 1f;
            if (track.ScaleY is { } scaleY)
                pose.ScaleY += scaleY.At(time, length) - 1f;
            if (track.Alpha is { } alpha)
                pose.Alpha += alpha.At(time, length) - 1f;
            if (track.Color is { } color)
                _rig[bone].Tint(color.At(length > 0f ? time / length : 1f));
            if (track.Active is { } active)
                _rig[bone].Switch(active.At(time, length) > 0.5f);
            if (track.Sprite is { } sprite)
                _rig[bone].Show(sprite);
            if (track.OtherFace)
                _rig[bone].MakeFace(other: true);
        }
    }

    /// <summary>Forgets earlier offsets in what this clip moves, so that it replaces them.</summary>
    public void Clear(Span<Pose> poses)
    {
        for (var i = 0; i < _bones.Length; i++)
        {
            if (_bones[i] < 0)
                continue;

            var track = Clip.Tracks[i];
            ref var pose = ref poses[_bones[i]];
            if (track.Turn is not null)
                pose.Turn = 0f;
            if (track.X is not null)
                pose.X = 0f;
            if (track.Y is not null)
                pose.Y = 0f;
            if (track.ScaleX is not null)
                pose.ScaleX = 0f;
            if (track.ScaleY is not null)
                pose.ScaleY = 0f;
            if (track.Alpha is not null)
                pose.Alpha = 0f;
        }
    }

    /// <summary>The clip is over: parts show their own sprites and faces and are seen again.</summary>
    public void Leave()
    {
        for (var i = 0; i < _bones.Length; i++)
        {
            if (_bones[i] < 0)
                continue;

            if (Clip.Tracks[i].Sprite is not null)
                _rig[_bones[i]].ShowOwn();
            if (Clip.Tracks[i].Active is not null)
                _rig[_bones[i]].Switch(true);
            if (Clip.Tracks[i].OtherFace)
                _rig[_bones[i]].MakeFace(other: false);
        }
    }

    /// <summary>Moves on from a moment to a later one and makes the calls on the way. Returns the new time, at the most the end.</summary>
    public float Advance(float from, float seconds)
    {
        var length = Clip.Seconds;
        if (!Clip.Loop || length <= 0f)
        {
            var to = MathF.Min(from + seconds, length);
            Call(from, to, isEnd: to >= length);
            return to;
        }

        var time = from + seconds;
        while (time >= length)
        {
            CallRest(from);
            time -= length;
            from = 0f;
        }
        Call(from, time, isEnd: false);
        return time;
    }

    /// <summary>Makes all calls from a moment to the end.</summary>
    public void CallRest(float from) => Call(from, Clip.Seconds, isEnd: true);

    private void Call(float from, float to, bool isEnd)
    {
        for (var i = 0; i < _calls.Length; i++)
        {
            var at = MathF.Min(Clip.Events[i].At, Clip.Seconds);
            if (at >= from && (at < to || (isEnd && at <= to)))
                (_calls[i] ??= Bind(Clip.Events[i].Call))();
        }
    }

    private Action Bind(string method)
    {
        foreach (var component in _owner.Components)
            for (var type = component.GetType(); type != typeof(Component); type = type.BaseType!)
                if (type.GetMethod(method, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly,
                    []) is { } found)
                    return found.ReturnType == typeof(void)
                        ? found.CreateDelegate<Action>(component)
                        : () => (found.Invoke(component, null) as Task)?.WrapErrors();

        Log.Error($"{Clip.Name} calls {method}, which no component on {_owner.Path} has");
        return static () => { };
    }
}
