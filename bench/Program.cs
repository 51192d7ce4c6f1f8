using Drovane.Bench;

BenchScene[] scenes =
[
    new StressScene(), new ShotsScene(), new TweenScene(), new AnimatorScene(), new MindScene(),
    new CopyScene(), new BindingScene(), new LayoutScene(), new ScreenScene(),
];

// Names of scenes run only those. Templates come first, before anything has read them.
if (IsAsked(TemplateScene.Name))
    TemplateScene.Print();
foreach (var scene in scenes)
    if (IsAsked(scene.Name))
        scene.Print();

bool IsAsked(string name) => args.Length == 0 || args.Contains(name, StringComparer.OrdinalIgnoreCase);
