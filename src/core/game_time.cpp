/*
 * Derives the game's times from two sources: the server's last answer plus the uptime since then,
 * and the device's date. Battle time is computed from server time with a scale that all callers
 * share.
 */
#include "core/game_time.h"

#include "engine/device_clock.h"
#include "engine/numbers.h"

#include <algorithm>

namespace yondel {
namespace {
struct {
    std::uint64_t timestamp = 0;
    float scale = 1;
} battleTimeScaler;
} // namespace

std::uint64_t ServerClock::Now() const
{
    return lastTime + static_cast<std::uint64_t>((DeviceUptime() - setAt).milliseconds);
}

void ServerClock::Set(std::uint64_t serverTime)
{
    lastTime = serverTime;
    setAt = DeviceUptime();
}

DateTime GameTime::DateNow() { return ServerClock::GetInstance().HasInitialized() ? DateTimeNow() : DeviceNow(); }

GameTime GameTime::BattleNow()
{
    // Only the extra time is added: 10 s after the timestamp, a scale of 2 adds (2 - 1) * 10 s.
    // The comparison also keeps the unsigned subtraction from wrapping around.
    GameTime now = Now();
    const auto [timestamp, scale] = battleTimeScaler;
    // Our clock is slightly behind the server's, so the start may still lie in the future here.
    if (timestamp != 0 && timestamp < now.time)
        now.AddSeconds((scale - 1.0) * static_cast<double>(now.time - timestamp) / 1000);
    return now;
}

void GameTime::SetBattleTimeScaler(std::uint64_t timestamp, float scale) { battleTimeScaler = {timestamp, scale}; }

std::uint32_t GameTime::DateToUnix(DateTime date)
{
    return static_cast<std::uint32_t>(std::clamp<std::int64_t>(date.milliseconds / 1000, 0, UINT32_MAX));
}

GameTime& GameTime::AddMilliSeconds(std::uint64_t value)
{
    time += value;
    return *this;
}

GameTime& GameTime::AddSeconds(double value) { return AddMilliSeconds(TruncateTo<std::uint64_t>(value * 1000)); }

std::string GameTime::ToString() const { return Calendar(Date(), Zone::Utc).Text("MM/dd/yyyy HH:mm:ss"); }

std::uint64_t UnixTime::Now() { return Convert(DeviceNow()); }
DateTime UnixTime::ConvertJapanTime(const Calendar& shown) { return shown.Instant(Zone::Japan); }

// GameTime::DateNow and UnixTime::Now read the device's clock directly, so the shift doesn't reach
// them.
DateTime LocalTime::Now() { return DeviceNow() + correctionTime; }
void LocalTime::AdjustTime(DateTime target) { correctionTime = target - DeviceNow(); }

} // namespace yondel
