#pragma once
#include "core/common.h"

#include <cstdint>

namespace protocol {
struct A2C_response_gametime;
struct gametime_struct;
} // namespace protocol

namespace yondel {

/// The calendar of the game's world, whose time runs faster than real time. The area server's time is requested every
/// 10 seconds. Before the first answer the calendar shows the first minute of year 1.
class GameDateTimeManager : public ManagerBase<GameDateTimeManager> {
public:
    static constexpr int MONTHS_IN_YEAR = 12, DAYS_IN_MONTH = 30, HOURS_IN_DAY = 24, MINUTES_IN_HOUR = 60;
    static constexpr float SyncTimeInterval = 10;

    void InitializeManager();
    void FinalizeManager();
    /// To be called every frame.
    void Update();

    void SyncServerDateTime(const gametime_struct& gametime, std::uint64_t serverTime);
    /// Requests the time from the server, whose answer sets the calendar.
    void SendRequestGametime();

    std::uint64_t MilliSeconds() const { return gameTime; } // in real time, since the start of year 1
    int NowYear() const { return static_cast<int>(Minutes() / minutesInYear + 1); }
    int NowMonth() const { return static_cast<int>(Minutes() % minutesInYear / minutesInMonth + 1); }
    int NowDay() const { return static_cast<int>(Minutes() % minutesInMonth / minutesInDay + 1); }
    int NowHour() const { return static_cast<int>(Minutes() % minutesInDay / MINUTES_IN_HOUR); }
    int NowMinute() const { return static_cast<int>(Minutes() % MINUTES_IN_HOUR); }

    /// Sets this time on the first day of year 1.
    void Set(std::uint32_t h, std::uint32_t m) { gameTime = (std::uint64_t{h} * MINUTES_IN_HOUR + m) * oneMinute; }
    void AddHour(std::uint32_t n) { AddMinutes(std::uint64_t{n} * MINUTES_IN_HOUR); }
    void SubtractHour(std::uint32_t n) { SubtractMinutes(std::uint64_t{n} * MINUTES_IN_HOUR); }
    void AddMinutes(std::uint64_t n) { gameTime += n * oneMinute; }
    void SubtractMinutes(std::uint64_t n) { gameTime -= n * oneMinute; }

    /// While true, the time stands still and the server's answers are ignored, except for the very first one. So a
    /// cutscene can choose the time of day.
    bool Pause = false;
    bool HasInitialized() const { return hasInitialized; }

private:
    static constexpr std::uint64_t minutesInDay = HOURS_IN_DAY * MINUTES_IN_HOUR,
                                   minutesInMonth = DAYS_IN_MONTH * minutesInDay,
                                   minutesInYear = MONTHS_IN_YEAR * minutesInMonth;
    std::uint64_t Minutes() const { return oneMinute == 0 ? 0 : gameTime / oneMinute; }
    void OnRecvGametime(const A2C_response_gametime& message);

    std::uint64_t gameTime = 0;
    std::uint64_t oneMinute = 1; // in real milliseconds
    float syncTimer = 0;
    bool hasInitialized = false;
};

} // namespace yondel
