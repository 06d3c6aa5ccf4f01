/*
 * Provides the platform services on a Linux desktop and assembles them into one Platform. Files,
 * SDL and the desktop's own programs do the work where they can; the store refuses every request,
 * and the services for attribution, crash reports and games do nothing. The web view and the
 * gallery reach the device through Platform::Current(), so that has to be set before they are
 * used. Answers of the store and the web view go through the main queue, while notifications run
 * on a thread of their own, which shares its list under a mutex.
 */
#include "engine/log.h"
#include "engine/main_queue.h"
#include "engine/platform/device.h"
#include "engine/platform/files.h"
#include "engine/platform/gallery.h"
#include "engine/platform/location.h"
#include "engine/platform/phone_services.h"
#include "engine/platform/platform.h"
#include "engine/platform/store.h"
#include "engine/platform/web_view.h"
#include "engine/text.h"

#include <SDL2/SDL.h>
#include <algorithm>
#include <condition_variable>
#include <cstdlib>
#include <ifaddrs.h>
#include <map>
#include <mutex>
#include <net/if.h>
#include <spawn.h>
#include <sys/resource.h>
#include <sys/utsname.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

namespace engine {
namespace {

// Takes the variable only if it holds an absolute path; an empty or relative one counts as unset.
// With XDG_DATA_HOME=/mnt/x the result is /mnt/x/yondel, otherwise $HOME/.local/share/yondel.
// Without HOME the path is relative to the working folder.
std::filesystem::path UserFolder(const char* variable, const char* below)
{
    if (const char* folder = std::getenv(variable); folder && *folder == '/')
        return std::filesystem::path(folder) / "yondel";
    const char* home = std::getenv("HOME");
    return std::filesystem::path(home ? home : ".") / below / "yondel";
}

class DesktopDevice final : public Device {
public:
    explicit DesktopDevice(std::filesystem::path data) : data(std::move(data)) {}
    SystemKind System() const override { return SystemKind::Linux; }
    std::string Model() const override { return "Desktop"; }
    std::string SystemText() const override
    {
        utsname name = {};
        uname(&name);
        return std::string(name.sysname) + " " + name.release;
    }
    std::string ApplicationId() const override { return "yondel"; }
    std::string InstallationId() override
    {
        if (!id.empty()) return id;
        const std::filesystem::path file = data / "installation";
        id = ReadFile(file, 100).value_or("");
        // A GUID written as text has 36 characters. A missing, empty or cut file fails this test
        // and gets a new id.
        if (id.size() == 36) return id;
        id = NewGuid();
        // The id is already set in memory, so later calls in this run return the same one whatever
        // becomes of the file.
        Guard("installation id", [&] { WriteFile(file, id, FileAccess::OwnerOnly); }); // the device may be full
        return id;
    }
    std::filesystem::path DataFolder() const override { return data; }
    std::filesystem::path CacheFolder() const override { return UserFolder("XDG_CACHE_HOME", ".cache"); }
    Battery ReadBattery() const override
    {
        int percent = -1;
        const SDL_PowerState state = SDL_GetPowerInfo(nullptr, &percent);
        // SDL leaves the percentage at -1 when it can't tell, which is passed on as the unknown
        // level; 45 becomes 0.45. A full battery has a state of its own in SDL and so doesn't
        // count as charging.
        return {state == SDL_POWERSTATE_CHARGING, percent < 0 ? -1.0f : static_cast<float>(percent) / 100.0f};
    }
    Network Connection() const override
    {
        ifaddrs* all = nullptr;
        Network found = Network::None;
        // unknown: the next request will fail if there is no connection
        if (getifaddrs(&all) != 0) return Network::Local;
        for (const ifaddrs* one = all; one; one = one->ifa_next) {
            // An interface may come without an address, so the pointer is tested before the family
            // is read.
            const bool isIp =
                one->ifa_addr && (one->ifa_addr->sa_family == AF_INET || one->ifa_addr->sa_family == AF_INET6);
            if (isIp && (one->ifa_flags & IFF_RUNNING) && !(one->ifa_flags & IFF_LOOPBACK)) found = Network::Local;
        }
        freeifaddrs(all);
        return found;
    }
    /// SDL opens addresses with xdg-open, and reports success even if there is none.
    bool HasBrowser() const override
    {
        const char* path = std::getenv("PATH");
        // Searches the folders of PATH as a shell would; a file without the right to execute it
        // doesn't count.
        return std::ranges::any_of(Split(path ? path : "/usr/bin:/bin", ":"), [](std::string_view folder) {
            return access((std::filesystem::path(folder) / "xdg-open").c_str(), X_OK) == 0;
        });
    }
    void KeepAwake(bool awake) override
    {
        if (awake)
            SDL_DisableScreenSaver();
        else
            SDL_EnableScreenSaver();
    }
    void CopyText(const std::string& text) override
    {
        if (SDL_SetClipboardText(text.c_str()) != 0) Log(LogKind::Warning, std::string("clipboard: ") + SDL_GetError());
    }

protected:
    // Device::OpenUrl calls this after it has checked the scheme. The descriptors from 3 up are
    // only marked to close in a started program, so the game itself goes on using them.
    bool Open(const std::string& address) override
    {
        // A browser that inherits the connection to a server would keep it open after the player has left the game.
        close_range(3, ~0u, CLOSE_RANGE_CLOEXEC);
        return SDL_OpenURL(address.c_str()) == 0;
    }

private:
    const std::filesystem::path data;
    std::string id;
};

class FileCredentials final : public Credentials {
public:
    explicit FileCredentials(std::filesystem::path file) : file(std::move(file)) {}
    std::optional<std::string> Read() override
    {
        // ReadFile also returns nothing for a file over this limit, so an oversized one leads to
        // the exception below, too.
        auto token = ReadFile(file, 65536);
        // If an unreadable file counted as no token, the caller would make a new account.
        if (!token && std::filesystem::exists(file)) throw Error(ErrorKind::None, "can't read " + file.string());
        return token;
    }
    // No token means signed out: the file is removed, and it is no error if there was none.
    void Write(const std::optional<std::string>& token) override
    {
        if (token)
            WriteFile(file, *token, FileAccess::OwnerOnly);
        else
            std::filesystem::remove(file);
    }

private:
    const std::filesystem::path file;
};

class NoStore final : public Store {
    // The answer is posted, not called here, so the caller's request has returned before its
    // answer runs.
    static void Refuse(Answer answer)
    {
        PostToMain([answer = std::move(answer)] { answer({"NOT_IMPLEMENTED", "there is no store on this device"}); });
    }
    void Initialize(const std::string&, std::function<void(const StoreDelivery&)>, Answer answer) override
    {
        Refuse(std::move(answer));
    }
    std::string Type() const override { return "none"; }
    void CheckAvailable(Answer answer) override { Refuse(std::move(answer)); }
    void FetchProducts(std::vector<std::string>, ProductsAnswer answer) override
    {
        // Adapts the answer for products to the plain one: the same refusal with an empty list.
        Refuse([answer = std::move(answer)](const StoreResult& result) { answer(result, {}); });
    }
    void Purchase(const std::string&, const std::string&, Answer answer) override { Refuse(std::move(answer)); }
    void Restore(Answer answer) override { Refuse(std::move(answer)); }
    void Consume(const StoreDelivery&, Answer answer) override { Refuse(std::move(answer)); }
};

/// Opens the page in the player's browser. The game goes on as if the player had closed the page.
class BrowserView final : public WebView, public Tracked {
    void SetMargins(int, int, int, int) override {}
    void Load(const std::string& newAddress) override { address = newAddress; }
    void Show(float) override
    {
        Platform::Current().device->OpenUrl(address);
        // The view may be destroyed before the main queue gets to this, and WhileAlive then skips
        // the call. The function is copied before it is called, so it outlives a call that
        // replaces it or destroys the view.
        PostToMain(WhileAlive(*this, [this] {
            if (const auto ask = mayClose) ask();
        }));
    }
    void Hide(float) override {}
    void Back() override {}
    void Forward() override {}
    std::string address;
};

class BrowserViews final : public WebViews {
    std::unique_ptr<WebView> Make() override { return std::make_unique<BrowserView>(); }
};

/// Shows notifications with the desktop's own program, as long as the game runs.
class DesktopNotifications final : public Notifications {
public:
    // The flag is set under the mutex, so Run can't miss it between its test and its wait. The
    // thread must be joined, since destroying a joinable std::thread ends the program. Notices
    // that aren't due yet are dropped.
    ~DesktopNotifications() override
    {
        {
            const std::lock_guard lock(mutex);
            stopping = true;
        }
        changed.notify_all();
        if (thread.joinable()) thread.join();
    }
    // An id that is already scheduled gets the new text and time. The thread starts with the first
    // notice; waking it makes it work out anew how long to wait.
    void Schedule(int id, std::string title, std::string text, std::chrono::seconds delay) override
    {
        const std::lock_guard lock(mutex);
        notices.insert_or_assign(
            id, Notice{std::move(title), std::move(text), std::chrono::steady_clock::now() + delay});
        if (!thread.joinable()) thread = std::thread([this] { Run(); });
        changed.notify_all();
    }
    // The thread needs no waking: at the old time it finds nothing due and waits again. A notice
    // that Run has already taken out of the list is still shown.
    void Cancel(int id) override
    {
        const std::lock_guard lock(mutex);
        notices.erase(id);
    }
    void CancelAll() override
    {
        const std::lock_guard lock(mutex);
        notices.clear();
    }

private:
    struct Notice {
        std::string title;
        std::string text;
        std::chrono::steady_clock::time_point due;
    };
    // Each round takes out the due notices and finds the earliest time among the others. With
    // notices due in 5 and 20 seconds it sleeps 5, shows the first, then sleeps until the second.
    // The hour is just the longest sleep when nothing is earlier.
    void Run()
    {
        std::unique_lock lock(mutex);
        while (!stopping) {
            const auto now = std::chrono::steady_clock::now();
            auto next = now + std::chrono::hours(1);
            std::vector<Notice> shown;
            std::erase_if(notices, [&](auto& entry) {
                const bool isDue = entry.second.due <= now;
                if (isDue)
                    shown.push_back(std::move(entry.second));
                else
                    next = std::min(next, entry.second.due);
                return isDue;
            });
            if (shown.empty()) {
                // Waiting releases the mutex, so others can schedule and cancel. Waking early does
                // no harm, as the loop checks everything again.
                changed.wait_until(lock, next);
                continue;
            }
            lock.unlock(); // the desktop's program may be slow, and the game must not wait for it
            for (Notice& notice : shown) Show(std::move(notice));
            lock.lock();
        }
    }
    static void Show(Notice notice)
    {
        // The "--" ends the options, so a title that starts with a dash is shown as text.
        std::string program = "notify-send", end = "--";
        char* arguments[] = {program.data(), end.data(), notice.title.data(), notice.text.data(), nullptr};
        pid_t child = 0;
        // Waiting for the child collects its exit state; otherwise each notice would leave a
        // zombie process. If the program is missing, nothing is shown.
        if (posix_spawnp(&child, program.c_str(), nullptr, nullptr, arguments, environ) == 0)
            waitpid(child, nullptr, 0);
    }
    // Guards the list of notices and the stopping flag, which the game and the thread both use.
    std::mutex mutex;
    std::condition_variable changed;
    std::map<int, Notice> notices;
    bool stopping = false;
    std::thread thread;
};

// These services exist on phones only.
class NoAttribution final : public Attribution {
    void Start(const std::string&) override {}
    void Track(const AttributionEvent&) override {}
};
class NoCrashReports final : public CrashReports {
    void Start(const std::string&, const TextPairs&) override {}
};
/// Saves pictures in a folder of the game's data. There is no app to share with: a shared picture is saved, too, and
/// its text copied to the clipboard.
class FolderGallery final : public Gallery {
    Permission GetPermission() const override { return Permission::Granted; }
    void RequestPermission() override {}
    void Save(const std::string& name, const std::string& png, std::function<void(bool)> onResult) override
    {
        // The result is reported before Save returns, unlike the store's posted answers.
        onResult(Write(name, png));
    }
    void Share(const Post& post) override
    {
        if (!post.png.empty()) Write("Shared", post.png);
        if (!post.message.empty()) Platform::Current().device->CopyText(post.message);
    }
    static bool Write(std::string name, const std::string& png)
    {
        // A slash would be taken for a folder: "a/b" is saved as "a-b.png".
        std::ranges::replace(name, '/', '-'); // the name comes from texts of the master data
        const auto folder = Platform::Current().device->DataFolder() / "Photos";
        return Guard("photo", [&] {
            auto path = folder / (name + ".png");
            // Keeps earlier pictures: the second "Shared" becomes "Shared 2.png", the third
            // "Shared 3.png".
            for (int n = 2; std::filesystem::exists(path); ++n)
                path = folder / (name + " " + std::to_string(n) + ".png");
            WriteFile(path, png);
        });
    }
};
class NoGamesService final : public GamesService {
    void Connect() override {}
    bool Connected() const override { return false; }
    void Unlock(const std::string&) override {}
    void Submit(const std::string&, std::int64_t) override {}
    void ShowBoards() override {}
    void ShowAchievements() override {}
};

/// Thousands of content bundles may be in use at once. Each stays open, since the system may empty the cache's folder.
void AllowManyOpenFiles()
{
    rlimit files{};
    if (getrlimit(RLIMIT_NOFILE, &files) != 0) return;
    // A process may raise its soft limit up to the hard one without special rights. A hard limit
    // of 4096 gives 4096, one of 524288 gives 65536.
    files.rlim_cur = std::min<rlim_t>(files.rlim_max, 1 << 16);
    setrlimit(RLIMIT_NOFILE, &files);
}

} // namespace

// A given folder is used as it is, and an empty path selects the user's own. The cache folder
// doesn't follow this choice; it comes from the environment either way.
std::unique_ptr<Platform> DesktopPlatform(const std::filesystem::path& dataFolder)
{
    AllowManyOpenFiles();
    const std::filesystem::path data = dataFolder.empty() ? UserFolder("XDG_DATA_HOME", ".local/share") : dataFolder;
    RemoveUnfinishedFiles(data); // they may hold the token of the account
    auto platform = std::make_unique<Platform>();
    platform->preferences = Preferences(data / "preferences.json");
    platform->device = std::make_unique<DesktopDevice>(data);
    platform->credentials = std::make_unique<FileCredentials>(data / "account");
    platform->store = std::make_unique<NoStore>();
    platform->webViews = std::make_unique<BrowserViews>();
    platform->notifications = std::make_unique<DesktopNotifications>();
    platform->attribution = std::make_unique<NoAttribution>();
    platform->crashReports = std::make_unique<NoCrashReports>();
    platform->games = std::make_unique<NoGamesService>();
    platform->gallery = std::make_unique<FolderGallery>();
    platform->location = std::make_unique<Location>();
    return platform;
}

} // namespace engine
