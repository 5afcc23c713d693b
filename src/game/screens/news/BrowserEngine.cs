using System.Numerics;
using System.Web;
using Orvane.Informations;

namespace Orvane;

/// <summary>
/// A reader for the game's own pages that fills its object's rectangle and keeps a history. A link is an address, or else a message of
/// the form "command?key=value".
/// </summary>
public class BrowserEngine : Component
{
    private static readonly Local<DebugSettings> Settings = new(() => new DebugSettings());

    private readonly Template _viewTemplate = null!;

    /// <summary>Shown instead of a page that could not be loaded.</summary>
    private readonly GameObject _failureNotice = null!;

    private readonly Stack<Page> _history = [];
    private State _state;
    private Action? _completion;
    private PageView? _webView;

    public enum State
    {
        Init = 0,
        Loading = 1,
        Done = 2,
        Close = 3,
    }

    public static DebugSettings Debug => Settings.Value;

    /// <summary>Raised with each page that is displayed.</summary>
    public Signal<Page> PageShown { get; } = new();

    public bool IsShow => _webView.IsAlive() && _webView.Object.IsActive;
    public bool CanGoBack => _history.Count > 1;

    /// <summary>Creates the view and loads its first page.</summary>
    public void Open(string url)
    {
        _history.Clear();
        _webView = CreateWebView();
        Load(Debug.UseDebug ? Debug.Url : url);
    }

    public void Load(string url)
    {
        OnStartedLoading();
        _state = State.Loading;
        if (AddressOpener.NameAfter(AddressOpener.PagePrefix, url) is not { } name)
        {
            OnLoadComplete(url, page: null);
            return;
        }
        Net.Instance.AddRequest(new PageRequest(name), reply => OnLoadComplete(url, reply.Page), () => OnLoadComplete(url, page: null));
        Net.Instance.Request(Net.RequestingLevel.Must);
    }

    public void Show() => _webView?.Object.ActiveSelf = true;

    public void Hide() => _webView?.Object.ActiveSelf = false;

    public void GoBack()
    {
        if (!CanGoBack)
            return;
        _history.Pop();
        Display(_history.Peek());
    }

    /// <summary>Destroys the view and calls back; while a page is loading, only when that load has ended.</summary>
    public void Close(Action? completion)
    {
        _completion = completion;
        if (_state == State.Loading)
            _state = State.Close;
        else
            CloseCore();
    }

    /// <summary>Handles the back key. Returns whether the view was closed.</summary>
    public virtual bool OnWebViewShouldClose()
    {
        if (_state != State.Close)
            return false;
        CloseCore();
        return true;
    }

    protected virtual void OnReceivedMessage(string command, IReadOnlyDictionary<string, string> parameters) { }

    protected virtual void OnStartedLoading() { }

    protected virtual void OnFinishedLoading() { }

    private PageView CreateWebView()
    {
        var view = _viewTemplate.Instantiate(Object).Get<PageView>()!;
        view.LinkPressed.Add(OnLinkPressed);
        if (Debug is { UseDebug: true, InsetPostions: [var top, var left, var bottom, var right] })
        {
            view.Object.Rectangle!.Size = new Vector2(Screen.Width - left - right, Screen.Height - top - bottom);
            view.Object.LocalPosition = new Vector3(left - right, bottom - top, 0) / 2 - Object.LocalPosition;
        }
        return view;
    }

    private void OnLoadComplete(string url, Page? page)
    {
        if (IsDestroyed || _webView is null)
            return;
        if (_state == State.Close)
        {
            CloseCore();
        }
        else if (page is null)
        {
            Game.Log.Warning($"Something wrong in webview loading: {url}");
            _state = State.Done;
            // The failure takes a place in the history, so that going back returns to the page with the link.
            _history.Push(new Page("", []));
            Hide();
            _failureNotice.ActiveSelf = true;
            InvokeCompletion();
        }
        else
        {
            _state = State.Done;
            _history.Push(page);
            Display(page);
        }
        OnFinishedLoading();
    }

    private void Display(Page page)
    {
        _failureNotice.ActiveSelf = false;
        Show();
        _webView!.Show(page);
        PageShown.Invoke(page);
    }

    private void OnLinkPressed(string target)
    {
        if (_state != State.Done)
            return;
        var parts = target.Split('?', 2);
        if (target.StartsWith(AddressOpener.PagePrefix, StringComparison.Ordinal))
        {
            Load(target);
        }
        else if (parts[0].Contains(':', StringComparison.Ordinal))
        {
            AddressOpener.Open(target);
        }
        else
        {
            var query = HttpUtility.ParseQueryString(parts.ElementAtOrDefault(1) ?? "");
            OnReceivedMessage(parts[0], query.AllKeys.OfType<string>().ToDictionary(key => key, key => query[key]!));
        }
    }

    private void CloseCore()
    {
        _webView?.Object.Destroy();
        _webView = null;
        _history.Clear();
        InvokeCompletion();
    }

    private void InvokeCompletion()
    {
        var completion = _completion;
        _completion = null;
        completion?.Invoke();
    }

    /// <summary>A developer's override of the page and of the view's rectangle.</summary>
    public sealed class DebugSettings
    {
        public bool UseDebug { get; set; }
        public string Url { get; set; } = "page:help";

        /// <summary>Distances from the screen's edges: top, left, bottom, right.</summary>
        public int[] InsetPostions { get; } = new int[4];
    }
}
