#include "boot/account/account_model.h"
#include "core/object_helpers.h"
#include "core/scope_exit.h"
#include "field/map/navigation/auto_move_model.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/data/yondel_field_data.h"
#include "field/objects/data/yondel_move_controller.h"
#include "field/objects/field_manager.h"
#include "field/objects/own_player.h"
#include "field/scene/place_entry.h"
#include "masterdata/helpers/string_table_helper.h"
#include "menus/maps/warp/warp_point_model.h"
#include "menus/notices/field_notification_model.h"
#include "net/answers.h"
#include "protocol/field.h"
#include "story/ui_drama.h"
#include "ui/window/window_manager.h"

namespace yondel {

namespace {

/// Warps to a warp point: the player's yondel jumps, then the server is asked for the area of the warp point.
class YondelJump final : public PlaceEntry {
public:
    using PlaceEntry::PlaceEntry;

    bool IsUnderWay() const { return isUnderWay; }

    void Begin(std::uint32_t warpPointId)
    {
        constexpr double interval = 1;
        const double now = scene.object.GetScene().time.now;
        if (now < nextTime) return;
        nextTime = now + interval;
        GiveWay();
        isUnderWay = true;
        jump = scene.StartRoutine(Jump(warpPointId));
    }

private:
    void Listen() override
    {
        Hear<A2C_response_areamove>([this](const auto&) { OnRefused(); });
    }

    void GiveWay() override
    {
        jump.Stop();
        returning.Stop();
        isUnderWay = false;
    }

    Routine Jump(std::uint32_t warpPointId)
    {
        const Ref<YondelFieldData> yondel = OwnPlayer() ? FieldManager::GetInstance()->SelfYondelFieldData() : nullptr;
        if (yondel && yondel->YondelMoveCtrl) {
            Running closing = scene.StartRoutine(KeepFieldWindowsClosed());
            const ScopeExit endsClosing([&closing] { closing.Stop(); });
            // The player stops and boards. An automatic walk keeps its goal, and continues after the warp.
            FieldManager::GetInstance()->ClSelfMoveStop(true);
            FieldManager::GetInstance()->SendObjectMoveStopRequest(*OwnPlayer());
            OwnPlayer()->IsEnable = false;
            yondel->transform.SetPosition(OwnPlayer()->transform.Position());
            co_await NextFrame();
            if (!OwnPlayer()) co_return GiveWay();
            OwnPlayer()->SetVisible(false);
            co_await NextFrame();
            // Owned by the yondel, so that it ends if the yondel is destroyed.
            if (yondel && yondel->YondelMoveCtrl)
                co_await yondel->YondelMoveCtrl->StartRoutine(yondel->YondelMoveCtrl->RequestWarpAction());
        }
        if (UIDrama::IsDramaMode()) co_return Return();
        WarpPointModel::Get().RequestWarp(warpPointId);
        returning = scene.StartRoutine(TakeSilenceForRefusal());
    }

    /// Closes windows that open during the jump. They must open first, because closing a window with a server's
    /// question sends the answer.
    static Routine KeepFieldWindowsClosed()
    {
        for (;; co_await NextFrame()) {
            WindowManager::GetOpenedWindows(WindowTag::Field, {}, [](WindowBase& window, WindowIndex) {
                window.ForgetWayBack();
                if (!window.isDuringCloseAnimation()) window.Close();
            });
        }
    }

    Routine TakeSilenceForRefusal()
    {
        const auto isAccepted = [] { return AccountModel::Get().IsMovingBetweenServers(); };
        if (co_await WaitAtMost(answerTimeLimit, isAccepted)) co_return; // the area is on another server
        WarpPointModel::Get().OnRefused({});
        OnRefused();
    }

    /// Only a refusal has a message of its own: after a warp that succeeds the server sends the area.
    void OnRefused()
    {
        // Checks IsVisible, because a question that was closed during the jump may have set IsEnable again.
        if (OwnPlayer() && !OwnPlayer()->IsVisible) return Return();
        if (!jump.Done()) return;
        GiveWay();
        AutoMoveModel::Get().CancelHabitatAutoMove();
    }

    void Return()
    {
        GiveWay();
        AutoMoveModel::Get().CancelHabitatAutoMove(); // the walk that was to begin at the warp point
        returning = scene.StartRoutine(RestorePlayer());
    }

    /// Shows the player's character again, because the server hasn't moved it.
    static Routine RestorePlayer()
    {
        co_await Seconds(7);
        if (!OwnPlayer()) co_return;
        OwnPlayer()->IsEnable = true;
        OwnPlayer()->SetVisible(true);
        WindowManager::ShowFieldMenu();
        FieldNotificationModel::Get().Add(StringTableHelper::Get("DIC_MENU_NOTIFICATION_AUTOMOVE_ROUTE_NOT_FOUND"));
    }

    Running jump, returning;
    bool isUnderWay = false; // from the jump until the server has replied
    double nextTime = 0;
};

} // namespace

std::shared_ptr<PlaceEntry> MakeYondelJump(FieldScene& scene) { return std::make_shared<YondelJump>(scene); }

void FieldScene::RequestWarp(std::uint32_t warpPointId) { EntryOf<YondelJump>().Begin(warpPointId); }
bool FieldScene::IsWarpInProgress() const { return EntryOf<YondelJump>().IsUnderWay(); }

} // namespace yondel
