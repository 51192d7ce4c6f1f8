using System.Runtime;
using System.Runtime.CompilerServices;

namespace Drovane.EngineTests;

public class PrecompilerTests
{
    [Fact]
    public void Nothing_is_left_to_compile_when_the_work_begins()
    {
        var compiler = new Precompiler();
        compiler.Compile(typeof(Kitchen));
        foreach (var hidden in typeof(Kitchen).GetNestedTypes(System.Reflection.BindingFlags.NonPublic))
            compiler.Compile(hidden);
        compiler.Finish();

        var before = JitInfo.GetCompiledMethodCount(currentThread: true);
        var weight = Kitchen.Weigh(3);

        Assert.Equal(0, JitInfo.GetCompiledMethodCount(currentThread: true) - before);
        Assert.Equal(6, weight);
    }

    [Fact]
    public void What_it_learned_of_a_class_is_forgotten()
    {
        var learned = Learn();
        GC.Collect();

        Assert.False(learned.IsAlive);

        [MethodImpl(MethodImplOptions.NoInlining)]
        static WeakReference Learn()
        {
            var compiler = new Precompiler();
            compiler.Compile(typeof(Cook));
            compiler.Finish();
            return new(typeof(Drawer).GetMethod(nameof(Drawer.Find)));
        }
    }

    private static class Cook
    {
        public static int Reach() => Drawer.Find<int>();
    }

    private static class Drawer
    {
        public static T? Find<T>() => default;
    }

    private static class Kitchen
    {
        public static int Weigh(int count)
        {
            var spoons = new List<Spoon>();
            for (var i = 0; i < count; i++)
                spoons.Add(new(i));
            var weight = 0;
            foreach (var grams in spoons.Where(static spoon => spoon.Size >= 0).Select(static spoon => new Grams(spoon.Size + 1)))
                weight += grams.Count;
            IScale scale = new Scale<Grams>();
            return scale.Round(weight);
        }

        private interface IScale
        {
            int Round(int weight);
        }

        private readonly record struct Spoon(int Size);

        private readonly record struct Grams(int Count);

        private class Scale<T> : IScale
        {
            public virtual int Round(int weight) => weight;
        }
    }
}
