using Drovane.App;
using Drovane.Autoplay;
using Drovane.Desktop;
using Drovane.Foundation;

var options = CommandLine.Parse(args, out var error);
if (options is null)
{
    Console.Error.WriteLine(error);
    Console.Error.WriteLine(CommandLine.Help);
    return CommandLine.WrongUse;
}

Log.Add(static (level, text) => Console.Error.WriteLine($"{level}: {text}"));
if (options.DataFolder is { } folder)
    Machine.DataFolder = Directory.CreateDirectory(folder).FullName;
ErrorFile.Open();
return Machine.Run(options.Run with { Start = () => Open(options).WrapErrors() });

static Task Open(CommandLine options)
{
    if (options.Autoplay)
        Input.Source = new Bot();
    Warmup.Begin();
    return new GameLaunch { StartId = options.StartId, Prepare = options.Autoplay ? BotFigures.Begin : null }.RunAsync();
}
