/*
 * Tutorials around buying: from a character in the field, for the yondel's exterior, for the
 * lottery facility and in the lottery itself, followed by the request for a review. The purchases
 * follow one pattern: choose the offer, confirm it, and wait for a signal or flag that the
 * purchase has arrived before the next step relies on it. Listeners are therefore added before the
 * click that causes the event. Some scripts first check that the offer exists or can be paid, and
 * end without a word if not. Two classes also override Close to start work that has to follow the
 * tutorial.
 */
#include "menus/tutorials/ui_tutorial_script.h"

#include "core/platform/device_services.h"
#include "core/platform/local_push_manager.h"
#include "core/settings/game_settings_helper.h"
#include "engine/ui/ui_screen.h"
#include "field/field_scene.h"
#include "field/objects/field_manager.h"
#include "field/objects/field_object_data.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/shop_table_helper.h"
#include "menus/announcements/daily_announce_model.h"
#include "menus/field_menu/ui_field_menu.h"
#include "menus/game_menu/ui_game_menu.h"
#include "menus/tutorials/scripts/ui_tutorial_yondel_exterior.h"
#include "menus/tutorials/tutorial_manager.h"
#include "player/user_flag_keys.h"
#include "resources/resources_manager.h"
#include "shop/lottery/lottery_product_cells.h"
#include "shop/lottery/lottery_purchase_dialog.h"
#include "shop/lottery/results/ui_lottery_result.h"
#include "shop/lottery/ui_lottery_window.h"
#include "shop/ui_shop_window.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/communication_waiting.h"
#include "yondel/exterior/ui_yondel_exterior_edit.h"
#include "yondel/facilities/menus/facility_selection.h"
#include "yondel/facilities/ui_yondel_facility_edit.h"
#include "yondel/parts/placing/ui_yondel_parts_controller.h"

namespace yondel {

namespace {

// The routine is started on the field scene and not on the tutorial, so that it can go on after
// the tutorial's window has closed. Without a field scene nothing is announced.
void AnnounceFlagGacha()
{
    if (const auto& field = FieldScene::GetInstance())
        field->StartRoutine(DailyAnnounceModel::Get().AnnounceFlagGacha());
}

} // namespace

/// The first purchase from a character in the field, whose shop opens after the drama.
class UITutorialShop final : public UITutorialScript {
    struct NpcShopInfo : Record {
        Field<std::uint32_t> FieldNpcCode{"FieldNpcCode"}, ShopItemCode{"ShopItemCode"};
    };

    Routine Script() override
    {
        const auto offer = OfferInField();
        // Checked before the camera is locked and the menu hidden, so that a field without a
        // matching character is left untouched.
        if (!offer) co_return;
        LockCamera();
        Hide(WindowIndex::FieldMenu);
        FieldMenu().OnClickAutoMoveOff();
        FieldManager::ForceSelfMoveStop(false);
        WaitUIProcessController::CloseWindowsWhenEventStart();
        co_await Pause();
        co_await Talk(0);
        const auto shop = co_await WaitForShop(2 * WaitSecond);
        co_await ChooseOffer(*offer, "DIC_TUTORIAL_SHOP_10", -400);
        // The listener is in place before the purchase is confirmed, so even a quick reply raises
        // the signal. The result dialog is expected only after that.
        const Signal isBought;
        shop->onRecvBuyShopItem.Add(WhileOpen(), isBought.Raiser());
        co_await ConfirmPurchase("DIC_TUTORIAL_SHOP_20", -400);
        co_await WaitUntil(isBought);
        co_await PressDialogOk("DIC_TUTORIAL_SHOP_30", -400);
        shop->OnClickClose();
        Hide(WindowIndex::FieldMenu, false);
        co_await Pause();
        co_await Talk(10);
    }

    // Goes through the characters first and the configured shops second, so the first matching
    // character in the field's list decides. Characters without data are passed over.
    std::optional<std::uint32_t> OfferInField() const
    {
        for (const auto& [id, one] : FieldManager::GetInstance()->CharacterList)
            for (const NpcShopInfo& shop : npcShops)
                if (one && one->NpcCode() == shop.FieldNpcCode) return shop.ShopItemCode;
        return {};
    }

    Field<std::vector<NpcShopInfo>> npcShops{"npcShops"};
};

Routine UITutorialYondelExterior::Script()
{
    // Cleared for every run, since BuyPart ends by waiting for this flag and one left over from
    // before would let it pass too early.
    hasPart = false;
    co_await Talk(0);
    co_await BuyPart();
    PauseInput();
    const auto editor = co_await WaitFor<UIYondelExteriorEdit>();
    // The spot the player taps and the spot the part moves to come from the same field. Only the
    // units differ: MoveParts is given pixels.
    co_await TapAt([this] { return Vec3(settingPosition); }, "DIC_TUTORIAL_YONDEL_EXTERIOR_50", -300);
    editor->PartsController()->MoveParts(true, ScreenOf(*this).ToPixels(Vec2(Vec3(settingPosition))));
    co_await Pause();
    co_await Spotlight(editor->GetConfirmButton(), "DIC_TUTORIAL_YONDEL_EXTERIOR_60");
    editor->OnClickPartsEditConfirm();
    co_await Pause();
    co_await Spotlight(GetWindow<UIGameMenu>().GetCloseButton(), "DIC_TUTORIAL_YONDEL_EXTERIOR_70");
    GetWindow<UIGameMenu>().OnClickClose();
    co_await Talk(1);
}

// Leads from the facility editor through the shop to the purchase, and returns only when the part
// has arrived.
Routine UITutorialYondelExterior::BuyPart()
{
    co_await OpenFacilityEditor("DIC_TUTORIAL_YONDEL_EXTERIOR_10");
    FieldMenu().InitializeGameMenu();
    co_await TapAt([] { return Vec3(0); }, "DIC_TUTORIAL_YONDEL_EXTERIOR_20", -200);
    co_await OpenCoreShop("DIC_TUTORIAL_YONDEL_EXTERIOR_30");
    co_await Spotlight(GetWindow<UIShopWindow>().GetYondelPartsTab(), "DIC_TUTORIAL_YONDEL_EXTERIOR_30");
    GetWindow<UIShopWindow>().ToggleToYondelPartsTab();
    co_await Pause();
    co_await ChooseOffer(shopItemCode, "DIC_TUTORIAL_YONDEL_EXTERIOR_40");
    co_await ConfirmPurchase();
    co_await ClosePurchaseInfo(WindowIndex::PurchaseYondelPartsExteriorInfo);
    // Closing the purchase's information doesn't prove that the part is there yet, and Script
    // needs it for placing.
    co_await WaitUntil([this] { return hasPart; });
}

/// The player buys and places the lottery facility, which then starts the next tutorial.
class UITutorialLotterySetting final : public UITutorialScript {
    Routine Script() override
    {
        CloseIfOpen({WindowIndex::SnsPhotoModeWindow, WindowIndex::SnsFellaryDialog, WindowIndex::ExpandMap});
        // Ends at once if the facility can't be paid for, or if the lottery's own tutorial has
        // already been completed.
        if (!CheckRequiredItem() || TutorialManager::IsTutorialEnd(UserFlagKey::IndexTutorialLottery)) co_return;
        WindowManager::Delete(WindowIndex::YondelCharacterWindow);
        ForgetFacilityView();
        // The daily announcement may be open at this time; the drama waits until the player has
        // closed it.
        co_await LetPlayerClose(WindowIndex::DailyAnnounceWindow);
        co_await Pause();
        co_await Talk(0);
        co_await OpenFacilityEditor({});
        co_await BuyFacility(lotteryShopItemCode, "DIC_TUTORIAL_LOTTERY_SETTING_10");
        co_await ConfirmPlace("DIC_TUTORIAL_LOTTERY_SETTING_20");
    }

    // A missing offer counts as not affordable. The exact price is enough: at a price of 50,
    // owning 50 passes and 49 fails.
    bool CheckRequiredItem() const
    {
        const auto offer = ShopTabLineUpItemTableHelper::GetByShopItemCode(lotteryShopItemCode);
        return offer && ItemInventoryModel::Get().GetPossessionCount(offer->priceCode) >= offer->priceCount;
    }

    Field<std::uint64_t> lotteryShopItemCode{"lotteryShopItemCode", 2090000103};
};

/// Guides the player through the first draw in the lottery.
class UITutorialLottery final : public UITutorialScript {
    Routine Script() override
    {
        FieldManager::ForceSelfMoveStop(false);
        co_await Pause();
        co_await LetPlayerClose(WindowIndex::YondelFacilityFirstInstalledWindow);
        co_await Talk(0);
        co_await Pause();
        co_await SpotlightFound([] { return Editor().selection->GetSelectedMenuUseButton(0); });
        Editor().selection->OnSelectedMenuClickUse();
        const auto lottery = co_await WaitFor<UILotteryWindow>();
        // The window can be open before its contents are, so the buy button's presence shows that
        // the products can be searched.
        co_await WaitUntil([lottery] { return lottery->GetBuyButton(); });
        const Ref<UILotteryProductCell> pack = FindPack(*lottery);
        co_await Spotlight(pack);
        pack->OnTapProductCell();
        co_await Pause();
        co_await Spotlight(lottery->GetBuyButton());
        lottery->OnTapBuyButton();
        const auto dialog = co_await WaitFor<LotteryPurchaseDialog>();
        co_await Spotlight(dialog->GetOkButton());

        // Two separate moments: the result window has been created, and the player has finished
        // with it.
        const Signal hasResult, isFinished;
        // Added before the purchase, so that the result window is marked as part of the tutorial
        // as soon as it is created.
        lottery->OnCreateWindow.Add(WhileOpen(), [=, this](UILotteryResult& result) {
            result.isTutorial = true;
            result.OnFinish.Add(WhileOpen(), isFinished.Raiser());
            hasResult.Raiser()();
        });
        // From here the player operates the result window directly, so input is released before
        // the purchase starts.
        LetPlayerAct();
        dialog->OnClickBuy();
        // Also stops when the lottery window closes or disappears, since a purchase that brings no
        // result would otherwise be waited for without end.
        co_await Until([=] { return hasResult() || !lottery || !lottery->IsOpen(); });
        if (!hasResult()) co_return;
        co_await Until(isFinished);
        co_await Pause();
        co_await Talk(1);
        Editor().SetSelectedFacilityObject(nullptr);
        AnnounceFlagGacha();
    }

    // Tries the base code and then further codes at equal distances. With base 100, step 10 and a
    // maximum of 25 it looks for 100, 110 and 120, and then returns null, because 130 would exceed
    // the maximum.
    static UILotteryProductCell* FindPack(const UILotteryWindow& lottery)
    {
        const std::uint64_t base = GameSettingsHelper::TutorialLotteryPackCode,
                            step = GameSettingsHelper::TutorialLotteryPackAdd,
                            most = GameSettingsHelper::TutorialLotteryPackAddMax;
        for (std::uint64_t offset = 0;; offset += step) {
            if (UILotteryProductCell* cell = lottery.GetLotteryItemCell(base + offset)) return cell;
            // A step of 0 would repeat the same code forever, so only the base is tried. The
            // offset never exceeds the maximum, so the subtraction can't wrap around, as adding
            // the step first could.
            if (step == 0 || most - offset < step) return nullptr;
        }
    }

    // Whether the window is open is asked before the base class closes it, so that closing a
    // window that isn't open doesn't start the push setup.
    void Close() override
    {
        if (const auto& push = LocalPushManager::GetInstance(); push && IsOpen()) push->StartApplyLocalPush();
        UITutorialScript::Close();
    }
};

/// Asks for a review in the store, once for each of its windows.
class UITutorialReview final : public UITutorialScript {
    Routine Script() override
    {
        const auto request = [] { ReviewManager().RequestReview(); };
        // With the in-app review there is no question of our own; the script requests it and ends.
        if (ReviewManager().CanReviewInApp()) co_return request();
        Ask("DIC_TUTORIAL_REVIEW_MESSAGE", request);
        // Keeps the tutorial open until the player has answered the question.
        co_await DialogClosed();
    }

    // The announcement follows from closing and not from the script's end, so it comes whichever
    // way the review was handled.
    void Close() override
    {
        AnnounceFlagGacha();
        UITutorialScript::Close();
    }
};

void RegisterShopTutorials()
{
    using enum WindowIndex;
    RegisterFor<UITutorialShop>(TutorialShop);
    RegisterFor<UITutorialYondelExterior>(TutorialYondelExterior);
    RegisterFor<UITutorialLotterySetting>(TutorialLotterySetting);
    RegisterFor<UITutorialLottery>(TutorialLottery);
    // Both windows use the same class and differ only in the index they are registered under.
    for (const WindowIndex window : {TutorialReviewFirst, TutorialReviewSecond}) RegisterFor<UITutorialReview>(window);
}

} // namespace yondel
