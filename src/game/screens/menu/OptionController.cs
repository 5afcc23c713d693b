/*
 * Names the Option prefab and inherits tab and back button.
 */
namespace Orvane;

/// <summary>The settings screen.</summary>
public sealed class OptionController : MenuEntryController
{
    public static string PrefabName => "Option";
}
