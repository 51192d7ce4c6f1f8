namespace Drovane.GameTests.Foundation;

public sealed class ObjectHashTests
{
    private readonly ObjectHashCompute _hashes = new();

    [Fact]
    public void Hash_follows_what_is_stored()
    {
        var before = Hash(new Node { Name = "a", Sizes = { 1, 2 } });
        Assert.Equal(before, Hash(new Node { Name = "a", Sizes = { 1, 2 }, Note = "unseen" }));
        Assert.NotEqual(before, Hash(new Node { Name = "a", Sizes = { 2, 1 } }));
        Assert.NotEqual(before, Hash(new Node { Name = "b", Sizes = { 1, 2 } }));

        var circle = new Node();
        circle.Next = circle;
        Assert.NotEqual(0UL, Hash(circle));
        Assert.Throws<ArgumentException>(() => _hashes.ComputeHash("text"));
        Assert.Throws<ArgumentException>(() => _hashes.ComputeHash(new List<int>()));

        ulong Hash(Node node) => _hashes.ComputeHash(new Root { Tree = node });
    }

    private sealed class Root
    {
        [IncludeRecursivelyForHash] public Node? Tree { get; init; }
    }

    private sealed class Node
    {
        public string Name { get; init; } = "";

        public List<int> Sizes { get; } = [];

        public Node? Next { get; set; }

        [IgnoreForHash] public string? Note { get; init; }
    }
}
