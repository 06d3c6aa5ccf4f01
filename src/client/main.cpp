#include "client/components.h"

#include "engine/error.h"
#include "engine/game_loop.h"
#include "engine/graphics/display.h"
#include "engine/graphics/graphics.h"
#include "engine/numbers.h"
#include "engine/object_template.h"
#include "engine/platform/files.h"
#include "engine/platform/platform.h"
#include "engine/scene.h"
#include "engine/ui/plain_template.h"
#include "resources/resource_store.h"

#include <cstdio>
#include <string>

namespace {

constexpr const char* usage = R"(usage: ./run [OPTION...]
  --show TEMPLATE        shows this template alone, in place of the game: a file, or the class of a window or widget
  --picture FILE         no window: saves what it would show after a second as a PNG file
  --size WIDTHxHEIGHT    of the window or picture, in pixels (1280x720)
  --full-screen
  --version
)";

constexpr const char* title = R"({ "components": [ { "type": "UIPanel" } ], "children": [
    { "id": "title", "components": [ { "type": "UILabel", "text": "Yondel", "fontSize": 120, "width": 800, "height": 120 } ] } ] })";

struct Options {
    engine::WindowSettings window{.title = "Yondel"};
    std::string show, picture;
};

bool Read(int count, char** words, Options& options)
{
    for (int i = 1; i < count; ++i) {
        const std::string_view word = words[i];
        const std::string_view value = i + 1 < count ? words[i + 1] : "";
        if (word == "--full-screen") {
            options.window.fullScreen = true;
            continue;
        }
        if (value.empty()) return false;
        ++i;
        if (word == "--show") {
            options.show = value;
        } else if (word == "--picture") {
            options.picture = value;
        } else if (word == "--size") {
            const std::size_t cross = value.find('x');
            if (cross == std::string_view::npos) return false;
            options.window.width = engine::Parse<int>(value.substr(0, cross)).value_or(0);
            options.window.height = engine::Parse<int>(value.substr(cross + 1)).value_or(0);
            if (std::min(options.window.width, options.window.height) < 1) return false;
        } else {
            return false;
        }
    }
    return true;
}

std::shared_ptr<const engine::ObjectTemplate> Shown(const std::string& name)
{
    if (name.empty()) return engine::ObjectTemplate::Parse(title, "title");
    if (const engine::ComponentType* type = engine::FindComponentType(name)) return engine::PlainTemplate(*type);
    const auto file = engine::ReadFile(name);
    if (!file) throw engine::Error(engine::ErrorKind::MissingKey, name + ": no such template");
    return engine::ObjectTemplate::Parse(*file, name);
}

void Run(const Options& options)
{
    using namespace engine;
    Platform::Install(DesktopPlatform());
    const bool inMemory = !options.picture.empty();
    const auto display = inMemory ? OpenPicture(options.window.width, options.window.height) : OpenWindow(options.window);
    yondel::RegisterComponents();
    yondel::ResourceStore::Instance().Serve("content");
    yondel::ResourceStore::Instance().showsPlainPictures = true;
    Scene scene;
    scene.Make(*Shown(options.show)).SetActive(true);
    if (!inMemory) return Play(scene, *display);
    PlayFrames(scene, *display, 30);
    SavePng(display->Device().Pixels(*display->Device().Screen()), options.picture);
}

} // namespace

int main(int count, char** words)
{
    if (count == 2 && std::string_view(words[1]) == "--version") {
        std::puts("yondel 3.28");
        return 0;
    }
    Options options;
    if (!Read(count, words, options)) {
        std::fputs(usage, stderr);
        return 2;
    }
    try {
        Run(options);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "yondel: %s\n", error.what());
        return 1;
    }
    return 0;
}
