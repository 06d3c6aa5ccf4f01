#pragma once
#include "core/common.h"

#include "engine/date_time.h"

namespace yondel {

/// The game servers' clock, in milliseconds since 1970 UTC. A server's answer sets it. In between it advances with the
/// device's uptime, so that changing the device's date has no effect.
class ServerClock : public SingletonClass<ServerClock> {
public:
    ServerClock() { Reset(); }
    /// The server's time. Before a server has sent it, the time since the reset.
    std::uint64_t Now() const;
    bool HasInitialized() const { return lastTime != 0; }
    void Set(std::uint64_t serverTime);
    void Reset() { Set(0); }

private:
    std::uint64_t lastTime = 0;
    TimeSpan setAt;
};

/// An instant on the servers' clock. Most times in the protocol have this form, but some are in seconds; 0 mostly means
/// none.
struct GameTime {
    std::uint64_t time = 0; // milliseconds since 1970 UTC

    constexpr GameTime() = default;
    explicit constexpr GameTime(std::uint64_t serverTime) : time(serverTime) {}
    static GameTime Now() { return GameTime(ServerClock::GetInstance().Now()); }
    /// Runs faster than the servers' clock while a battle is sped up.
    static GameTime BattleNow();
    /// From this server time on, battle time runs `scale` times as fast. A timestamp of 0 ends that.
    static void SetBattleTimeScaler(std::uint64_t timestamp, float scale);

    static constexpr GameTime ConvertFromServer(std::uint64_t serverTime) { return GameTime(serverTime); }
    constexpr std::uint64_t ConvertToServerTime() const { return time; }
    constexpr DateTime Date() const { return {static_cast<std::int64_t>(time)}; }
    static DateTime DateTimeNow() { return Now().Date(); }
    /// The servers' time as a date, to compare or store with dates that the servers send. Before a server has sent its
    /// time, this is the device's time.
    static DateTime DateNow();
    /// Unix seconds, limited to the range of 32 bits.
    static std::uint32_t DateToUnix(DateTime date);
    static constexpr DateTime UnixToDate(std::uint32_t seconds) { return {std::int64_t{seconds} * 1000}; }
    static std::uint32_t UnixTimeNow() { return DateToUnix(DateTimeNow()); }

    // Negative amounts are ignored.
    GameTime& AddMilliSeconds(std::uint64_t value);
    GameTime& AddSeconds(double value);
    GameTime& AddMinuites(double value) { return AddSeconds(value * 60); }
    /// Writes the time as "MM/dd/yyyy HH:mm:ss" in UTC.
    std::string ToString() const;

    friend constexpr auto operator<=>(GameTime, GameTime) = default;
    friend constexpr TimeSpan operator-(GameTime a, GameTime b) { return {static_cast<std::int64_t>(a.time - b.time)}; }
};

/// Converts between dates and milliseconds since 1970. Now() is the time on the device's clock; for the servers' time
/// use GameTime.
namespace UnixTime {
std::uint64_t Now();
/// Converts to and from milliseconds.
constexpr DateTime Convert(std::uint64_t unixTime) { return {static_cast<std::int64_t>(unixTime)}; }
DateTime Convert(std::int32_t) = delete; // not for seconds
constexpr std::uint64_t Convert(DateTime date)
{
    return date.milliseconds < 0 ? 0 : static_cast<std::uint64_t>(date.milliseconds);
}
constexpr DateTime ConvertSeconds(std::int64_t unixSeconds) { return {unixSeconds * 1000}; }
constexpr double DateTime2UnixTime(DateTime date) { return static_cast<double>(date.milliseconds) / 1000; }
/// Dates in the master data are in Japan's time.
DateTime ConvertJapanTime(const Calendar& shown);
} // namespace UnixTime

/// The device's date. A debug page can shift it, to see seasonal content.
namespace LocalTime {
inline TimeSpan correctionTime;
DateTime Now();
void AdjustTime(DateTime target);
inline void ResetAdjustTime() { correctionTime = {}; }
} // namespace LocalTime

} // namespace yondel
