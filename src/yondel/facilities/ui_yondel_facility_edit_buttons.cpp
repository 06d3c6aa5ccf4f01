/*
 * Reacts to the editor's buttons and decides which of them are visible. Most clicks are passed
 * straight to the floor, the camera, the move or another window. The top menu and the core's menu
 * open and close together, except that the beast floor has no core menu. Opening the core's menu
 * also refreshes the badge of its shop button, while the guide buttons are refreshed from OnAppear
 * and by guide events.
 */
#include "yondel/facilities/ui_yondel_facility_edit.h"

#include "core/platform/ui_web_view.h"
#include "core/settings/game_settings_helper.h"
#include "items/inventory/item_inventory_model.h"
#include "items/inventory_windows/ui_inventory_window.h"
#include "masterdata/helpers/shop_table_helper.h"
#include "menus/badges/badge_manager.h"
#include "menus/game_menu/ui_game_menu.h"
#include "menus/guide/adventurer_guide_model.h"
#include "menus/guide/ui_adventurer_guide_window.h"
#include "menus/tutorials/tutorial_manager.h"
#include "menus/web_windows.h"
#include "player/user_flag_keys.h"
#include "player/user_flag_model.h"
#include "shop/ui_shop_window.h"
#include "ui/widget/badge.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"
#include "yondel/facilities/figures/beast_floor.h"
#include "yondel/facilities/figures/facility_guides.h"
#include "yondel/facilities/floor/facility_camera.h"
#include "yondel/facilities/floor/facility_floor.h"
#include "yondel/facilities/menus/facility_move.h"
#include "yondel/facilities/yondel_warehouse.h"
#include "yondel/ui_yondel_alert_razuz.h"

namespace yondel {

using Editor = UIYondelFacilityEdit;

void Editor::SetActiveFacilityUI(bool active)
{
    UIUtility::SetActive(facilityUiRoot, active);
    UIUtility::SetActive(ObjectPartsUIRoot, active);
}

void Editor::OpenTopMenu()
{
    // This lets other code call the method freely after an action: the menu stays away while the
    // editor is closed or a facility is selected.
    if (isClose || SelectedFacilityObject()) return;
    UIUtility::SetActive(TopMenu, true);
    // The request is made only while the window is open; CloseTopMenu and OnDisappear withdraw it
    // by passing false.
    WindowManager::SetTemporarilyHideWindow(
        *this, WindowIndex::FieldMenu, IsOpen(), FieldMenuTemporarilyHideInfo::OpenFieldMenuBar);
    OpenCoreMenu();
}

void Editor::CloseTopMenu()
{
    UIUtility::SetActive(TopMenu, false);
    WindowManager::SetTemporarilyHideWindow(
        *this, WindowIndex::FieldMenu, false, FieldMenuTemporarilyHideInfo::OpenFieldMenuBar);
    CloseCoreMenu();
}

void Editor::OpenCoreMenu()
{
    if (floor->IsDisplayingBeastFloor()) return;
    UpdateFacilityShopBadgeStatus();
    // The button appears with several diggings or once its tutorial has ended. After that it
    // stays, even if the diggings become fewer.
    UIUtility::SetActive(lumpCollectButton, YondelFacilityInstallModel::Get().HasSeveralDiggings() ||
                                                TutorialManager::IsTutorialEnd(UserFlagKey::IndexTutorialLumpCollect));
    // This only starts the slide; `coreMenu` moves in the editor's OnUpdate.
    coreMenu.SlideIn(FacilityCoreMenu);
    CoreObjectInfo->IsSelected = true;
}

void Editor::CloseCoreMenu()
{
    coreMenu.SlideOut();
    CoreObjectInfo->IsSelected = false;
}

void Editor::UpdateFacilityShopBadgeStatus()
{
    const auto& badges = BadgeManager::GetInstance();
    const auto owned = GetInventoryFacilityLevelDic();
    // An offer is new if the yondel's level suffices, its price is not in stones, the player owns
    // no facility with the same base code and the offer has not been checked yet. At level 4, for
    // example, an offer that requires level 5 does not count.
    const auto isNew = [&](Row<ShopTabLineUpItemData> offer) {
        const auto facility = YondelFacilityInstallModel::GetFacilityData(offer->itemCode);
        return facility && OrEmpty(floor->YondelLevelData).level >= offer->requiredYondelLevel &&
               offer->priceCode != ItemInventoryModel::GetCurrencyCode(ItemInventoryModel::CurrencyType::Stone) &&
               !owned.contains(facility->baseFacilityCode) &&
               !badges->ContainsCheckedYondelFacilityShopData(offer->itemCode);
    };
    // The test for the manager must stay in front: `isNew` uses `badges` without a check and is
    // not called if there is none.
    facilityCoreShopButtonBadgeController->SetVisible(
        badges && std::ranges::any_of(
                      ShopTabLineUpItemTableHelper::GetListByToken(enum_item_code_token::yondel_facilities), isNew));
}

void Editor::UpdateGuideButtons()
{
    // The flag works in reverse: the button is visible as long as it is not set.
    UIUtility::SetActive(buttonExteriorEdit,
        !UserFlagModel::GetCategory(UserFlagKey::CategoryMenuItem).GetFlag(UserFlagKey::IndexMenuYondelExterior));
    UIUtility::SetActive(AdventureGuideButton, !FacilityGuides::IsAdventureGuideFinished());
    adventurerBadgeController->SetVisible(AdventurerGuideModel::Get().ClearedBadgeFlag());
    const std::int64_t shownUntil = UserFlagModel::GetCategory(UserFlagKey::CategoryTutorial)
                                        .GetValue(UserFlagKey::IndexTutoriaRazuzGuideDisplayEndTime);
    // At the end time itself the button is already hidden, but the clock is read only when this
    // method runs.
    UIUtility::SetActive(buttonRazuzGuide, GameTime::UnixTimeNow() < shownUntil);
}

void Editor::UpdateBeastFloorButton()
{
    UIUtility::SetActive(
        beastFloorButton, ItemInventoryModel::Get().CheckExistBeastFloorOwner() && !move->EnableObjectInteractive());
}

UIButton* Editor::GetButtonDecision() const { return buttonDecision.Get(); }
UIButton* Editor::GetCoreShopButton() const { return FacilityCoreShopButton.Get(); }

void Editor::OpenFacilityInventory(std::function<void(WindowBase&)> then)
{
    // The callback runs last, when the category and the tab are already set, so it can still
    // change them. It may be empty, as it is when the inventory button is clicked.
    WindowManager::CreateAndOpen<UIInventoryWindow>([then = std::move(then)](UIInventoryWindow& window) {
        window.Setup(UIInventoryWindow::InventoryWindowCategory::Yondel, false, true);
        window.ToggleTab(UIInventoryWindow::InventoryTabType::YondelFacility);
        SafeInvoke(then, window);
    });
}

void Editor::OpenCoreShop(std::optional<std::uint64_t> recommendedCode)
{
    constexpr std::uint32_t facilityCategory = 90;
    UIShopWindow::OpenShopWindow(
        GameSettingsHelper::YondelCoreShopCode, facilityCategory, recommendedCode, {}, false, {});
}

void Editor::OnCoreMenuClickShop()
{
    if (UIYondelAlertRazuz::AsksToWaitForBattle()) return;
    // Being recommended is not enough: the target's data can be missing, and then the shop opens
    // without a recommended code.
    const bool leads = guides->IsRecommended() && guides->RecommendationTargetData;
    OpenCoreShop(leads ? std::optional(guides->RecommendationTargetData->code) : std::nullopt);
}

void Editor::OnCoreMenuClickWarehouse() { ShowYondelWarehouse(*this, InventoryTabs::InventoryTabType::YondelFacility); }

void Editor::OnClickClose()
{
    Close();
    WindowManager::Close(WindowIndex::GameMenu);
}

void Editor::OnBackKey()
{
    // While this object is active, the key does nothing; OnAppear switches it off.
    if (!invalidInteractiveColliderObject->Active()) OnClickClose();
}

void Editor::OnClickExteriorOpen()
{
    UIGameMenu::Show([](UIGameMenu& menu) { menu.OpenExterior(); });
    // Calls Close rather than OnClickClose, which would also close the game menu that has just
    // been opened.
    Close();
}

void Editor::OnClickRazuzGuideOpen()
{
    UIWebViewWindow::OpenWindow(UIWebView::GetUrl(UIWebView::UrlType::RazuzGuide, {}, true));
}
void Editor::OnClickAdventurerGuideOpen() { UIAdventurerGuideWindow::OpenAdventureGuideWindow(); }
void Editor::OnClickAdventurerGuideOpenForTutorial() { UIAdventurerGuideWindow::OpenAdventureGuideWindowForTutorial(); }
void Editor::OnClickLumpCollect() { YondelFacilityInstallModel::Get().RequestLumpCollect(); }
void Editor::OnClickUpFloor() { floor->ChangeFloor(floor->DisplayFloor() + 1); }
// Raising the number to at least 2 before subtracting keeps the result at 1 or more: floor 3 leads
// to 2, and floor 1 stays at 1. The number is unsigned, so a plain subtraction from 0 would wrap
// round.
void Editor::OnClickDownFloor() { floor->ChangeFloor(std::max(floor->DisplayFloor(), 2u) - 1); }
void Editor::OnClickBeastFloor() { beasts->OnClickBeastFloor(); }
void Editor::OnClickTurnRight() { camera->StepTurn(1); }
void Editor::OnClickTurnLeft() { camera->StepTurn(-1); }
void Editor::OnClickTurnUp() { camera->StepHeight(1); }
void Editor::OnClickTurnDown() { camera->StepHeight(-1); }
void Editor::OnMoveMenuDecision() { move->OnMoveMenuDecision(); }
void Editor::OnMoveMenuCancel() { move->OnMoveMenuCancel(); }
void Editor::OnMoveMenuTurnRight() { move->Turn(1); }
void Editor::OnMoveMenuTurnLeft() { move->Turn(-1); }

} // namespace yondel
