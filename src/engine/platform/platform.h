#pragma once
#include "engine/event.h"
#include "engine/platform/http.h"
#include "engine/platform/links.h"
#include "engine/platform/preferences.h"
#include "engine/platform/random.h"

#include <filesystem>
#include <memory>

namespace engine {

class Attribution;
class CrashReports;
class Credentials;
class Device;
class Gallery;
class GamesService;
class Location;
class Notifications;
class Store;
class WebViews;

/// Everything that the game needs from the operating system.
///     Platform::Current().device->OpenUrl(address)
struct Platform {
    Platform();
    Platform(const Platform&) = delete;
    virtual ~Platform();

    /// The platform that the program installed. A test that installs nothing gets a scripted one in memory.
    static Platform& Current();
    static void Install(std::unique_ptr<Platform> platform);

    Preferences preferences;
    HttpClient http;
    HttpClient downloads{{.parallel = 4}}; // only for content: other requests must not wait for downloads
    Random random;
    Links links;
    std::unique_ptr<Device> device;
    std::unique_ptr<Credentials> credentials;
    std::unique_ptr<Store> store;
    std::unique_ptr<WebViews> webViews;
    std::unique_ptr<Notifications> notifications;
    std::unique_ptr<Attribution> attribution;
    std::unique_ptr<CrashReports> crashReports;
    std::unique_ptr<GamesService> games;
    std::unique_ptr<Gallery> gallery;
    std::unique_ptr<Location> location;

    /// Called when the system pauses or resumes the game. On a pause, preferences are saved both before and after
    /// `onPause` is raised.
    void Pause(bool paused);
    void Quit();
    Event<bool> onPause;
    Event<> onQuit;
    Event<> onLowMemory;

protected:
    static Platform* current;
};

/// A computer with a desktop: folders of the user, the system's browser, no store and no phone services.
std::unique_ptr<Platform> DesktopPlatform(const std::filesystem::path& dataFolder = {});

} // namespace engine
