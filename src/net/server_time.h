#pragma once
#include "core/game_time.h"

#include <functional>
#include <vector>

namespace protocol {
struct A2C_pong;
}

namespace yondel {
class NetworkManager;

/// Synchronizes GameTime::Now() with the server by regular pings, and measures the response times.
class ServerTime : public Tracked {
public:
    explicit ServerTime(const NetworkManager& network) : network(network) {}
    void Initialize();
    void Dispose();
    /// Called for a new connection: the time is unknown until the first pong.
    void Reset();
    /// To be called every frame. Sends a ping every 10 seconds.
    void Update();
    /// Sends a ping at once. The callback runs once, at the next pong.
    void RequestSendPing(std::function<void()> onComplete = {});

    std::uint64_t Now() const { return ServerClock::GetInstance().Now(); }
    bool HasInitialized() const { return ServerClock::GetInstance().HasInitialized(); }
    void SetNowServerTime(std::uint64_t time) { ServerClock::GetInstance().Set(time); }
    /// The response time of the last ping in seconds.
    float PingPongTime() const { return static_cast<float>(pingPongTime.TotalSeconds()); }
    /// Seconds since the last pong while a ping is unanswered; otherwise 0.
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
