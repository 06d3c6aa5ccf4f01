/*
 * Advances the game's clock each frame between server replies, which overwrite it. Update sends no
 * request before the first sync, so a caller must start that one.
 */
#include "net/game_date_time_manager.h"

#include "core/game_time.h"
#include "engine/numbers.h"
#include "engine/scene.h"
#include "net/messages.h"
#include "protocol/session.h"

namespace yondel {

void GameDateTimeManager::InitializeManager()
{
    Receiver().On<A2C_response_gametime, &GameDateTimeManager::OnRecvGametime>(*this);
}

void GameDateTimeManager::FinalizeManager()
{
    Receiver().Off(*this);
    oneMinute = 1;
    hasInitialized = false;
}

void GameDateTimeManager::OnRecvGametime(const A2C_response_gametime& message)
{
    if (!Pause || !hasInitialized) SyncServerDateTime(message.gamecalender, GameTime::Now().time);
}

void GameDateTimeManager::SyncServerDateTime(const gametime_struct& gametime, std::uint64_t serverTime)
{
    hasInitialized = true;
    // Real milliseconds since the calendar's start: 600000 at a `minuterate` of 5000 are 120 game
    // minutes, so 02:00.
    gameTime = serverTime - gametime.servertime;
    oneMinute = gametime.minuterate;
}

void GameDateTimeManager::Update()
{
    if (Pause || !hasInitialized) return;
    const float delta = Scene::Current().time.delta;
    // Fractions are dropped, so 16.7 ms add 16; the next reply makes up for it.
    gameTime += TruncateTo<std::uint64_t>(delta * 1000);
    if (syncTimer > 0) {
        syncTimer -= delta;
        return;
    }
    SendRequestGametime();
    syncTimer = SyncTimeInterval;
}

void GameDateTimeManager::SendRequestGametime() { Sender().Send(C2A_request_gametime{}); }

} // namespace yondel
