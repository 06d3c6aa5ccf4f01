#pragma once
#include "core/game_time.h"

#include <functional>
#include <vector>

namespace protocol {
struct A2C_pong;
}

namespace yondel {
class NetworkManager;

/// Keeps the servers' clock right by pings, and tells how the connection responds. The time itself is GameTime::Now().
class ServerTime : public Tracked {
public:
    explicit ServerTime(const NetworkManager& network) : network(network) {}
    void Initialize();
    void Dispose();
    /// For a new connection: the time is unknown until its first pong.
    void Reset();
    /// Once per frame: pings every 10 seconds.
    void Update();
    /// Pings at once. The callback runs once, with the next pong.
    void RequestSendPing(std::function<void()> onComplete = {});

    std::uint64_t Now() const { return ServerClock::GetInstance().Now(); }
    bool HasInitialized() const { return ServerClock::GetInstance().HasInitialized(); }
    void SetNowServerTime(std::uint64_t time) { ServerClock::GetInstance().Set(time); }
    /// Seconds that the last ping took.
    float PingPongTime() const { return static_cast<float>(pingPongTime.TotalSeconds()); }
    /// Seconds since the last pong while another one is due; 0 otherwise.
    float NoResponseTime() const;

private:
    void SendPing();
    void OnRecvPongDown(const protocol::A2C_pong& pong);

    const NetworkManager& network;
    TimeSpan nextPing, lastSendPingTime, lastRecvPongTime, pingPongTime;
    bool isPongDue = false;
    std::vector<std::function<void()>> onPongDown;
};

} // namespace yondel
