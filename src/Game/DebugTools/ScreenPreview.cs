using System.ComponentModel;
using Drovane.Model.Run;
using Drovane.Screens.Run;

namespace Drovane.DebugTools;

/// <summary>Opens a screen alone, with a new model and the real player. Words behind its name tell the model what to show.</summary>
public static class ScreenPreview
{
    /// <summary>Whether there is a screen of that name, with or without "View" at its end.</summary>
    public static bool Has(string name) => Find(name.Split(' ')[0]) is not null;

    /// <summary>Once the services are up.</summary>
    public static void Open(string name)
    {
        var words = name.Split(' ');
        var view = Find(words[0])!;
        // Screens of a run need one.
        if (Assets.Template(view)!.Get<IViewBase>()!.GetType().Namespace == typeof(CoreGameLevelUpView).Namespace && S.PlayerModel.CoreGameModel is not { RoomList.Count: > 0 })
            S.ModelCommandManager.Execute(new StartCoreGameCommand(1));
        S.ViewManager.Open(view, ModelFor(view, words[1..]));
    }

    private static string? Find(string name) => Assets.Has("View/" + name) ? name : Assets.Has($"View/{name}View") ? name + "View" : null;

    // The first constructor that can do with those words.
    private static ViewModelBase? ModelFor(string view, string[] words)
    {
        var shown = Assets.Template(view)!.Get<IViewBase>()!.GetType().GetInterfaces()
            .First(i => i.IsGenericType && i.GetGenericTypeDefinition() == typeof(IModelView<>)).GenericTypeArguments[0];
        var maker = Array.Find(shown.GetConstructors(), c =>
            c.GetParameters() is var taken && taken.Length >= words.Length && taken.Skip(words.Length).All(p => p.HasDefaultValue));
        return (ViewModelBase?)maker?.Invoke([.. maker.GetParameters().Select((p, i) => i < words.Length ? Read(words[i], p.ParameterType) : p.DefaultValue)]);
    }

    private static object? Read(string word, Type type) => TypeDescriptor.GetConverter(type).ConvertFromInvariantString(word);
}
