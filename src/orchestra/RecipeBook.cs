/*
 * Collects recipes from one or more texts and finds them by name. In Add, a recipe line opens a
 * recipe, and the layer lines below it belong to it. Find takes the line that asks, so that the
 * error for an unknown name points there.
 */
namespace Orvane.Orchestra;

/// <summary>The shared recipes (instruments, drums, cats and words) that scores and effects refer to by name.</summary>
public sealed class RecipeBook
{
    private readonly Dictionary<string, Recipe> _recipes = [];

    /// <exception cref="ScoreException">The text is invalid.</exception>
    public void Add(string text)
    {
        // Starts empty on every call, so a text cannot add layers to a recipe from an earlier one.
        Recipe? recipe = null;
        foreach (var line in Line.Read(text))
        {
            if (line.Kind is "instrument" or "drum" or "cat" or "word")
            {
                recipe = new Recipe(line, []);
                // The four kinds share one set of names, across texts as well. Recipes added
                // before an error stay in the book.
                if (!_recipes.TryAdd(line.Word(1), recipe))
                    throw line.Error($"\"{line.Words[1]}\" is already defined.");
            }
            else if (recipe is not null && Layer.IsKind(line.Kind))
            {
                recipe.Layers.Add(Layer.Create(line));
            }
            else
            {
                throw line.Error($"\"{line.Kind}\" is neither a recipe nor a layer of one.");
            }
        }
    }

    internal Recipe Find(Line line, string name) =>
        _recipes.TryGetValue(name, out var recipe) ? recipe : throw line.Error($"There is no instrument, drum, cat or word \"{name}\".");
}
