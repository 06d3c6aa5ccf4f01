// The yondel takes the player to a warp point; and what else the server has to say about a move.
#include "boot/yondel_scene_manager.h"
#include "core/scope_exit.h"
#include "field/field_scene.h"
#include "field/map/navigation/auto_move_model.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/data/yondel_field_data.h"
#include "field/objects/data/yondel_move_controller.h"
#include "field/objects/field_manager.h"
#include "field/objects/own_player.h"
#include "masterdata/helpers/quest_table_helper.h"
#include "masterdata/helpers/string_table_helper.h"
#include "menus/maps/warp/warp_point_model.h"
#include "menus/notices/field_notification_model.h"
#include "net/messages.h"
#include "protocol/field.h"
#include "story/ui_drama.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/window/window_manager.h"

namespace yondel {

namespace {

/// One that is still being made has to open first: a question of the server's is answered as its window closes.
Routine KeepFieldWindowsClosed()
{
    for (;; co_await NextFrame()) {
        WindowManager::GetOpenedWindows(WindowTag::Field, {}, [](WindowBase& window, WindowIndex) {
            window.ForgetWayBack();
            if (!window.isDuringCloseAnimation()) window.Close();
        });
    }
}

Routine After(float seconds, std::function<void()> then)
{
    co_await Seconds(seconds);
    then();
}

/// The server has not moved the player: he is back where he was.
Routine RestorePlayer()
{
    co_await Seconds(7);
    if (!OwnPlayer()) co_return;
    OwnPlayer()->IsEnable = true;
    OwnPlayer()->SetVisible(true);
    WindowManager::ShowFieldMenu();
    FieldNotificationModel::Get().Add(StringTableHelper::Get("DIC_MENU_NOTIFICATION_AUTOMOVE_ROUTE_NOT_FOUND"));
}

} // namespace

void FieldScene::RequestWarp(std::uint32_t warpPointId)
{
    constexpr double warpIntervalTime = 1;
    const double now = object.GetScene().time.now;
    if (now < nextWarpTime) return;
    nextWarpTime = now + warpIntervalTime;
    EndWarpProduction();
    isWarpInProgress = true;
    warpProductionRoutine = StartRoutine(WarpProduction(warpPointId));
}

Routine FieldScene::WarpProduction(std::uint32_t warpPointId)
{
    const Ref<YondelFieldData> yondel = OwnPlayer() ? FieldManager::GetInstance()->SelfYondelFieldData() : nullptr;
    if (yondel && yondel->YondelMoveCtrl) {
        Running closing = StartRoutine(KeepFieldWindowsClosed());
        const ScopeExit endsClosing([&closing] { closing.Stop(); });
        OwnPlayer()->IsEnable = false;
        yondel->transform.SetPosition(OwnPlayer()->transform.Position());
        co_await NextFrame();
        if (!OwnPlayer()) co_return EndWarpProduction();
        OwnPlayer()->SetVisible(false);
        co_await NextFrame();
        // As a routine of the yondel it ends with that.
        if (yondel && yondel->YondelMoveCtrl)
            co_await yondel->YondelMoveCtrl->StartRoutine(yondel->YondelMoveCtrl->RequestWarpAction());
    }
    if (UIDrama::IsDramaMode()) co_return WarpProductionCancel();
    WarpPointModel::Get().RequestWarp(warpPointId);
    constexpr float patience = 15;
    // Silence is a refusal, too.
    warpCancel = StartRoutine(After(patience, [this] {
        WarpPointModel::Get().OnRefused({});
        OnReceiveWarpResult();
    }));
}

void FieldScene::EndWarpProduction()
{
    warpProductionRoutine.Stop();
    warpCancel.Stop();
    isWarpInProgress = false;
}

void FieldScene::WarpProductionCancel()
{
    EndWarpProduction();
    AutoMoveModel::Get().CancelHabitatAutoMove(); // which was to begin there
    warpCancel = StartRoutine(RestorePlayer());
}

/// A warp that succeeds is answered with an area.
void FieldScene::OnReceiveWarpResult()
{
    // Whether he can move says nothing: a question that came and went during the jump has let him.
    if (OwnPlayer() && !OwnPlayer()->IsVisible) return WarpProductionCancel();
    if (!warpProductionRoutine.Done()) return;
    EndWarpProduction();
    AutoMoveModel::Get().CancelHabitatAutoMove();
}

void FieldScene::RequestAreaMoveWithCost(std::uint32_t worldAreaCode, std::vector<stack_item_struct> itemDatas)
{
    Sender().Send(C2A_request_areamove_with_cost{.code = worldAreaCode, .stackitems = std::move(itemDatas)});
}

void FieldScene::ResponceFailOrder(std::uint32_t questCode, std::uint32_t count)
{
    const auto quest = questCode != 0 && count != 0 ? QuestTableHelper::GetQuest(questCode) : nullptr;
    if (!quest) return;
    failOrder = FailOrder{quest, count};
    if (Destination() != InternalStateType::AreaInitalize) StartRoutine(OnFailOrderDialogCoroutine());
}

Routine FieldScene::OnFailOrderDialogCoroutine()
{
    const auto& scenes = YondelSceneManager::GetInstance();
    co_await Until([&scenes] { return !scenes || !scenes->IsLoading(); });
    co_await Until([this] { return ScreenFadeInCoroutine.Done(); });
    co_await Until([] { return !UIDrama::IsDramaMode(); });
    const auto failed = std::exchange(failOrder, std::nullopt);
    if (!failed) co_return; // told already
    constexpr std::uint32_t mission = 2;
    const std::string kind = StringTableHelper::Get(failed->data->category == mission ? "DIC_MISSION" : "DIC_QUEST");
    CommonDialogManager::Open_Ok(Format(StringTableHelper::Get("DIC_QUEST_FAIL_ORDER_MESSAGE"), kind, failed->count));
}

} // namespace yondel
