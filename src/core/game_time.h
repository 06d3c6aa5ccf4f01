#pragma once
#include "core/common.h"

#include "engine/date_time.h"

namespace yondel {

/// The game servers' clock, in milliseconds since 1970 UTC. A server's answer sets it; in between it runs on with the
/// device, whatever the player does to the device's date.
class ServerClock : public SingletonClass<ServerClock> {
public:
    ServerClock() { Reset(); }
    /// Until a server has told its time: since the reset.
    std::uint64_t Now() const;
    bool HasInitialized() const { return lastTime != 0; }
    void Set(std::uint64_t serverTime);
    void Reset() { Set(0); }

private:
    std::uint64_t lastTime = 0;
    TimeSpan setAt;
};

/// An instant on the servers' clock. Every time that the protocol carries is such a count; 0 mostly means none.
struct GameTime {
    std::uint64_t time = 0; // milliseconds since 1970 UTC

    constexpr GameTime() = default;
    explicit constexpr GameTime(std::uint64_t serverTime) : time(serverTime) {}
    static GameTime Now() { return GameTime(ServerClock::GetInstance().Now()); }
    /// Runs faster than the servers' clock while a battle is sped up.
    static GameTime BattleNow();
    /// Battle time runs `scale` times as fast since that server time; 0 ends it.
    static void SetBattleTimeScaler(std::uint64_t timestamp, float scale);

    static constexpr GameTime ConvertFromServer(std::uint64_t serverTime) { return GameTime(serverTime); }
    constexpr std::uint64_t ConvertToServerTime() const { return time; }
    constexpr DateTime Date() const { return {static_cast<std::int64_t>(time)}; }
    static DateTime DateTimeNow() { return Now().Date(); }
    /// The same clock, for what is compared with dates that the servers send, or is kept with them. Until they have
    /// told their time the device's counts.
    static DateTime DateNow();
    /// Unix seconds, within what 32 bits hold.
    static std::uint32_t DateToUnix(DateTime date);
    static constexpr DateTime UnixToDate(std::uint32_t seconds) { return {std::int64_t{seconds} * 1000}; }
    static std::uint32_t UnixTimeNow() { return DateToUnix(DateTimeNow()); }

    // Negative amounts add nothing.
    GameTime& AddMilliSeconds(std::uint64_t value);
    GameTime& AddSeconds(double value);
    GameTime& AddMinuites(double value) { return AddSeconds(value * 60); }
    /// "MM/dd/yyyy HH:mm:ss" in UTC.
    std::string ToString() const;

    friend constexpr auto operator<=>(GameTime, GameTime) = default;
    friend constexpr TimeSpan operator-(GameTime a, GameTime b) { return {static_cast<std::int64_t>(a.time - b.time)}; }
};

/// Unix counts and dates by the device's clock; the servers' time is GameTime.
namespace UnixTime {
std::uint64_t Now();
/// From and to milliseconds.
constexpr DateTime Convert(std::uint64_t unixTime) { return {static_cast<std::int64_t>(unixTime)}; }
DateTime Convert(std::int32_t) = delete; // seconds
constexpr std::uint64_t Convert(DateTime date)
{
    return date.milliseconds < 0 ? 0 : static_cast<std::uint64_t>(date.milliseconds);
}
constexpr DateTime ConvertSeconds(std::int64_t unixSeconds) { return {unixSeconds * 1000}; }
constexpr double DateTime2UnixTime(DateTime date) { return static_cast<double>(date.milliseconds) / 1000; }
/// Dates in the master data are Japan's.
DateTime ConvertJapanTime(const Calendar& shown);
} // namespace UnixTime

/// The device's date, which a debug page can shift to see what belongs to a season.
namespace LocalTime {
inline TimeSpan correctionTime;
DateTime Now();
void AdjustTime(DateTime target);
inline void ResetAdjustTime() { correctionTime = {}; }
} // namespace LocalTime

} // namespace yondel
