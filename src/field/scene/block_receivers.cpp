// What the scene hears while the player is in the field.
#include "core/game_time.h"
#include "field/field_scene.h"
#include "field/map/navigation/auto_move_model.h"
#include "modes/dungeons/dungeon_result_manager.h"
#include "net/network_manager.h"
#include "player/surroundings.h"
#include "protocol/battle.h"
#include "protocol/field.h"
#include "protocol/quests.h"
#include "ui/window/communication_waiting.h"

namespace yondel {

namespace {

/// On the way into another place it is still meant for the last one, or comes before there is anything to see.
Routine FadeInAfterEntry()
{
    co_await Until([] { return !FieldScene::GetInstance()->IsEntering(); });
    FieldScene::GetInstance()->OnScreenFadeIn();
}

} // namespace

void FieldScene::SetupReceiverInBlock()
{
    DispatcherClient& server = Receiver();
    // Takes any message type, so both fade-in messages can share it. The handler below captures it
    // by copy, because this local is gone when the setup returns while the handlers stay
    // registered.
    const auto fadeIn = [this](const auto&) { StartInPlace(FadeInAfterEntry()); };
    server.On<A2C_block_change, &FieldScene::OnRecvBlockChange>(*this);
    server.On<A2C_screen_fade_in>(*this, [this, fadeIn](const auto& message) {
        // Dropped only during an entry into a battle. During an entry into an area it is kept, and
        // FadeInAfterEntry holds it until the entry has ended.
        if (!IsEntering() || !IsBattleScene(Destination())) fadeIn(message); // a battle has its own
    });
    server.On<A2C_screen_fade_out>(*this, [this](const auto&) { OnScreenFadeOut(false); });
    server.On<A2C_battle_screen_fade_in>(*this, fadeIn);
    server.On<A2C_battle_screen_fade_out>(*this, [this](const auto&) { OnScreenFadeOut(true); });
    server.On<A2C_notify_area_limit_time>(
        *this, [this](const auto& message) { OnNotifyAreaLimitTime(message.limit_time); });
    server.On<A2C_notify_leave_area_limited_time>(*this, [this](const auto&) { OnReceiveTimeoutMessage(); });
    server.On<A2C_response_areamove>(*this, [this](const auto&) { OnReceiveWarpResult(); });
    server.On<A2C_request_quest_failorderwindow>(
        *this, [this](const auto& message) { ResponceFailOrder(message.questcode, message.param); });
    SetupReceiverOfAreas();
    SetupReceiverOfBattles();
    SetupReceiverOfYondelBattles();
}

void FieldScene::OnNotifyAreaLimitTime(std::uint64_t limit_time)
{
    // Read once, so that the display and the remaining time below are worked out from the same
    // moment.
    const std::uint64_t now = GameTime::Now().time;
    LimitTime = limit_time;
    HasLimitTime = true;
    UpdateLimitTime(limit_time, now);
    // Adding 500 rounds to the nearest whole unit: 1499 left gives 1, and 1500 gives 2. The
    // comparison comes first because the times are unsigned, and a limit already passed would wrap
    // to a huge number instead of giving 0.
    if (const auto& dungeons = DungeonResultManager::GetInstance())
        dungeons->SetLastTime(limit_time > now ? (limit_time - now + 500) / 1000 : 0, limit_time);
}

// The limit itself still counts as in time: only a later moment is over it. Without a
// NetworkManager the answer is false.
bool FieldScene::IsOverLimitTime() const { return NetworkManager::GetInstance() && LimitTime < GameTime::Now().time; }

void FieldScene::ResponseLeaveAreaLimitedTime() { Sender().Send(C2A_response_leave_area_limited_time{}); }

void FieldScene::StartAutoMoveDelayRequest(float delaySecond, std::optional<std::uint32_t> autoQuestId,
    Vec3 targetPoint, bool notify, std::uint64_t targetNpcCode)
{
    // Keeps at most one delayed request pending; a new one replaces the old.
    StopAutoMoveDelayRequest();
    autoMoveDelayRequestCoroutine =
        StartInPlace(AutoMoveDelayRequest(delaySecond, autoQuestId, targetPoint, notify, targetNpcCode));
}

void FieldScene::StopAutoMoveDelayRequest()
{
    // A request that has run to its end leaves the line effect alone, since it may belong to the
    // move it started. Only a request cut off while waiting has the line cleared.
    if (autoMoveDelayRequestCoroutine.Done()) return;
    autoMoveDelayRequestCoroutine.Stop();
    AutoMoveModel::ClearLineEffect();
}

Routine FieldScene::AutoMoveDelayRequest(float delaySecond, std::optional<std::uint32_t> autoQuestId, Vec3 targetPoint,
    bool notify, std::uint64_t targetNpcCode)
{
    co_await Seconds(delaySecond);
    // The waits run one after another. With a delay of 1 second and a loading screen that closes
    // after 3, this wait ends after about 3 seconds, not 4.
    co_await Until([] { return !Surroundings::IsLoadingScreenShown(); });
    co_await WaitUIProcessController::WaitForNextProcessStart();
    // A quest takes precedence, and the target point, `notify` and NPC code are then ignored. The
    // test is for presence, so an id of 0 would also count as a quest.
    if (autoQuestId)
        OnQuestAutoMoveStart(*autoQuestId);
    else
        AutoMoveModel::Get().RequestAutoMove(targetPoint, notify, targetNpcCode);
}

} // namespace yondel
