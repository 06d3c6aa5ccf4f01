/*
 * Asks before a warp and starts it. SetUp fills the window through Offer, which checks the warp
 * device, the point's state and its data, and shows a message or closes the window if one is
 * missing. OnConfirm lets WarpPointModel ask about leaving the area and goes on to RequestWarp,
 * which runs the caller's callback before the jump. Closing drops the point and the callback.
 */
#include "menus/maps/warp/ui_yondel_warp_window.h"

#include "field/field_scene.h"
#include "field/map/navigation/auto_move_model.h"
#include "masterdata/helpers/world_table_helper.h"
#include "menus/maps/warp/ui_favorite_warp_button.h"
#include "menus/maps/warp/warp_point_model.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"
#include "yondel/facilities/yondel_facility_install_model.h"
#include "yondel/ui_yondel_alert_razuz.h"

namespace yondel {

void UIYondelWarpWindow::OpenYondelWarpWindow(
    std::uint32_t warpPointId, eTitleType titleType, bool onShowFavoriteButton, std::function<void()> onWarpRequest)
{
    WindowManager::CreateAndOpen<&UIYondelWarpWindow::SetUp>(
        warpPointId, titleType, onShowFavoriteButton, std::move(onWarpRequest));
}

void UIYondelWarpWindow::SetUp(
    std::uint32_t id, eTitleType titleType, bool onShowFavoriteButton, std::function<void()> onWarpRequest)
{
    // Event places get no favourite button, even if the caller asks for one.
    favoriteWarpButtonRoot->object.SetActive(onShowFavoriteButton && !EventMapTableHelper::IsEventMap(id));
    favoriteWarpButtonRoot->SetWarpPoint(id);
    if (!Offer(id, titleType, std::move(onWarpRequest))) return;
    const auto block = FieldScene::GetCurrentBlockData();
    if (!block) return Close();
    locationLabel->SetText(std::string(block->blockName));
    WarpPointModel::Get().RequestFavoriteWarpPostInfo();
}

bool UIYondelWarpWindow::Offer(std::uint32_t id, eTitleType titleType, std::function<void()> onRequest)
{
    warpPointId = id;
    onWarp = std::move(onRequest);
    SetTextKey(
        warpMessageLabel, titleType == eTitleType::Normal ? "DIC_YONDEL_WARP_MESSAGE" : "DIC_YONDEL_WARP_CONFIRM_AUTO");
    const bool hasDevice = YondelFacilityInstallModel::Get().IsWarpFacility();
    // The device is checked first, so a player without one is told that, even if the point is
    // closed as well.
    if (!hasDevice || !WarpPointModel::Get().IsActiveWarpPoint(id)) {
        ShowMessage(TextOf(hasDevice ? "DIC_MAP_DISABLED_WARP_POINT" : "DIC_MAP_WARP_NEED_DEVICE"));
        return false;
    }
    const auto point = WarpPointTableHelper::Get(id);
    if (!point) {
        Close();
        return false;
    }
    destinationLabel->SetText(std::string(point->name));
    messageDialog->SetActive(false);
    warpDiloag->SetActive(true);
    return true;
}

void UIYondelWarpWindow::ShowMessage(const std::string& text)
{
    warpDiloag->SetActive(false);
    messageDialog->SetActive(true);
    messageLabel->SetText(text);
}

void UIYondelWarpWindow::OnConfirm()
{
    if (UIYondelAlertRazuz::AsksToWaitForBattle()) return;
    // 0 means that no point is set, as after closing.
    if (warpPointId == 0) return;
    // The answer may come late; it is dropped if the window has closed by then. Without a current
    // area no answer comes, and the window stays as it is.
    WarpPointModel::ConfirmWarp(WhileAlive(WhileOpen(), [this](bool leaves) {
        if (leaves)
            RequestWarp();
        else
            Close();
    }));
}

void UIYondelWarpWindow::RequestWarp()
{
    if (WindowManager::InvalidWarp()) return;
    // The caller's callback and the jump can both close this window, which resets warpPointId.
    const std::uint32_t id = warpPointId;
    AutoMoveModel::Get().CancelHabitatAutoMove();
    SafeInvoke(onWarp);
    if (const auto& field = FieldScene::GetInstance()) field->RequestWarp(id);
    Close();
}

void UIYondelWarpWindow::OnDisappear()
{
    warpPointId = 0;
    // Also frees whatever the callback has captured.
    onWarp = nullptr;
}

} // namespace yondel
