using System.Collections;

namespace Tessel;

/// <summary>The open screens and popups, newest on top. Controllers that are destroyed or being torn down drop out automatically.</summary>
public sealed class ControllerStack : IEnumerable<IController>
{
    private readonly List<IController> _controllers = [];

    public int Count => LiveControllers().Count;

    public void Push(IController controller) => LiveControllers().Add(controller);

    /// <summary>Returns the top controller, or null if the stack is empty.</summary>
    public IController? Peek() => LiveControllers() is [.., var top] ? top : null;

    public IController? Pop()
    {
        var top = Peek();
        if (top is not null)
            _controllers.RemoveAt(_controllers.Count - 1);
        return top;
    }

    public bool Contains(IController controller) => LiveControllers().Contains(controller);

    public void Remove(IController controller) => _controllers.Remove(controller);

    public void Clear() => _controllers.Clear();

    /// <summary>Enumerates from top to bottom.</summary>
    public IEnumerator<IController> GetEnumerator() => LiveControllers().AsEnumerable().Reverse().GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    private List<IController> LiveControllers()
    {
        _controllers.RemoveAll(PrefabControllerActivator.IsGone);
        return _controllers;
    }
}
