#include "engine/platform/platform.h"

#include "engine/platform/gallery.h"
#include "engine/platform/location.h"
#include "engine/platform/scripted.h"

#include <ctime>

namespace engine {

Platform* Platform::current = nullptr;

Platform::Platform() : random(std::random_device{}()) {}
Platform::~Platform() = default;

Platform& Platform::Current()
{
    if (!current) static ScriptedPlatform forTests; // its constructor makes it the current one
    return *current;
}

void Platform::Install(std::unique_ptr<Platform> platform)
{
    static std::unique_ptr<Platform> installed;
    current = platform.get();
    installed = std::move(platform);
}

void Platform::Pause(bool paused)
{
    if (paused) preferences.Save();
    if (!paused) tzset(); // the player may have travelled to another time zone
    onPause(paused);
    if (paused) preferences.Save();
}

void Platform::Quit()
{
    preferences.Save();
    onQuit();
    preferences.Save();
}

} // namespace engine
