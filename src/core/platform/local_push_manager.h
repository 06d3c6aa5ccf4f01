#pragma once
#include "core/common.h"

#include "engine/date_time.h"

#include <array>
#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace yondel {

/// Schedules the phone's notifications that something has finished or opens. They appear whether the game runs or not.
class LocalPushManager : public ManagerBase<LocalPushManager> {
public:
    /// Kinds of notifications. The number is the notification's id on the phone and its bit in the player's settings.
    enum class pushType {
        None,
        YondelUp,
        CreateWeapon,
        Experience,
        ColosseumMax,
        StartDuel,  // its setting is also used for DuelEvent
        AnotherAll, // the setting for all notifications with a date
        DayBuuferA, // the first of ten notifications with a date; DayNotice::badge_num is added to it
        DayBuuferMax = 16,
        DuelEvent,
        Max
    };
    struct DayNotice {
        std::uint32_t badge_num = 0;
        std::string title, description;
        Calendar due; // in the phone's time zone
    };
    struct DuelOpening {
        bool isOpen = false;
        std::optional<DateTime> next; // the next opening; none while the duel is open, or when no opening is near
    };
    /// What this class needs from the rest of the game.
    struct Surroundings {
        std::function<std::string(const char* key)> text;
        std::function<void(const std::string& text, std::function<void()> yes)> ask;
        /// None before the master data are loaded.
        std::function<std::optional<std::vector<DayNotice>>()> dayNotices;
        /// None while duels are locked for the player or the server's time isn't known.
        std::function<std::optional<DuelOpening>(bool isEvent)> duel;
        std::function<void()> refreshFeeds;
        /// The field menu announces the duel after this many seconds.
        std::function<void(int seconds)> reserveDuelFeed;
        std::function<void(int seconds)> reserveDuelNotification;
    };
    explicit LocalPushManager(Surroundings surroundings) : surroundings(std::move(surroundings)) {}

    /// Cancels all notifications of an earlier visit to the field.
    void InitializeManager();
    void FinalizeManager() { RemoveInstance(); }
    void OnUpdate(float frameSeconds);

    /// Asks the player whether they want notifications, unless some kind is switched on already.
    void StartApplyLocalPush();
    void StartLocalPush();
    // isSet: a timer has started and ends after `afterSecond`. Otherwise it has ended.
    void SetYondelUp(bool isSet, int afterSecond) { SetTimer(pushType::YondelUp, isSet, afterSecond); }
    void SetCreateWeapon(bool isSet, int afterSecond) { SetTimer(pushType::CreateWeapon, isSet, afterSecond); }
    void SetExperience(bool isSet, int afterSecond) { SetTimer(pushType::Experience, isSet, afterSecond); }
    void RemoveLocalPush(pushType type);
    /// Whether this kind is switched off in the player's settings, as all kinds are at first.
    static bool IsConfigDontUse(pushType type);
    /// A notification that falls into the player's quiet hours is postponed until they end.
    void SetLocalPush(pushType type, const std::string& title, const std::string& message, std::int64_t afterSecond);

private:
    void SetTimer(pushType type, bool isSet, int afterSecond);
    void SetLocalPush(pushType type, int afterSecond);
    void InitializeDayLocalPush();
    struct Duel {
        pushType type;
        bool isShownOpen = false;
        std::optional<DateTime> announced{}; // the opening time that the field menu was last asked to announce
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
