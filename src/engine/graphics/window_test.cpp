/*
 * Checks how a display turns SDL's events into the engine's raw events, and that its pictures
 * survive the loss of the graphics context. Helpers build SDL events, the tests push them into
 * SDL's queue, and Events() reads that queue and returns the translated list that the checks
 * compare. The queue belongs to the whole process, so OpenSmallWindow empties it before a test
 * pushes its own events.
 */
#include "engine/graphics/display.h"
#include "engine/graphics/graphics.h"
#include "engine/graphics/picture_file.h"

#include <SDL2/SDL.h>
#include <gtest/gtest.h>

#include <SDL2/SDL_syswm.h> // last, because it defines macros with common names such as None and Bool

namespace engine {
namespace {

// SDL gives a finger's place as fractions of the window from the upper left, so x and y run from 0
// to 1.
SDL_Event Finger(Uint32 type, SDL_FingerID id, float x, float y)
{
    SDL_Event event{};
    event.tfinger = {.type = type, .fingerId = id, .x = x, .y = y};
    return event;
}

SDL_Event PressedKey(SDL_Keycode code)
{
    SDL_Event event{};
    event.key.type = SDL_KEYDOWN;
    event.key.keysym.sym = code;
    return event;
}

// The event carries a pointer to a copy of the text, which its reader has to release with
// SDL_free. Copies of the event share that pointer, so push each one just once.
SDL_Event Composed(const char* text)
{
    SDL_Event event{};
    event.editExt = {.type = SDL_TEXTEDITING_EXT, .text = SDL_strdup(text)};
    return event;
}

SDL_Event Finished(const char* text)
{
    SDL_Event event{.type = SDL_TEXTINPUT};
    // The array holds 32 bytes, and longer text is cut off.
    SDL_strlcpy(event.text.text, text, sizeof event.text.text);
    return event;
}

std::unique_ptr<Display> OpenSmallWindow()
{
    SDL_setenv("SDL_VIDEODRIVER", "offscreen", 1);
    OpenPicture(1, 1); // keeps the driver loaded, which leaks memory when it is unloaded
    auto display = OpenWindow({.width = 200, .height = 100});
    // Takes away what opening the window reported, since some tests count the events exactly.
    display->Events();
    return display;
}

std::vector<TouchEvent> Touches(const std::vector<RawEvent>& events)
{
    std::vector<TouchEvent> touches;
    for (const RawEvent& event : events) {
        if (const auto* touch = std::get_if<TouchEvent>(&event)) touches.push_back(*touch);
    }
    return touches;
}

TEST(Window, LeavesItToTheSystemWhenTheScreenGoesDark)
{
    const auto display = OpenSmallWindow();
    // SDL switches the screen saver off by default, so the display has to allow it again.
    EXPECT_TRUE(SDL_IsScreenSaverEnabled());
}

TEST(Window, GivesTouchesTheLowestFreeIdAndMapsKeysToTheGamesKeyCodes)
{
    const auto display = OpenSmallWindow();
    // Finger 77 gets 0 and finger 5 gets 1. Lifting 77 frees 0 for finger 99, while 5 keeps its 1
    // when it moves.
    const SDL_Event happened[] = {Finger(SDL_FINGERDOWN, 77, 0.5f, 0.1f), Finger(SDL_FINGERDOWN, 5, 0, 0),
        Finger(SDL_FINGERUP, 77, 0.5f, 0.2f), Finger(SDL_FINGERDOWN, 99, 0, 1), Finger(SDL_FINGERMOTION, 5, 1, 1),
        PressedKey(SDLK_AC_BACK), PressedKey(SDLK_F12), PressedKey(SDLK_KP_0), PressedKey(SDLK_KP_9),
        PressedKey(SDLK_m)};
    for (SDL_Event event : happened) SDL_PushEvent(&event);

    const std::vector<RawEvent> events = display->Events();
    const std::vector<TouchEvent> touches = Touches(events);
    std::vector<int> keys;
    for (const RawEvent& event : events) {
        if (const auto* key = std::get_if<KeyEvent>(&event)) keys.push_back(static_cast<int>(key->key));
    }
    ASSERT_EQ(touches.size(), 5u);
    const int ids[] = {0, 1, 0, 0, 1}; // a number is free again when its finger is lifted
    for (int i = 0; i < 5; ++i) EXPECT_EQ(touches[i].id, ids[i]) << i;
    // In a window of 200 by 100, 0.5 * 200 = 100 across, and 0.1 * 100 = 10 from the top is 90
    // from the bottom.
    EXPECT_EQ(touches[0].position, glm::vec2(100, 90));
    // The back key counts as Escape (27), F12 is 282 + 11 = 293, the keypad's 9 is 256 + 9 = 265,
    // and m is its character code.
    EXPECT_EQ(keys, (std::vector{27, 293, 256, 265, 109}));
}

TEST(Window, TellsWhenAMouseButtonWasPressedThoughItReadsTheEventsLater)
{
    const auto display = OpenSmallWindow();
    for (const unsigned time : {5000, 5300}) {
        SDL_SysWMmsg original{.subsystem = SDL_SYSWM_X11};
        // X11 counts in milliseconds: 5300 - 5000 = 300, so the touches must lie 0.3 seconds apart
        // although a single call to Events() reads both.
        original.msg.x11.event.xbutton = {.type = ButtonPress, .time = time};
        SDL_Event event{};
        event.syswm = {.type = SDL_SYSWMEVENT, .msg = &original};
        SDL_PushEvent(&event);
        event.button = {.type = SDL_MOUSEBUTTONDOWN, .button = SDL_BUTTON_LEFT};
        SDL_PushEvent(&event);
    }
    const std::vector<TouchEvent> touches = Touches(display->Events());
    ASSERT_EQ(touches.size(), 2u);
    EXPECT_NEAR(touches[1].time - touches[0].time, 0.3, 1e-6);
}

TEST(Window, ScrollsInTheDirectionThatThePlayerHasChosenForTheDesktop)
{
    const auto display = OpenSmallWindow();
    for (const Uint32 direction : {SDL_MOUSEWHEEL_NORMAL, SDL_MOUSEWHEEL_FLIPPED}) {
        SDL_Event event{};
        event.wheel = {.type = SDL_MOUSEWHEEL, .direction = direction, .preciseY = 1};
        SDL_PushEvent(&event);
        const auto events = display->Events();
        ASSERT_EQ(events.size(), 1u);
        EXPECT_EQ(std::get<WheelEvent>(events[0]).steps.y, 1) << direction;
    }
}

TEST(Window, ResumesTheGameOnceAndOnlyAfterAPause)
{
    const auto display = OpenSmallWindow();
    // Pushes all the changes before it reads, so that the display sees them as one batch.
    const auto told = [&](std::initializer_list<SDL_WindowEventID> changes) {
        for (const SDL_WindowEventID change : changes) {
            SDL_Event event{};
            event.window = {.type = SDL_WINDOWEVENT, .event = static_cast<Uint8>(change)};
            SDL_PushEvent(&event);
        }
        std::string all;
        for (const RawEvent& event : display->Events()) {
            if (const auto* app = std::get_if<AppEvent>(&event))
                all += *app == AppEvent::Paused ? "paused " : *app == AppEvent::Resumed ? "resumed " : "? ";
        }
        return all;
    };
    EXPECT_EQ(told({SDL_WINDOWEVENT_MAXIMIZED, SDL_WINDOWEVENT_RESTORED}), "") << "a smaller window";
    EXPECT_EQ(told({SDL_WINDOWEVENT_MINIMIZED}), "paused ");
    // what a window manager makes of a maximised window that comes back
    EXPECT_EQ(told({SDL_WINDOWEVENT_RESTORED, SDL_WINDOWEVENT_MAXIMIZED, SDL_WINDOWEVENT_RESTORED}), "resumed ");
}

TEST(Window, TellsOnceAndInOrderWhatAnInputMethodWrites)
{
    const auto display = OpenSmallWindow();
    std::string written;
    // Compositions are shown in brackets, and empty ones leave no trace. The exchange empties the
    // string, so each call returns just what its own events brought.
    const auto write = [&](std::initializer_list<SDL_Event> events) {
        for (SDL_Event event : events) SDL_PushEvent(&event);
        for (const RawEvent& event : display->Events()) {
            if (const auto* text = std::get_if<TextEvent>(&event)) written += text->text;
            if (const auto* key = std::get_if<KeyEvent>(&event); key && key->key == Key::Return) written += "<Return>";
            if (const auto* composed = std::get_if<CompositionEvent>(&event); composed && !composed->text.empty())
                written += "(" + composed->text + ")";
        }
        return std::exchange(written, {});
    };
    // Korean: the space and Return finish a syllable, but are reported before it.
    display->BeginText({});
    EXPECT_EQ(write({Composed("한")}), "(한)");
    EXPECT_EQ(write({PressedKey(SDLK_SPACE), Finished(" "), Finished("한"), Composed("")}), "한 ");
    EXPECT_EQ(write({Composed("그"), Composed("글"), PressedKey(SDLK_RETURN), Composed(""), Finished("글")}),
        "(그)(글)글<Return>");

    // The player touches another field, and the input method finishes the text of the first one.
    EXPECT_EQ(write({Composed("글")}), "(글)");
    display->EndText();
    display->BeginText({});
    // These belong to the field that was left, so they must not write into the new one. The next
    // line shows that the same syllable counts once it is composed anew.
    EXPECT_EQ(write({Composed(""), Finished("글")}), "");
    EXPECT_EQ(write({Composed("글"), Finished("글")}), "(글)글");

    // The player has composed a name in Latin letters, and types a password that begins like it.
    EXPECT_EQ(write({Composed("anna")}), "(anna)");
    display->EndText();
    display->BeginText({});
    // The abandoned "anna" must not swallow the "a" that it begins with.
    EXPECT_EQ(write({Finished("a"), Finished("1")}), "a1");

    SDL_Event otherProgram{};
    otherProgram.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_FOCUS_LOST};
    // Losing the focus finishes the composition with the text it had. The input method's own
    // finished text comes in the next call and must be dropped, or the syllable would be written
    // twice.
    EXPECT_EQ(write({Composed("글"), otherProgram, Composed("")}), "(글)글");
    EXPECT_EQ(write({Finished("글")}), "");

    // Japanese: finished texts come in pieces.
    EXPECT_EQ(write({Composed("きょうはとてもいいてんきですね")}), "(きょうはとてもいいてんきですね)");
    // The sentence has 13 characters of 3 bytes, 39 in all, which is more than the 32 bytes of one
    // event.
    EXPECT_EQ(
        write({Finished("今日はとてもいい"), Finished("天気ですね"), Composed("")}), "今日はとてもいい天気ですね");
}

TEST(Window, PastesIntoATextAlsoFromACyrillicKeyboard)
{
    const auto display = OpenSmallWindow();
    SDL_SetClipboardText("日本");
    const auto pasted = [&] {
        // The V key gives this Cyrillic letter on a Russian layout, so only the scancode, the
        // key's place on the keyboard, tells that it is V.
        SDL_Event event = PressedKey(0x43C);
        event.key.keysym.scancode = SDL_SCANCODE_V;
        event.key.keysym.mod = KMOD_LCTRL;
        SDL_PushEvent(&event);
        std::string text;
        for (const RawEvent& one : display->Events()) {
            if (const auto* written = std::get_if<TextEvent>(&one)) text += written->text;
        }
        return text;
    };
    EXPECT_EQ(pasted(), "") << "no text is being written";
    display->BeginText({});
    EXPECT_EQ(pasted(), "日本");
}

TEST(Window, DrawsItsPicturesAgainAfterTheSystemTookItsContext)
{
    const auto display = OpenSmallWindow();
    constexpr Color red{1, 0, 0};
    const std::vector<std::uint8_t> file = EncodePng(Image(2, 2, red));
    const auto picture = TextureFromFile({reinterpret_cast<const char*>(file.data()), file.size()}, "red.png");
    const auto seen = [&] {
        Graphics& device = display->Device();
        device.Place(*picture, *device.Screen(), {0, 0, 1, 1}, false);
        return device.Pixels(*device.Screen()).At(100, 50);
    };
    EXPECT_EQ(seen(), red);

    // The new context is made before the old one goes, and SDL makes it current. It lacks the old
    // one's textures, so the picture must be uploaded again before the second look can be red.
    const SDL_GLContext taken = SDL_GL_GetCurrentContext();
    SDL_GL_CreateContext(SDL_GL_GetCurrentWindow());
    SDL_GL_DeleteContext(taken);
    SDL_Event reset{.type = SDL_RENDER_DEVICE_RESET};
    SDL_PushEvent(&reset);
    display->Events();
    EXPECT_EQ(seen(), red);
}

} // namespace
} // namespace engine
