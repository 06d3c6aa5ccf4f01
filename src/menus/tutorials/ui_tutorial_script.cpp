/*
 * Runs a tutorial as one coroutine, and provides the steps from which such coroutines are built.
 * Open looks up the tutorial's entry, checks that it may start and runs Script; Close ends it. The
 * usual step waits for a window, lights one of its buttons until the player taps, and then calls
 * the button's handler itself, because the tap goes to the overlay and not to the button. Steps
 * that use an open window, such as ChooseOffer, therefore have to follow the step that waits for
 * it.
 */
#include "menus/tutorials/ui_tutorial_script.h"

#include "characters/menu/character_window.h"
#include "characters/menu_models/ui_model_view.h"
#include "core/platform/network_quality.h"
#include "core/settings/game_config.h"
#include "items/inventory/item_inventory_model.h"
#include "items/inventory_windows/cells/ui_inventory_item_cell.h"
#include "items/inventory_windows/ui_inventory_window.h"
#include "menus/field_menu/ui_field_menu.h"
#include "menus/game_menu/ui_game_menu.h"
#include "menus/tutorials/tutorial_manager.h"
#include "menus/tutorials/tutorial_table.h"
#include "net/network_manager.h"
#include "player/user_flag_model.h"
#include "protocol/enums.h"
#include "protocol/items.h"
#include "shop/ui_purchase_confirm_dialog.h"
#include "shop/ui_shop_item_cell.h"
#include "shop/ui_shop_window.h"
#include "ui/dialog/notices.h"
#include "ui/layout/active_3d_ui_root.h"
#include "ui/widgets.h"
#include "yondel/facilities/floor/facility_camera.h"
#include "yondel/facilities/menus/facility_move.h"
#include "yondel/facilities/ui_yondel_facility_edit.h"
#include "yondel/parts/windows/ui_yondel_parts_info.h"

namespace yondel {

// An empty key means there is no flag to check, so CanBegin alone decides. With a key, CanBegin is
// asked only while the flag is unset. On refusal hasBegun is already false when Close runs, so
// Close reports no end. A second call while the tutorial runs changes nothing.
void UITutorialScript::Open()
{
    const Tutorial tutorial = Tutorial::ShownBy(*this);
    if (hasBegun && IsOpen()) return;
    hasBegun = (tutorial.key.empty() || !TutorialManager::IsTutorialEnd(tutorial.key)) && CanBegin();
    if (!hasBegun) return Close();
    if (tutorial.written == Tutorial::Written::AtOpening) SendEnd();
    UITutorialMenuBase::Open();
    Run(Script());
}

// hasBegun is cleared as it is read, so a second Close can't send the end again.
void UITutorialScript::Close()
{
    if (std::exchange(hasBegun, false) && Tutorial::ShownBy(*this).written == Tutorial::Written::AtClosing) SendEnd();
    UITutorialMenuBase::Close();
}

void UITutorialScript::SendEnd() { TutorialManager::SendTutorialEnd(Tutorial::ShownBy(*this).key); }

Routine UITutorialScript::Talk(int index, float alpha, std::vector<WindowIndex> hidden)
{
    return Drama(Tutorial::ShownBy(*this).dramaId, index, alpha, std::move(hidden));
}

UIYondelFacilityEdit& UITutorialScript::Editor() { return GetWindow<UIYondelFacilityEdit>(); }

void UITutorialScript::CloseIfOpen(std::initializer_list<WindowIndex> windows)
{
    for (const WindowIndex window : windows)
        if (WindowManager::IsActiveWindow(window)) WindowManager::Close(window);
}

void UITutorialScript::ForgetFacilityView()
{
    auto& config = Config::GetGameConfig();
    config.YondelFacilityGroundEulerAngles.Delete();
    config.YondelFacilityCameraTargetFov.Delete();
    config.YondelFacilityCameraPosition.Delete();
    config.YondelFacilityCameraEulerAngles.Delete();
}

std::int32_t UITutorialScript::SinarioSpecies()
{
    return static_cast<std::int32_t>(
        UserFlagModel::GetCategory(UserFlagKey::CategorySnario).GetValue("FLAG_SINARIO_SPECIES"));
}

void UITutorialScript::HideFacilityUI()
{
    Editor().SetActiveFacilityUI(false);
    // The cleanup holds a Ref and checks it, because the editor may be gone by the time it runs.
    Finally([editor = Ref(&Editor())] {
        if (editor) editor->SetActiveFacilityUI(true);
    });
}

Routine UITutorialScript::TapMenuButton(std::string textKey, float height)
{
    WindowManager::ShowFieldMenu();
    co_await Pause();
    co_await Spotlight(FieldMenu().GetMenuButton(), textKey, height);
}

Routine UITutorialScript::OpenGameMenu(std::string textKey, float height)
{
    co_await TapMenuButton(textKey, height);
    UIGameMenu::Show([](UIGameMenu& menu) { menu.OpenMainWindow(); });
    co_await Pause();
    co_await WaitOpenedFieldMenu();
}

Routine UITutorialScript::OpenFacilityEditor(std::string textKey)
{
    co_await TapMenuButton(textKey, 0);
    UIGameMenu::Show([](UIGameMenu& menu) { menu.OpenInterior(); });
    co_await WaitForWindow(WindowIndex::YondelFacilityEdit);
}

RoutineOf<Ref<UIInventoryWindow>> UITutorialScript::OpenInventory(std::string menuKey, std::string inventoryKey)
{
    co_await OpenGameMenu(menuKey);
    co_await Spotlight(FieldMenu().GetInventoryButton(), inventoryKey);
    FieldMenu().OnClickInventory();
    co_return co_await WaitFor<UIInventoryWindow>(WindowIndex::InventoryWindow);
}

RoutineOf<Ref<UIInventoryItemCell>> UITutorialScript::FindItem(Ref<UIInventoryWindow> inventory, std::uint64_t itemCode)
{
    co_await Pause();
    inventory->ScrollTo(itemCode);
    // The frame between ScrollTo and the lookup gives the page time to turn.
    co_await NextFrame();
    co_return inventory->GetItemCell(itemCode, false);
}

// Keeps the place in the floor's own coordinates and turns it back into a world point at each call
// of where. If the floor scrolls, the target moves with it; a stored world or screen point would
// stay behind.
Routine UITutorialScript::TapFloor(Vec3 place, std::string textKey, float height)
{
    const Ref<FacilityCamera> camera = Editor().camera.get();
    const Ref<Transform> floor = &camera->View()->ModelRootTransform();
    camera->Show(place);
    const auto where = [camera, floor, onFloor = floor->LocalPoint(place)] {
        return Active3DUIRoot::ConvertPosition3Dto2D(camera->ViewCamera(), floor->WorldPoint(onFloor));
    };
    return TapAt(where, std::move(textKey), height);
}

Routine UITutorialScript::OpenCoreShop(std::string textKey)
{
    Editor().SetSelectedFacilityObject(nullptr);
    Editor().OpenTopMenu();
    co_await Pause();
    co_await Spotlight(Editor().GetCoreShopButton(), textKey);
    Editor().OnCoreMenuClickShop();
    co_await WaitForShop();
}

RoutineOf<Ref<CharacterWindow>> UITutorialScript::ShowCharacterWindow()
{
    const Signal isShown;
    WindowManager::ShowCharacterWindow(isShown.Raiser());
    co_await WaitUntil(isShown);
    // The window is fetched only after the signal, because it may not exist before.
    co_return &GetWindow<CharacterWindow>();
}

// The window can be there before its offers are, and a cell looked up too early could be missing,
// at which ChooseOffer throws.
RoutineOf<Ref<UIShopWindow>> UITutorialScript::WaitForShop(float delay)
{
    const auto shop = co_await WaitFor<UIShopWindow>(WindowIndex::ShopWindow, delay);
    co_await WaitUntil([shop] { return shop->HasOffers(); });
    co_return shop;
}

Routine UITutorialScript::ChooseOffer(std::uint64_t shopItemCode, std::string textKey, float height)
{
    const Ref<UIShopItemCell> cell = GetWindow<UIShopWindow>().GetShopItemCell(shopItemCode, true);
    if (!cell || cell->SoldOut()) throw Error(ErrorKind::None, "the shop's offer is missing or sold out");
    co_await SpotlightIn(cell, cell->GetBuyItemButton(), textKey, height);
    cell->OnClickBuyItem();
}

// Each round waits for a tap before it tests the connection. While the sender is missing or the
// network is out of reach, the player gets a notice and the button is lit again; OnClickConfirm
// runs only after both tests pass.
Routine UITutorialScript::ConfirmPurchase(std::string textKey, float height)
{
    const auto dialog = co_await WaitFor<UIPurchaseConfirmDialog>(WindowIndex::PurchaseConfirmDialog1);
    while (true) {
        co_await Spotlight(dialog->GetConfirmButton(), textKey, height);
        if (NetworkManager::ExistSender() && NetworkQualityComponent::CheckNetworkReachability()) break;
        Tell("DIC_ERROR_COMMUNICATION");
    }
    dialog->OnClickConfirm();
}

Routine UITutorialScript::ClosePurchaseInfo(WindowIndex window)
{
    // If the shop refuses the purchase, for example because the player lacks the gold, the window never opens.
    Hear<A2C_response_buy_shopitems>([this](const auto& reply) {
        const auto isRefused = [](const auto& one) { return one.result != enum_result_state::success; };
        // One refused entry among several is enough to end the tutorial, while an empty reply
        // counts as no refusal.
        if (!IsOpen() || std::ranges::none_of(reply.result, isRefused)) return;
        // The routines stop before the window closes, so none of them goes on waiting for a
        // purchase window.
        StopRoutines();
        Close();
    });
    const auto info = co_await WaitFor<UIYondelPartsInfo>(window, WaitPurchaseConfirmDialog);
    co_await Spotlight(info->GetCloseButton());
    info->OnClickClose();
}

RoutineOf<std::uint64_t> UITutorialScript::BuyFacility(std::uint64_t shopItemCode, std::string offerKey, float height)
{
    co_await OpenCoreShop("DIC_TUTORIAL_YONDEL_FACILITY_30");
    co_await ChooseOffer(shopItemCode, offerKey, height);
    co_await ConfirmPurchase();
    // The code starts as 0, which means that no item has been reported yet. It is shared with the
    // listener, so the number stays valid for whichever of the two lasts longer. The listener is
    // added before ClosePurchaseInfo, because an item reported while that window is still open
    // would otherwise be missed, and the last wait would not end.
    const auto itemCode = std::make_shared<std::uint64_t>();
    Editor().move->SelectedItemFromOutSideFinish.Add(
        WhileOpen(), [itemCode](const Shared<ItemInventoryInfo>& item) { *itemCode = item->ItemCode; });
    co_await ClosePurchaseInfo(WindowIndex::PurchaseYondelPartsInfo);
    co_await WaitUntil([itemCode] { return *itemCode != 0; });
    co_return *itemCode;
}

Routine UITutorialScript::ConfirmPlace(std::string textKey)
{
    co_await Pause();
    co_await Spotlight(Editor().GetButtonDecision(), textKey);
    // The raiser is handed over as the callback, and the routine waits until it has been called.
    const Signal isAnswered;
    Editor().move->OnMoveMenuDecision(isAnswered.Raiser());
    co_await WaitUntil(isAnswered);
    // A facility may introduce itself in a window.
    co_await Pause();
    co_await LetPlayerClose(WindowIndex::YondelFacilityFirstInstalledWindow);
}

} // namespace yondel
