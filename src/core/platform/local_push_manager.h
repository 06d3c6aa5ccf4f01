#pragma once
#include "core/common.h"

#include "engine/date_time.h"

#include <array>
#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace yondel {

/// The notices that the phone shows when something has finished or opens, whether the game runs then or not.
class LocalPushManager : public ManagerBase<LocalPushManager> {
public:
    /// Kinds of notices; the number is the notice's id on the phone and the kind's bit in the player's switches.
    enum class pushType {
        None,
        YondelUp,
        CreateWeapon,
        Experience,
        ColosseumMax,
        StartDuel,  // its switch also stands for DuelEvent
        AnotherAll, // the switch of all dated ones
        DayBuuferA, // the first of ten, by badge number
        DayBuuferMax = 16,
        DuelEvent,
        Max
    };
    struct DayNotice {
        std::uint32_t badge_num = 0;
        std::string title, description;
        Calendar due; // by the phone's clock
    };
    struct DuelOpening {
        bool isOpen = false;
        std::optional<DateTime> next; // none: not known
    };
    /// What the notices ask of the rest of the game.
    struct Surroundings {
        std::function<std::string(const char* key)> text;
        std::function<void(const std::string& text, std::function<void()> yes)> ask;
        /// None until the master data have them.
        std::function<std::optional<std::vector<DayNotice>>()> dayNotices;
        /// None while the player has no duels yet, or the server's time isn't known.
        std::function<std::optional<DuelOpening>(bool isEvent)> duel;
        std::function<void()> refreshFeeds;
        /// In so many seconds the field menu tells of the duel.
        std::function<void(int seconds)> reserveDuelFeed;
        std::function<void(int seconds)> reserveDuelNotification;
    };
    explicit LocalPushManager(Surroundings surroundings) : surroundings(std::move(surroundings)) {}

    /// Notices of an earlier visit to the field are dropped.
    void InitializeManager();
    void FinalizeManager() { RemoveInstance(); }
    void OnUpdate(float frameSeconds);

    /// Asks a player who was never asked whether he wants notices.
    void StartApplyLocalPush();
    void StartLocalPush();
    // A timer was started (so many seconds to go) or has ended.
    void SetYondelUp(bool isSet, int afterSecond) { SetTimer(pushType::YondelUp, isSet, afterSecond); }
    void SetCreateWeapon(bool isSet, int afterSecond) { SetTimer(pushType::CreateWeapon, isSet, afterSecond); }
    void SetExperience(bool isSet, int afterSecond) { SetTimer(pushType::Experience, isSet, afterSecond); }
    void RemoveLocalPush(pushType type);
    /// The player has switched this kind off.
    static bool IsConfigDontUse(pushType type);
    /// One that falls into the player's quiet hours comes right after them.
    void SetLocalPush(pushType type, const std::string& title, const std::string& message, std::int64_t afterSecond);

private:
    void SetTimer(pushType type, bool isSet, int afterSecond);
    void SetLocalPush(pushType type, int afterSecond);
    void InitializeDayLocalPush();
    struct Duel {
        pushType type;
        bool isShownOpen = false;
        std::optional<DateTime> announced{}; // the opening that the field menu will tell of
    };
    void UpdateDuel(Duel& duel);

    const Surroundings surroundings;
    std::array<std::optional<DateTime>, static_cast<std::size_t>(pushType::Max)> scheduled; // when they are due
    Duel duel{pushType::StartDuel};
    Duel duelEvent{pushType::DuelEvent};
    bool isDontDayLocalInitialize = true;
    float updateTimer = 0;
};

} // namespace yondel
