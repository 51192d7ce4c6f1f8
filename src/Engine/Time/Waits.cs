namespace Drovane.Engine;

/// <summary>Something that goes on when its wait is over.</summary>
internal abstract class Pending
{
    public Due Due { get; protected set; }

    /// <summary>Nobody needs it any more.</summary>
    public virtual bool IsDropped => false;

    public abstract void Resume();
}

/// <summary>All waits that have begun, resumed in the order in which they began.</summary>
internal static class Waits
{
    private static readonly Queue Timed = new();
    private static readonly Queue EndOfFrame = new();

    public static int Count => Timed.Count + EndOfFrame.Count;

    public static void Add(Pending pending) => (pending.Due.Kind == WaitKind.EndOfFrame ? EndOfFrame : Timed).Add(pending);

    public static void RunTimed() => Timed.Run();

    public static void RunEndOfFrame() => EndOfFrame.Run();

    public static void Clear()
    {
        Timed.Clear();
        EndOfFrame.Clear();
    }

    private sealed class Queue
    {
        private List<Pending> _waiting = [];
        private List<Pending> _checking = [];

        public int Count => _waiting.Count;

        public void Add(Pending pending) => _waiting.Add(pending);

        public void Clear() => _waiting.Clear();

        // What is resumed may begin new waits; those have their first chance in the next run.
        public void Run()
        {
            if (_waiting.Count == 0)
                return;

            (_waiting, _checking) = (_checking, _waiting);
            var left = 0;
            for (var i = 0; i < _checking.Count; i++)
            {
                var pending = _checking[i];
                if (pending.IsDropped)
                    continue;

                if (!IsReached(pending))
                {
                    _checking[left++] = pending;
                    continue;
                }

                try
                {
                    pending.Resume();
                }
                catch (Exception error)
                {
                    Log.Error("Waits: what waited failed", error);
                }
            }
            _checking.RemoveRange(left, _checking.Count - left);
            _checking.AddRange(_waiting);
            (_waiting, _checking) = (_checking, _waiting);
            _checking.Clear();
        }

        private static bool IsReached(Pending pending)
        {
            try
            {
                return pending.Due.IsReached;
            }
            catch (Exception error)
            {
                // A test that fails once fails every frame.
                Log.Error("Waits: a test failed, what waited goes on", error);
                return true;
            }
        }
    }
}
