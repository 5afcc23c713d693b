namespace Orvane;

public sealed class KillCountEventParameter : ControllerParameter
{
    /// <summary>Run by the back button and the back key.</summary>
    public Action back = () => Frameworks.Controller.Create<HomeController>();
}
