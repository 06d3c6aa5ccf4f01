/*
 * Keeps the server clock in step through pings. Once Initialize has registered the handler, Update
 * sends a ping whenever one is due, and a pong sets the clock, gives the response time and runs
 * the waiting callbacks. Reset forgets the times but keeps those callbacks, which Dispose drops.
 */
#include "net/server_time.h"

#include "engine/device_clock.h"
#include "engine/log.h"
#include "net/messages.h"
#include "net/network_manager.h"
#include "protocol/session.h"

namespace yondel {

void ServerTime::Initialize() { Receiver().On<A2C_pong, &ServerTime::OnRecvPongDown>(*this); }

void ServerTime::Dispose()
{
    onPongDown.clear();
    Receiver().Off(*this);
}

void ServerTime::Reset()
{
    ServerClock::GetInstance().Reset();
    nextPing = lastSendPingTime = lastRecvPongTime = pingPongTime = {};
    isPongDue = false;
}

void ServerTime::Update()
{
    if (DeviceUptime() >= nextPing) SendPing();
}

void ServerTime::RequestSendPing(std::function<void()> onComplete)
{
    if (onComplete) onPongDown.push_back(std::move(onComplete));
    SendPing();
}

void ServerTime::SendPing()
{
    const TimeSpan now = DeviceUptime();
    // Set before the connection check, so without a connection the next try also waits 10 seconds.
    nextPing = now + TimeSpan{10'000};
    if (!network.IsConnect()) return;
    if (lastRecvPongTime == TimeSpan{}) lastRecvPongTime = now;
    Sender().Send(C2A_ping{HasInitialized() ? Now() : 0});
    lastSendPingTime = now;
    isPongDue = true;
}

void ServerTime::OnRecvPongDown(const A2C_pong& pong)
{
    SetNowServerTime(pong.servertime);
    lastRecvPongTime = DeviceUptime();
    pingPongTime = lastRecvPongTime - lastSendPingTime;
    isPongDue = false;
    // The list is emptied first, so a callback that requests another ping waits for the next pong.
    for (const auto& onComplete : std::exchange(onPongDown, {})) Guard("after a pong", onComplete);
}

float ServerTime::NoResponseTime() const
{
    return isPongDue ? static_cast<float>((DeviceUptime() - lastRecvPongTime).TotalSeconds()) : 0;
}

} // namespace yondel
