/*
 * Pairs a controller that only supplies settings with a view that inherits WillAppear unchanged,
 * which reports Completed before it returns.
 */
namespace Orvane
{
    /// <summary>An empty screen between two others.</summary>
    public sealed class SwitcherController : Frameworks.Controller
    {
        public static string PrefabName => "Switcher";

        public override bool IsUsingControllStack => false;
        public override bool IsLocalPrefab => true;
    }
}

namespace Orvane.Switchers
{
    public sealed class Switcher : RootObject;
}
