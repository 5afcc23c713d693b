namespace Orvane.Engine;

/// <summary>A component that resets its state when its object is taken from a pool again.</summary>
public interface IReusable
{
    void OnReuse();
}
