using System.Numerics;
using Orvane.Engine;
using SDL;
using static SDL.SDL3;

namespace Orvane.Desktop;

/// <summary>Translates a window's mouse, touch and keyboard events for the game, and runs the input method for its text fields.</summary>
internal sealed unsafe class WindowInput(SDL_Window* window)
{
    /// <summary>How far from the pointer, in screen points, Ctrl + drag holds its second finger.</summary>
    private const float PinchRadius = 120;

    private const SDL_Keymod Shortcut = SDL_Keymod.SDL_KMOD_CTRL | SDL_Keymod.SDL_KMOD_GUI;

    private readonly LeftButton _leftButton = new();
    private SDL_FingerID? _firstFinger;
    private SDL_FingerID? _secondFinger;
    private Vector2? _simulatedFinger;
    private TextField? _field;
    private bool _hasFocus = true;

    private Screen Screen
    {
        get
        {
            int width, height;
            SDL_GetWindowSize(window, &width, &height);
            return new Screen(width, height);
        }
    }

    public void Handle(in SDL_Event e, Game game)
    {
        var input = game.Input;
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when e.button.Button == SDLButton.SDL_BUTTON_LEFT:
                MouseDown(ToPoint(e.button.x, e.button.y), game);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when e.button.Button == SDLButton.SDL_BUTTON_LEFT:
                _leftButton.Up(ToPoint(e.button.x, e.button.y));
                if (_simulatedFinger is { } finger)
                    input.Up(1, finger);
                _simulatedFinger = null;
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION when e.motion.state.HasFlag(SDL_MouseButtonFlags.SDL_BUTTON_LMASK):
                input.Move(0, ToPoint(e.motion.x, e.motion.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                // Some systems report both directions of a swipe at once.
                var isSideways = Math.Abs(e.wheel.x) > Math.Abs(e.wheel.y);
                input.Wheel(ToPoint(e.wheel.mouse_x, e.wheel.mouse_y), isSideways ? -e.wheel.x : e.wheel.y, isSideways);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                _leftButton.Release(input);
                // Where the mouse button is released now, this window will not hear of it.
                input.LoseFocus();
                _simulatedFinger = null;
                _hasFocus = false;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                _hasFocus = true;
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN or SDL_EventType.SDL_EVENT_FINGER_MOTION
                or SDL_EventType.SDL_EVENT_FINGER_UP or SDL_EventType.SDL_EVENT_FINGER_CANCELED
                when SDL_GetTouchDeviceType(e.tfinger.touchID) == SDL_TouchDeviceType.SDL_TOUCH_DEVICE_DIRECT:
                HandleFinger(e.tfinger, input);
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN when e.key.repeat:
                input.KeyRepeat(NameOf(e.key));
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN:
                input.KeyDown(NameOf(e.key));
                break;
            // The field has committed what was being composed when the focus was lost. An input method may send it as well.
            case SDL_EventType.SDL_EVENT_TEXT_INPUT when _hasFocus:
                input.Type(e.text.GetText() ?? "");
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                input.Compose(e.edit.GetText() ?? "");
                break;
        }
    }

    /// <summary>Call after the events of a frame.</summary>
    public void EndFrame(Game game) => _leftButton.EndFrame(game.Input);

    /// <summary>Call once per frame. Starts and stops text input with the focus, and keeps the candidate list at the caret.</summary>
    public void FollowFocus(Game game)
    {
        var field = game.Events.FocusedField;
        if (field != _field)
        {
            // Stopping also discards the composition, which the previous field has already committed.
            SDL_StopTextInput(window);
            if (field is not null)
                SDL_StartTextInput(window);
            _field = field;
        }
        if (field is null)
            return;
        var screen = Screen;
        var caret = screen.ToPixel(field.CaretOnScreen);
        var height = field.Label.TextSize * 1.5f * screen.PixelsPerPoint;
        var area = new SDL_Rect { x = (int)caret.X, y = (int)(caret.Y - height / 2), w = 1, h = (int)height };
        SDL_SetTextInputArea(window, &area, 0);
    }

    private static string NameOf(in SDL_KeyboardEvent key) =>
        key.key == SDL_Keycode.SDLK_V && (key.mod & Shortcut) != 0 ? Input.PasteKey : SDL_GetKeyName(key.key) ?? "";

    /// <summary>With Ctrl held, also holds a second finger towards the centre of the screen, so that dragging outwards zooms in.</summary>
    private void MouseDown(Vector2 point, Game game)
    {
        _leftButton.Down(point, game.Input);
        if ((SDL_GetModState() & SDL_Keymod.SDL_KMOD_CTRL) == 0)
            return;
        var inwards = new Vector2(Screen.Width, Screen.Height) / 2 - point;
        var offset = (inwards == Vector2.Zero ? Vector2.UnitY : Vector2.Normalize(inwards)) * PinchRadius;
        // Both fingers must land on the same object.
        var target = game.Drawing.HitTest(point);
        while (offset.Length() > 1 && game.Drawing.HitTest(point + offset) != target)
            offset /= 2;
        _simulatedFinger = point + offset;
        game.Input.Down(1, point + offset);
    }

    /// <summary>Reports the second finger on a touch screen. SDL already delivers the first one as the mouse.</summary>
    private void HandleFinger(in SDL_TouchFingerEvent finger, Input input)
    {
        var screen = Screen;
        var point = ToPoint(finger.x * screen.PixelWidth, finger.y * screen.PixelHeight);
        switch (finger.type)
        {
            case SDL_EventType.SDL_EVENT_FINGER_DOWN when _firstFinger is null:
                _firstFinger = finger.fingerID;
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN when _secondFinger is null:
                _secondFinger = finger.fingerID;
                input.Down(1, point);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION:
                if (finger.fingerID == _secondFinger)
                    input.Move(1, point);
                break;
            case not SDL_EventType.SDL_EVENT_FINGER_DOWN when finger.fingerID == _firstFinger:
                _firstFinger = null;
                break;
            case not SDL_EventType.SDL_EVENT_FINGER_DOWN when finger.fingerID == _secondFinger:
                _secondFinger = null;
                input.Up(1, point);
                break;
        }
    }

    private Vector2 ToPoint(float x, float y) => Screen.ToPoint(new Vector2(x, y));
}
