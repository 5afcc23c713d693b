namespace Orvane.Engine;

/// <summary>A component that forgets its last use when its object is lent out again.</summary>
public interface IReusable
{
    void OnReuse();
}
