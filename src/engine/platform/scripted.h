#pragma once
#include "engine/platform/device.h"
#include "engine/platform/gallery.h"
#include "engine/platform/location.h"
#include "engine/platform/phone_services.h"
#include "engine/platform/platform.h"
#include "engine/platform/store.h"
#include "engine/platform/web_view.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace engine {

/// Replacements for a real device's services, which tests control and inspect.

class ScriptedDevice final : public Device {
public:
    ScriptedDevice();
    ~ScriptedDevice() override; // removes its folder
    SystemKind system = SystemKind::Android;
    Battery battery;
    Network connection = Network::Local;
    bool awake = false;
    Orientation orientation = Orientation::LandscapeLeft;
    std::string copied;
    std::vector<std::string> opened;

    SystemKind System() const override { return system; }
    std::string Model() const override { return "Test phone"; }
    std::string SystemText() const override { return "Test system 1.0"; }
    std::string ApplicationId() const override { return "test.yondel"; }
    std::string InstallationId() override { return "00000000000000000000000000000001"; }
    // Data and cache lie side by side in the one folder that the destructor removes.
    std::filesystem::path DataFolder() const override { return folder / "data"; }
    std::filesystem::path CacheFolder() const override { return folder / "cache"; }
    Battery ReadBattery() const override { return battery; }
    Network Connection() const override { return connection; }
    void KeepAwake(bool keep) override { awake = keep; }
    void Turn(Orientation to) override { orientation = to; }
    void CopyText(const std::string& text) override { copied = text; }

protected:
    // Opens nothing: the address is only noted in `opened`, and the caller is told that it worked.
    bool Open(const std::string& address) override
    {
        opened.push_back(address);
        return true;
    }

private:
    const std::filesystem::path folder;
};

class ScriptedCredentials final : public Credentials {
public:
    // Empty while no token is stored. A test can set it directly to begin with a known player.
    std::optional<std::string> token;
    // `broken` makes both Read and Write throw, `full` only Write. A failed Write leaves the old
    // token in place.
    bool broken = false, full = false;
    std::optional<std::string> Read() override;
    void Write(const std::optional<std::string>& newToken) override;
};

/// Keeps what was bought until it is consumed, as a real store does.
class ScriptedStore final : public Store {
public:
    // The whole range on offer, from which FetchProducts picks by id. Purchase doesn't look here,
    // so it also accepts other ids.
    std::vector<StoreProduct> products;
    // Purchase appends, Consume removes, and Restore delivers all that is left. Entries added by a
    // test act like purchases from an earlier run.
    std::vector<StoreDelivery> unconsumed;
    /// The failure of the next request of a kind, by its name ("Purchase"); used once.
    std::map<std::string, StoreResult> failures;
    /// Requests of these kinds take effect but get no response, as when the game ends in between.
    std::map<std::string, bool> silent;

    void Initialize(
        const std::string& publicKey, std::function<void(const StoreDelivery&)> onDelivery, Answer) override;
    std::string Type() const override { return "google_play"; }
    void CheckAvailable(Answer) override;
    void FetchProducts(std::vector<std::string> ids, ProductsAnswer) override;
    void Purchase(const std::string& orderId, const std::string& productId, Answer) override;
    void Restore(Answer) override;
    void Consume(const StoreDelivery&, Answer) override;

private:
    // Removes the failure it returns, so each request may call it only once.
    StoreResult Take(const std::string& kind);
    // Posts the answer unless the kind is silent. Deliveries must be posted before this is called.
    void Reply(const std::string& kind, Answer answer, StoreResult result);
    // Empty until Initialize. A purchase made before that stays in `unconsumed` but reaches no
    // listener until a later Restore.
    std::function<void(const StoreDelivery&)> deliver;
    // Only rises, also when purchases are consumed, so that no purchase token comes up twice in
    // one store.
    int bought = 0;
};

class ScriptedWebViews final : public WebViews {
public:
    class View;
    /// The views that exist, oldest first.
    std::vector<View*> open;
    // The caller owns the view; `open` only points to it. The view removes itself from that list
    // when destroyed, so this object must outlive its views.
    std::unique_ptr<WebView> Make() override;
};
class ScriptedWebViews::View final : public WebView {
public:
    explicit View(ScriptedWebViews& all);
    ~View() override;
    // Empty until the first SetMargins, which tells "never set" from four zeros.
    std::vector<int> margins; // top, left, bottom, right
    std::string address;
    bool shown = false;
    int steps = 0; // position in the history: Back decreases it, Forward increases it

    void SetMargins(int top, int left, int bottom, int right) override { margins = {top, left, bottom, right}; }
    void Load(const std::string& newAddress) override { address = newAddress; }
    // The duration is ignored: the view counts as shown or hidden at once.
    void Show(float) override { shown = true; }
    void Hide(float) override { shown = false; }
    // There is no lower limit: Back on a new view gives -1. Load leaves the count as it is.
    void Back() override { --steps; }
    void Forward() override { ++steps; }

private:
    ScriptedWebViews& all;
};

class ScriptedNotifications final : public Notifications {
public:
    struct Notice {
        std::string title;
        std::string text;
        std::chrono::seconds delay;
    };
    // Notices stay until they are cancelled; the delay is kept for inspection and never runs out.
    std::map<int, Notice> scheduled;
    void Schedule(int id, std::string title, std::string text, std::chrono::seconds delay) override
    {
        // A second notice with the same id replaces the first, where a plain insert would keep the
        // old one.
        scheduled.insert_or_assign(id, Notice{std::move(title), std::move(text), delay});
    }
    void Cancel(int id) override { scheduled.erase(id); }
    void CancelAll() override { scheduled.clear(); }
};

class ScriptedAttribution final : public Attribution {
public:
    std::string applicationToken;
    std::vector<AttributionEvent> events;
    void Start(const std::string& token) override { applicationToken = token; }
    void Track(const AttributionEvent& event) override { events.push_back(event); }
};

class ScriptedCrashReports final : public CrashReports {
public:
    // The settings by service. Starting a service again overwrites its earlier settings.
    std::map<std::string, TextPairs> started;
    void Start(const std::string& service, const TextPairs& settings) override { started[service] = settings; }
};

class ScriptedGamesService final : public GamesService, public Tracked {
public:
    // 0 stands for success; with another value `connected` becomes false, even if it was true
    // before.
    int result = 0; // the result of the next Connect
    bool connected = false;
    std::vector<std::string> calls; // "Unlock ID", "Submit BOARD 5", "ShowBoards"
    void Connect() override;
    bool Connected() const override { return connected; }
    void Unlock(const std::string& id) override { calls.push_back("Unlock " + id); }
    void Submit(const std::string& board, std::int64_t score) override
    {
        // Noted whether connected or not, so a test can also see calls that came too early.
        calls.push_back("Submit " + board + " " + std::to_string(score));
    }
    void ShowBoards() override { calls.push_back("ShowBoards"); }
    void ShowAchievements() override { calls.push_back("ShowAchievements"); }
};

class ScriptedGallery final : public Gallery {
public:
    Permission permission = Permission::Granted; // saving fails without it
    // Requests are only counted. `permission` stays as it is until the test changes it, which
    // plays the player's answer.
    int permissionRequests = 0;
    std::map<std::string, std::string> saved; // the saved pictures by name
    std::vector<Post> shared;

    Permission GetPermission() const override { return permission; }
    void RequestPermission() override { ++permissionRequests; }
    // Calls `onResult` before it returns, unlike the store's answers. Without permission nothing
    // is stored and the result is false; a name used twice keeps the later picture.
    void Save(const std::string& name, const std::string& png, std::function<void(bool)> onResult) override
    {
        if (permission == Permission::Granted) saved[name] = png;
        onResult(permission == Permission::Granted);
    }
    void Share(const Post& post) override { shared.push_back(post); }
};

/// Start sets the status to Initializing; the test then sets it to Running or Failed.
class ScriptedLocation final : public Location {
public:
    bool enabled = true;
    Status status = Status::Stopped;
    Position position;

    bool IsEnabled() const override { return enabled; }
    Status GetStatus() const override { return status; }
    Position LastPosition() const override { return position; }
    // Ignores both arguments and doesn't look at `enabled`, so a test that switches location off
    // also decides on the status.
    void Start(float, float) override { status = Status::Initializing; }
    void Stop() override { status = Status::Stopped; }
};

/// A platform for tests, which is the current one for as long as it exists. Only its HTTP client is real.
///     ScriptedPlatform platform;
///     platform.device.connection = Network::None;
struct ScriptedPlatform final : Platform {
    ScriptedPlatform();
    // Its body runs before the base class destroys the services, so the former platform is current
    // again by then.
    ~ScriptedPlatform() override;

private:
    // Puts a new service into the base's pointer and returns it under its own type. Moving the
    // pointer doesn't move the object, so the reference stays valid until that pointer is reset or
    // replaced.
    template <class T, class Port> static T& Make(std::unique_ptr<Port>& port)
    {
        auto made = std::make_unique<T>();
        T& scripted = *made;
        port = std::move(made);
        return scripted;
    }
    // Not owned. It is null or the platform that was current before this one.
    Platform* const before;

public:
    // These references hide the base's pointers of the same names, hence the `Platform::` in each
    // line. The base is complete before they are initialized, so its pointers are ready to be
    // filled.
    ScriptedDevice& device = Make<ScriptedDevice>(Platform::device);
    ScriptedCredentials& credentials = Make<ScriptedCredentials>(Platform::credentials);
    ScriptedStore& store = Make<ScriptedStore>(Platform::store);
    ScriptedWebViews& webViews = Make<ScriptedWebViews>(Platform::webViews);
    ScriptedNotifications& notifications = Make<ScriptedNotifications>(Platform::notifications);
    ScriptedAttribution& attribution = Make<ScriptedAttribution>(Platform::attribution);
    ScriptedCrashReports& crashReports = Make<ScriptedCrashReports>(Platform::crashReports);
    ScriptedGamesService& games = Make<ScriptedGamesService>(Platform::games);
    ScriptedGallery& gallery = Make<ScriptedGallery>(Platform::gallery);
    ScriptedLocation& location = Make<ScriptedLocation>(Platform::location);
};

} // namespace engine
