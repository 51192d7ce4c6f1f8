using Xunit.Abstractions;
using Xunit.Sdk;

[assembly: TestCollectionOrderer("Drovane.GameTests.TestQueue", "GameTests")]
[assembly: TestCaseOrderer("Drovane.GameTests.TestQueue", "GameTests")]

namespace Drovane.GameTests;

/// <summary>
/// Where <c>dotnet test</c> has started several processes, each begins with classes of its own, then goes through all others and runs what
/// nobody has taken yet. So all end at the same time, however long a test takes, and the others run what a process that died has left.
/// </summary>
public sealed class TestQueue(IMessageSink log) : ITestCollectionOrderer, ITestCaseOrderer
{
    private const int Processes = 8;

    // "3/name" is the fourth process of the run with that name.
    private static readonly string[]? Run = Environment.GetEnvironmentVariable("TEST_QUEUE")?.Split('/');

    /// <summary>Holds an empty file for each test that a process has taken.</summary>
    private static readonly string? Taken =
        Run is null ? null : Directory.CreateDirectory(Path.Combine(Path.GetTempPath(), Run[1])).FullName;

    public IEnumerable<ITestCollection> OrderTestCollections(IEnumerable<ITestCollection> testCollections)
    {
        var classes = testCollections.OrderBy(tests => tests.DisplayName, StringComparer.Ordinal).ToList();
        var first = Run is null ? 0 : classes.Count * int.Parse(Run[0]) / Processes;
        return [.. classes[first..], .. classes[..first]];
    }

    public IEnumerable<T> OrderTestCases<T>(IEnumerable<T> testCases) where T : ITestCase
    {
        var tests = new DefaultTestCaseOrderer(log).OrderTestCases(testCases);
        return Taken is null ? tests : tests.Select(test => (T)(ITestCase)new Queued((IXunitTestCase)test));
    }

    private static bool Take(ITestCase test)
    {
        var path = Path.Combine(Taken!, test.UniqueID);
        if (File.Exists(path))
            return false;
        try
        {
            new FileStream(path, FileMode.CreateNew).Dispose();
            return true;
        }
        catch (IOException) when (File.Exists(path))
        {
            return false;
        }
    }

    /// <summary>A test that runs unless another process has taken it by then.</summary>
#pragma warning disable xUnit3000, xUnit3001 // It never leaves its process.
    private sealed class Queued(IXunitTestCase test) : IXunitTestCase
#pragma warning restore xUnit3000, xUnit3001
    {
        public string DisplayName => test.DisplayName;
        public string SkipReason => test.SkipReason;
        public ISourceInformation SourceInformation { get => test.SourceInformation; set => test.SourceInformation = value; }
        public ITestMethod TestMethod => test.TestMethod;
        public object[] TestMethodArguments => test.TestMethodArguments;
        public Dictionary<string, List<string>> Traits => test.Traits;
        public string UniqueID => test.UniqueID;
        public Exception InitializationException => test.InitializationException;
        public IMethodInfo Method => test.Method;
        public int Timeout => test.Timeout;

        public Task<RunSummary> RunAsync(IMessageSink diagnosticMessageSink, IMessageBus messageBus, object[] constructorArguments,
            ExceptionAggregator aggregator, CancellationTokenSource cancellationTokenSource) =>
            Take(test)
                ? test.RunAsync(diagnosticMessageSink, messageBus, constructorArguments, aggregator, cancellationTokenSource)
                : Task.FromResult(new RunSummary());

        public void Deserialize(IXunitSerializationInfo info) => test.Deserialize(info);
        public void Serialize(IXunitSerializationInfo info) => test.Serialize(info);
    }
}
