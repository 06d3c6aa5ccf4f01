#pragma once
#include "engine/event.h"

#include <filesystem>
#include <string>
#include <string_view>

namespace engine {

enum class SystemKind { Android, Ios, Windows, MacOs, Linux };
enum class Network { None, Mobile, Local };

enum class Orientation { Portrait, LandscapeLeft, Automatic };

struct Battery {
    bool charging = false; // false when the battery is full
    float level = -1;      // 0 to 1; -1: unknown
};

/// The machine that the game runs on.
class Device {
public:
    virtual ~Device() = default;
    virtual SystemKind System() const = 0;
    virtual std::string Model() const = 0;
    virtual std::string SystemText() const = 0; // name and release of the system, for support
    virtual std::string ApplicationId() const = 0;
    /// A random id of this installation, created at the first call and then stored.
    virtual std::string InstallationId() = 0;
    virtual std::filesystem::path DataFolder() const = 0;
    virtual std::filesystem::path CacheFolder() const = 0; // the system may empty it
    virtual Battery ReadBattery() const = 0;
    virtual Network Connection() const = 0;
    virtual void KeepAwake(bool awake) = 0;
    /// A screen that can't be turned stays as it is.
    virtual void Turn(Orientation) {}
    virtual void CopyText(const std::string& text) = 0;

    /// Opens a web page, mail or store address outside of the game. False for all other addresses.
    bool OpenUrl(const std::string& address);
    /// Whether there is a program that opens such addresses.
    virtual bool HasBrowser() const { return true; }
    /// Raised when OpenUrl needs that program and there is none.
    Event<> onBrowserMissing;
    bool IsPhone() const { return System() == SystemKind::Android || System() == SystemKind::Ios; }

protected:
    virtual bool Open(const std::string& address) = 0;
};

} // namespace engine
