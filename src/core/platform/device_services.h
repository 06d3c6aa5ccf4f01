#pragma once
#include "core/common.h"

#include "engine/component.h"
#include "engine/event.h"
#include "engine/platform/device.h"

#include <string>
#include <vector>

namespace yondel {

/// The battery as the game's menu shows it.
class DeviceStatusComponent final : public Component {
public:
    bool IsDeviceReady() const { return isReady; }
    bool AvailableBatteryStatus() const { return GetBatteryStatus().level >= 0; }
    Battery GetBatteryStatus() const;

private:
    void OnEnable() override { isReady = true; }
    bool isReady = false;
};

/// Gives memory back when the system is short of it. Assets have gone with their last user already.
class MemoryWarningReceiver final : public Component {
    void OnCreate() override;
    void DidReceiveMemoryWarning();
};

/// Achievements and leaderboards.
class PlayGamesService : public Tracked {
public:
    static void Initialize();
    /// None before Initialize.
    static PlayGamesService* GetInstance();

    PlayGamesService();
    Event<> SignInSucceeded;
    Event<int> SignInFailed; // with the service's code
    bool IsSupported() const;
    // These do nothing without a connection.
    void UnlockAchievement(const std::string& id);
    void UnlockAchievements(const std::vector<std::string>& idList);
    void SubmitScore(const std::string& leaderboardId, std::int64_t score);
    // These sign in instead.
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
    /// There is no way to write one inside the game: the store is opened.
    bool CanReviewInApp() const { return false; }
    void RequestReview();
};

/// Not shown while a store looks at this version.
class HiddenAtReview final : public Component {
public:
    /// The account model knows.
    static std::function<bool()> isInReview;

private:
    void OnCreate() override { Hide(); }
    void OnEnable() override { Hide(); }
    void OnUpdate() override { Hide(); }
    void Hide();
};

/// Tells the test screen of logged errors while it is enabled.
class UnhandledLogController final : public Component {
public:
    Event<std::string> OnError;

private:
    void OnEnable() override;
    void OnDisable() override;
    int listener = 0;
};

} // namespace yondel
