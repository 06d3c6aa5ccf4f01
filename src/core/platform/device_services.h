#pragma once
#include "core/common.h"

#include "engine/component.h"
#include "engine/event.h"
#include "engine/platform/device.h"

#include <string>
#include <vector>

namespace yondel {

/// The state of the battery, for the game menu.
class DeviceStatusComponent final : public Component {
public:
    bool IsDeviceReady() const { return isReady; }
    bool AvailableBatteryStatus() const { return GetBatteryStatus().level >= 0; }
    Battery GetBatteryStatus() const;

private:
    void OnEnable() override { isReady = true; }
    bool isReady = false;
};

/// Returns free memory to the system when it runs short. Assets need no unloading: each is freed with its last user.
class MemoryWarningReceiver final : public Component {
    void OnCreate() override;
    void DidReceiveMemoryWarning();
};

/// Gives access to achievements and leaderboards.
class PlayGamesService : public Tracked {
public:
    static void Initialize();
    /// The service; none before Initialize.
    static PlayGamesService* GetInstance();

    PlayGamesService();
    Event<> SignInSucceeded;
    Event<int> SignInFailed; // raised with the service's error code
    bool IsSupported() const;
    // Without a connection these functions do nothing.
    void UnlockAchievement(const std::string& id);
    void UnlockAchievements(const std::vector<std::string>& idList);
    void SubmitScore(const std::string& leaderboardId, std::int64_t score);
    // Without a connection these functions sign the player in instead.
    void ShowLeaderboards();
    void ShowAchievements();

private:
    void OnResult(int code);
};

/// Asks the player for a review in the store.
class ReviewManager : public ManagerBase<ReviewManager> {
public:
    void InitializeManager() { SetInstance(*this); }
    void FinalizeManager() { RemoveInstance(); }
    /// Always false: reviews are written in the store.
    bool CanReviewInApp() const { return false; }
    void RequestReview();
};

/// Hides its object while the store reviews this version of the app.
class HiddenAtReview final : public Component {
public:
    /// Tells whether the store is reviewing this version. Set when the game starts.
    static std::function<bool()> isInReview;

private:
    void OnCreate() override { Hide(); }
    void OnEnable() override { Hide(); }
    void OnUpdate() override { Hide(); }
    void Hide();
};

/// While this component is enabled, it reports logged errors. The account kit's test screen shows them.
class UnhandledLogController final : public Component {
public:
    Event<std::string> OnError;

private:
    void OnEnable() override;
    void OnDisable() override;
    int listener = 0;
};

} // namespace yondel
