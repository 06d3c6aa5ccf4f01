#include "engine/error.h"
#include "engine/graphics/display.h"
#include "engine/graphics/gl/gl_graphics.h"
#include "engine/text.h"

#include <SDL2/SDL.h>
#include <SDL2/SDL_syswm.h>

#include <algorithm>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <utility>

#undef None // a macro of X11

namespace engine {
namespace {

Key KeyOf(SDL_Keycode code)
{
    static const std::map<SDL_Keycode, Key> others{{SDLK_AC_BACK, Key::Escape}, {SDLK_KP_PERIOD, Key::KeypadPeriod},
        {SDLK_KP_DIVIDE, Key::KeypadDivide}, {SDLK_KP_MULTIPLY, Key::KeypadMultiply}, {SDLK_KP_MINUS, Key::KeypadMinus},
        {SDLK_KP_PLUS, Key::KeypadPlus}, {SDLK_KP_ENTER, Key::KeypadEnter}, {SDLK_KP_EQUALS, Key::KeypadEquals},
        {SDLK_KP_0, Key::Keypad0}, {SDLK_UP, Key::Up}, {SDLK_DOWN, Key::Down}, {SDLK_RIGHT, Key::Right},
        {SDLK_LEFT, Key::Left}, {SDLK_INSERT, Key::Insert}, {SDLK_HOME, Key::Home}, {SDLK_END, Key::End},
        {SDLK_PAGEUP, Key::PageUp}, {SDLK_PAGEDOWN, Key::PageDown}, {SDLK_RSHIFT, Key::RightShift},
        {SDLK_LSHIFT, Key::LeftShift}, {SDLK_RCTRL, Key::RightControl}, {SDLK_LCTRL, Key::LeftControl},
        {SDLK_RALT, Key::RightAlt}, {SDLK_LALT, Key::LeftAlt}, {SDLK_PRINTSCREEN, Key::PrintScreen},
        {SDLK_APPLICATION, Key::Menu}, {SDLK_MENU, Key::Menu}};
    if (const auto found = others.find(code); found != others.end()) return found->second;
    const auto fromRow = [&](SDL_Keycode first, Key key) { return Key(static_cast<int>(key) + code - first); };
    if (code >= SDLK_F1 && code <= SDLK_F12) return fromRow(SDLK_F1, Key::F1);
    if (code >= SDLK_KP_1 && code <= SDLK_KP_9) return fromRow(SDLK_KP_1 - 1, Key::Keypad0);
    return code > 0 && code < 128 ? Key(code) : Key::None;
}

/// Starts and ends SDL; the window and its context live in between.
struct Sdl {
    Sdl()
    {
        SDL_SetHint(SDL_HINT_VIDEO_X11_FORCE_EGL, "1");
        // SDL must not make mouse events of touches, or touches of mouse events.
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
        SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
        SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1"); // Device::KeepAwake prevents it where the game wants that
        SDL_SetHint(SDL_HINT_IME_SHOW_UI, "1");
        SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1"); // without it, SDL cuts a composed text into pieces
        if (SDL_InitSubSystem(subsystems) != 0)
            throw Error(ErrorKind::None, std::string("no display: ") + SDL_GetError());
        // Without a screen SDL offers an invisible one, which counts only when the environment asks for it.
        const std::string_view driver = SDL_GetCurrentVideoDriver();
        if ((driver == "offscreen" || driver == "dummy") && !SDL_getenv("SDL_VIDEODRIVER")) {
            SDL_QuitSubSystem(subsystems);
            throw Error(ErrorKind::None, "no display to open a window on");
        }
    }
    ~Sdl() { SDL_QuitSubSystem(subsystems); }
    Sdl(const Sdl&) = delete;
    static constexpr Uint32 subsystems = SDL_INIT_VIDEO | SDL_INIT_GAMECONTROLLER;
};

class Window {
public:
    explicit Window(const WindowSettings& settings)
    {
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
        const Uint32 flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI |
                             (settings.fullScreen ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0u);
        window = SDL_CreateWindow(settings.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
            settings.width, settings.height, flags);
        if (window) context = SDL_GL_CreateContext(window);
        if (context) {
            // Frames are shown in step with the screen. Unless this is asked for, the driver waits without end while a
            // Wayland desktop doesn't show the window, and the servers hang up.
            SDL_GL_SetSwapInterval(1);
            return;
        }
        const std::string why = SDL_GetError();
        Close();
        throw Error(ErrorKind::None, "no window that can draw: " + why);
    }
    ~Window() { Close(); }
    Window(const Window&) = delete;

    SDL_Window* window = nullptr;
    SDL_GLContext context = nullptr;

private:
    void Close()
    {
        if (context) SDL_GL_DeleteContext(context);
        if (window) SDL_DestroyWindow(window);
    }
};

class WindowDisplay final : public Display {
public:
    explicit WindowDisplay(const WindowSettings& settings) : window(settings)
    {
        SDL_StopTextInput(); // SDL starts with text input on
        SDL_EventState(SDL_SYSWMEVENT, SDL_ENABLE);
        Measure();
    }
    ~WindowDisplay() override
    {
        for (const auto& [id, controller] : controllers) SDL_GameControllerClose(controller);
    }

    Graphics& Device() override { return *device; }

    std::vector<RawEvent> Events() override
    {
        events.clear();
        composedPlace = 0;
        SDL_Event event;
        while (SDL_PollEvent(&event)) Take(event);
        if (!isComposing) composedText.clear();
        return std::move(events);
    }

    void Show() override
    {
        device->ShowInWindow();
        SDL_GL_SwapWindow(window.window);
    }

    void BeginText(const Rect& place) override
    {
        // SDL counts in the window's units from the upper left.
        const SDL_Rect rect{static_cast<int>(place.left / scale.x), static_cast<int>((pixels.y - place.top) / scale.y),
            static_cast<int>(place.Width() / scale.x), static_cast<int>(place.Height() / scale.y)};
        SDL_SetTextInputRect(&rect);
        if (!SDL_IsTextInputActive()) SDL_StartTextInput();
    }
    void EndText() override
    {
        leftText = std::exchange(composedText, {});
        SDL_StopTextInput();
    }
    bool KeyboardVisible() const override { return SDL_IsScreenKeyboardShown(window.window); }
    void FillScreen(bool on) override
    {
        SDL_SetWindowFullscreen(window.window, on ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0u);
    }

private:
    void Measure()
    {
        int width = 1, height = 1, pixelWidth = 1, pixelHeight = 1;
        SDL_GetWindowSize(window.window, &width, &height);
        SDL_GL_GetDrawableSize(window.window, &pixelWidth, &pixelHeight);
        pixels = {pixelWidth, pixelHeight};
        scale = pixels / Vec2(std::max(width, 1), std::max(height, 1));
        device->Resize(pixelWidth, pixelHeight);
    }

    Vec2 Position(float x, float y) const { return {x * scale.x, pixels.y - y * scale.y}; }

    /// The lowest free number for a finger. When the finger is lifted, its number becomes free again.
    int Finger(SDL_FingerID id, bool ends)
    {
        auto place = std::ranges::find(fingers, id);
        if (place == fingers.end()) {
            place = std::ranges::find(fingers, noFinger);
            if (place == fingers.end()) place = fingers.insert(place, id);
        }
        *place = ends ? noFinger : id;
        return static_cast<int>(place - fingers.begin());
    }

    /// SDL reads the X server's events once a frame and stamps its own events with the time of that moment. Directly
    /// before each of them it also reports the server's event, which says when the player touched the screen.
    void TakeServerTime([[maybe_unused]] const SDL_SysWMEvent& event)
    {
        serverTime.reset();
#ifdef SDL_VIDEO_DRIVER_X11
        if (event.msg->subsystem != SDL_SYSWM_X11) return;
        const XEvent& original = event.msg->msg.x11.event;
        const bool isButton = original.type == ButtonPress || original.type == ButtonRelease;
        if (!isButton && original.type != MotionNotify) return;
        const auto time = static_cast<Uint32>(isButton ? original.xbutton.time : original.xmotion.time);
        if (time == CurrentTime) return; // sent by a program, without a time
        if (!serverStart) serverStart = time - event.timestamp;
        serverTime = time - *serverStart;
#endif
    }

    void Take(const SDL_Event& event)
    {
        const double time = serverTime.value_or(event.common.timestamp) / 1000.0;
        switch (event.type) {
        case SDL_SYSWMEVENT:
            return TakeServerTime(event.syswm);
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP: {
            const TouchPhase phase = event.type == SDL_FINGERDOWN ? TouchPhase::Began
                                     : event.type == SDL_FINGERUP ? TouchPhase::Ended
                                                                  : TouchPhase::Moved;
            const Vec2 position{event.tfinger.x * pixels.x, (1 - event.tfinger.y) * pixels.y};
            return Add(TouchEvent{Finger(event.tfinger.fingerId, phase == TouchPhase::Ended), phase, position, time});
        }
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP: {
            const int button = event.button.button == SDL_BUTTON_LEFT     ? -1
                               : event.button.button == SDL_BUTTON_RIGHT  ? -2
                               : event.button.button == SDL_BUTTON_MIDDLE ? -3
                                                                          : 0;
            if (button == 0) return;
            const bool down = event.type == SDL_MOUSEBUTTONDOWN;
            // While a button is held, its release is reported even outside of the window.
            SDL_CaptureMouse(SDL_GetMouseState(nullptr, nullptr) != 0 ? SDL_TRUE : SDL_FALSE);
            return Add(TouchEvent{button, down ? TouchPhase::Began : TouchPhase::Ended,
                Position(static_cast<float>(event.button.x), static_cast<float>(event.button.y)), time});
        }
        case SDL_MOUSEMOTION: {
            const Vec2 position = Position(static_cast<float>(event.motion.x), static_cast<float>(event.motion.y));
            Add(PointerEvent{position});
            if (event.motion.state & SDL_BUTTON_LMASK) Add(TouchEvent{-1, TouchPhase::Moved, position, time});
            if (event.motion.state & SDL_BUTTON_RMASK) Add(TouchEvent{-2, TouchPhase::Moved, position, time});
            if (event.motion.state & SDL_BUTTON_MMASK) Add(TouchEvent{-3, TouchPhase::Moved, position, time});
            return;
        }
        case SDL_MOUSEWHEEL: // the steps follow the direction that the player has chosen for the desktop
            return Add(WheelEvent{{event.wheel.preciseX, event.wheel.preciseY},
                Position(static_cast<float>(event.wheel.mouseX), static_cast<float>(event.wheel.mouseY))});
        case SDL_KEYDOWN:
        case SDL_KEYUP: {
            const SDL_Keysym& key = event.key.keysym;
            // Keyboards without Latin letters have another letter on this key.
            const bool isV = key.sym == SDLK_v || (key.sym > 127 && key.scancode == SDL_SCANCODE_V);
            if (event.type == SDL_KEYDOWN && isV && (key.mod & KMOD_CTRL) != 0) Paste();
            return Add(KeyEvent{KeyOf(key.sym), event.type == SDL_KEYDOWN, event.key.repeat != 0,
                (key.mod & KMOD_CTRL) != 0, (key.mod & KMOD_SHIFT) != 0});
        }
        case SDL_TEXTINPUT:
            return AddText(event.text.text);
        case SDL_TEXTEDITING:
            return AddComposition({event.edit.text});
        case SDL_TEXTEDITING_EXT: // a text that has no room in the event itself
            AddComposition({event.editExt.text});
            return SDL_free(event.editExt.text);
        case SDL_CONTROLLERDEVICEADDED:
            if (SDL_GameController* controller = SDL_GameControllerOpen(event.cdevice.which))
                controllers[SDL_JoystickInstanceID(SDL_GameControllerGetJoystick(controller))] = controller;
            return AddControllers();
        case SDL_CONTROLLERDEVICEREMOVED:
            if (const auto gone = controllers.find(event.cdevice.which); gone != controllers.end()) {
                SDL_GameControllerClose(gone->second);
                controllers.erase(gone);
            }
            return AddControllers();
        case SDL_CONTROLLERAXISMOTION: {
            const int axis = event.caxis.axis;
            const float value = std::max(static_cast<float>(event.caxis.value) / 32767, -1.0f);
            const bool pointsDown = axis == SDL_CONTROLLER_AXIS_LEFTY || axis == SDL_CONTROLLER_AXIS_RIGHTY;
            return Add(ControllerAxisEvent{axis, pointsDown ? -value : value});
        }
        case SDL_CONTROLLERBUTTONDOWN:
        case SDL_CONTROLLERBUTTONUP:
            return Add(ControllerButtonEvent{event.cbutton.button, event.type == SDL_CONTROLLERBUTTONDOWN});
        case SDL_WINDOWEVENT:
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) Add(AppEvent::FocusGained);
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) {
                // Most input methods drop what they are composing, and the others finish it later.
                if (!composedText.empty()) Add(TextEvent{leftText = std::exchange(composedText, {})});
                Add(AppEvent::FocusLost);
            }
            if (event.window.event == SDL_WINDOWEVENT_MINIMIZED) SetAway(true);
            if (event.window.event == SDL_WINDOWEVENT_RESTORED) SetAway(false);
            if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) {
                Measure();
                Add(ResizeEvent{static_cast<int>(pixels.x), static_cast<int>(pixels.y)});
            }
            return;
        case SDL_RENDER_DEVICE_RESET: // the system took the context of a hidden app, and SDL has made another one
            window.context = SDL_GL_GetCurrentContext();
            device.emplace(1, 1);
            return Measure();
        case SDL_APP_WILLENTERBACKGROUND:
            return SetAway(true);
        case SDL_APP_DIDENTERFOREGROUND:
            return SetAway(false);
        case SDL_APP_LOWMEMORY:
            return Add(AppEvent::LowMemory);
        case SDL_APP_TERMINATING:
        case SDL_QUIT:
            return Add(AppEvent::Quit);
        default:
            return;
        }
    }

    /// SDL calls a window restored also when it is no longer maximised, and may report one return several times.
    void SetAway(bool away)
    {
        if (std::exchange(isAway, away) != away) Add(away ? AppEvent::Paused : AppEvent::Resumed);
    }

    void AddComposition(CompositionEvent composition)
    {
        isComposing = !composition.text.empty();
        if (isComposing) {
            composedText = composition.text;
            composedPlace = events.size() + 1;
            leftText.clear();
        }
        Add(std::move(composition));
    }
    void AddText(std::string text)
    {
        // Some input methods finish a text only after the player has left its field, which has kept it already. They
        // report it in the next field.
        constexpr std::size_t leastPiece = SDL_TEXTINPUTEVENT_TEXT_SIZE - 4; // SDL reports a longer text in pieces
        if (text == leftText || (text.size() >= leastPiece && leftText.starts_with(text))) {
            leftText.erase(0, text.size());
            return;
        }
        auto place = events.end();
        // A key that the input method doesn't use, such as the space after a Korean word, finishes the composed text.
        // SDL reports the key first.
        if (composedText.starts_with(text)) {
            composedText.erase(0, text.size());
            place = events.begin() + static_cast<std::ptrdiff_t>(composedPlace++);
        }
        events.insert(place, TextEvent{std::move(text)});
    }

    void Paste()
    {
        constexpr std::size_t longest = 2000; // UTF-16 units; no field asks for a longer text
        char* text = SDL_IsTextInputActive() ? SDL_GetClipboardText() : nullptr;
        if (!text) return;
        Add(TextEvent{std::string(Utf16Cut(text, longest))});
        SDL_free(text);
    }

    void AddControllers()
    {
        ControllersEvent all;
        for (const auto& [id, controller] : controllers) {
            const char* name = SDL_GameControllerName(controller);
            all.names.emplace_back(name ? name : "controller");
        }
        Add(std::move(all));
    }
    void Add(RawEvent event) { events.push_back(std::move(event)); }

    static constexpr SDL_FingerID noFinger = -1;
    Sdl sdl;
    Window window;
    std::optional<GlGraphics> device{std::in_place, 1, 1};
    Vec2 pixels{1, 1}, scale{1, 1};    // the window's size, and pixels for each of its units
    std::optional<Uint32> serverTime;  // of the X event that is being taken, in milliseconds of SDL's clock
    std::optional<Uint32> serverStart; // the X server's time at which SDL's clock was 0
    bool isAway = false;               // minimised, or in the background
    std::vector<SDL_FingerID> fingers;
    std::map<SDL_JoystickID, SDL_GameController*> controllers;
    std::vector<RawEvent> events;
    std::string composedText;      // by the input method, and not yet finished
    std::size_t composedPlace = 0; // behind its last change in `events`
    bool isComposing = false;
    std::string leftText; // was being composed when the player left its field
};

} // namespace

std::unique_ptr<Display> OpenWindow(const WindowSettings& settings)
{
    return std::make_unique<WindowDisplay>(settings);
}

} // namespace engine
