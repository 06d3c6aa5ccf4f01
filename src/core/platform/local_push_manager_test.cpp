/*
 * The manager runs against a scripted phone and a clock that moves only when a test moves it,
 * starting at noon on 1 June 2021. Its surroundings are lambdas that read the fixture's fields at
 * each call, so a test changes the game's state by assigning `dayNotices` or `duel`. Calls in the
 * other direction are collected in `told` and `yes`, and the phone's side is read from
 * `platform.notifications.scheduled`.
 */
#include "core/platform/local_push_manager.h"

#include "core/game_time.h"
#include "core/settings/game_config.h"

#include "engine/device_clock.h"
#include "engine/platform/scripted.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

using pushType = LocalPushManager::pushType;

class LocalPushTest : public testing::Test {
protected:
    LocalPushTest()
    {
        Config::Renew();
        config().LocalPushOptionFlag = 126;
        // Duel openings are compared with game time, so the server's clock gets the same start and
        // tests can write them relative to `clock.now`.
        ServerClock::GetInstance().Set(static_cast<std::uint64_t>(clock.now.milliseconds));
        manager.InitializeManager();
    }
    GameConfig& config() { return Config::GetGameConfig(); }
    void Pass(int seconds)
    {
        // The clock moves before the update, so the manager already sees the later time.
        clock.Pass({seconds * 1000});
        manager.OnUpdate(static_cast<float>(seconds));
    }
    std::chrono::seconds Delay(pushType type)
    {
        return platform.notifications.scheduled.at(static_cast<int>(type)).delay;
    }

    ScriptedPlatform platform;
    ManualClock clock{Calendar(2021, 6, 1, 12, 0).Instant(Zone::Local)};
    std::optional<std::vector<LocalPushManager::DayNotice>> dayNotices;
    std::optional<LocalPushManager::DuelOpening> duel;
    std::string told;
    std::function<void()> yes;
    LocalPushManager manager{{
        .text = [](const char* key) { return std::string(key); },
        .ask = [this](const std::string&, std::function<void()> answer) { yes = std::move(answer); },
        .dayNotices = [this] { return dayNotices; },
        .duel = [this](bool isEvent) { return isEvent ? std::nullopt : duel; },
        .refreshFeeds = [this] { told += "refresh "; },
        .reserveDuelFeed = [this](int seconds) { told += "feed" + std::to_string(seconds) + " "; },
        .reserveDuelNotification = [this](int seconds) { told += "notice" + std::to_string(seconds) + " "; },
    }};
};

TEST_F(LocalPushTest, PostponesNotificationsUntilTheQuietHoursEnd)
{
    const auto arrival = [&](int quiet, int hour, int minute) {
        config().LocalPushBanTime = quiet;
        // Seconds from noon to the next time the clock shows this hour: 23:30 is 11.5 hours away,
        // while 03:10 falls on the next day.
        const int delay = ((hour + 24 - 12) % 24 * 60 + minute) * 60;
        manager.SetYondelUp(true, delay);
        return Calendar(clock.now + TimeSpan{Delay(pushType::YondelUp).count() * 1000}, Zone::Local).Text("dd HH:mm");
    };
    EXPECT_EQ(arrival(12207, 23, 30), "02 08:00"); // quiet from 22:00 to 07:59
    EXPECT_EQ(arrival(12207, 3, 10), "02 08:00");
    EXPECT_EQ(arrival(12207, 20, 0), "01 20:00");
    // Quiet from 1 through 5: at 03:20, 2 hours and 40 minutes remain until 06:00.
    EXPECT_EQ(arrival(10105, 3, 20), "02 06:00");
    EXPECT_EQ(arrival(10105, 0, 59), "02 00:59");
    EXPECT_EQ(arrival(2207, 23, 30), "01 23:30") << "the quiet hours are switched off";
}

TEST_F(LocalPushTest, OnlyNotificationsThatThePlayerHasTurnedOnAreScheduled)
{
    manager.SetExperience(true, 100);
    EXPECT_EQ(platform.notifications.scheduled.at(3).title, "DIC_ASSET_LOCAL_PUSH_EXPERIENCE_TITLE");
    manager.SetExperience(false, 0);
    config().LocalPushOptionFlag = 0;
    manager.SetCreateWeapon(true, 100);
    // Covers both the cancelled Experience notification and the CreateWeapon one that was never
    // scheduled.
    EXPECT_TRUE(platform.notifications.scheduled.empty());

    manager.StartApplyLocalPush();
    yes();
    EXPECT_EQ(config().LocalPushOptionFlag, 126);
    // Cleared so that a second question would show by filling it again.
    yes = nullptr;
    manager.StartApplyLocalPush();
    EXPECT_FALSE(yes) << "the player is asked only once";
}

TEST_F(LocalPushTest, DatedNotificationsAreScheduledAsSoonAsTheMasterDataAreLoaded)
{
    Pass(1);
    // Three of the six remain: badges 0, 9 and 3. The others are past, beyond the ten places, or
    // on 31 June.
    dayNotices = {{0, "a", "", {2021, 6, 1, 13}}, {1, "past", "", {2021, 6, 1, 11}},
        {10, "no badge", "", {2021, 6, 1, 13}}, {2, "no date", "", {2021, 6, 31, 13}}, {9, "j", "", {2021, 6, 2, 12}},
        {3, "never", "", {9999, 12, 31}}};
    Pass(1);
    // The notices were scheduled by the update before, two seconds after noon, hence 3600 - 2 =
    // 3598. Scheduling them again here would give 3597.
    Pass(1);
    EXPECT_EQ(platform.notifications.scheduled.size(), 3u);
    EXPECT_EQ(Delay(pushType::DayBuuferA), std::chrono::seconds(3598));
    EXPECT_EQ(Delay(pushType::DayBuuferMax), std::chrono::seconds(86398));
}

TEST_F(LocalPushTest, EachOpeningOfTheDuelsIsAnnouncedOnce)
{
    duel = {false, clock.now + TimeSpan{100'000}};
    for (int i = 0; i < 5; ++i) Pass(2);
    EXPECT_EQ(told, "feed98 notice98 ");
    EXPECT_EQ(Delay(pushType::StartDuel), std::chrono::seconds(98));
    // Reaches the opening time exactly, so the pending entry is cleared.
    Pass(90);
    duel = {true, std::nullopt};
    for (int i = 0; i < 3; ++i) Pass(2);
    EXPECT_EQ(told, "feed98 notice98 refresh ");

    // With this set only the feed is told of the next opening, and without switches the phone gets
    // nothing.
    config().IsDuelStartOnece = true;
    config().LocalPushOptionFlag = 0;
    platform.notifications.CancelAll();
    duel = {false, clock.now + TimeSpan{50'000}};
    for (int i = 0; i < 3; ++i) Pass(2);
    EXPECT_EQ(told, "feed98 notice98 refresh feed48 ");
    EXPECT_TRUE(platform.notifications.scheduled.empty());
}

} // namespace
} // namespace yondel
