#pragma once
#include "core/shared.h"
#include "items/boosts/boost_item_effect_state.h"
#include "items/inventory/item_inventory_info.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

class CountPicker;

/// Shows the result of using an item. It is a part of the item's window, which closes together with it.
class UIConsumableItemUseResult : public FieldWindow {
public:
    void Show(const std::string& text);
    UIButton* GetCloseButton() const { return closeButton.Get(); }

private:
    void OnAppear() override;
    void Closed() override;

    Field<Ref<UILabel>> message{"message"};
    Field<Ref<UIButton>> closeButton{"closeButton"};
};

/// Asks how to use a consumable item; the question depends on its effect. After the use the window is invisible until
/// the result comes, and closes if none comes.
class UIConsumableItemDetail : public WindowBase {
public:
    // The opener uses the following in this order.
    /// For effects without special treatment: if this event has listeners, they are called, and the request to use the
    /// item isn't sent. All listeners are removed when the window closes.
    Event<> OnItemUse;
    void SetItem(const Shared<StackItemInventoryInfo>& info);
    void OpenWindow(const WindowBase& opener);

    WindowTag GetTags() const override { return WindowTag::Field; }
    void Open() override;
    void Close() override;

    void OnClickOk();
    void OnClickCancel() { Close(); }
    void OnClickConfirmYes();
    void OnClickConfirmNo() { ShowOnly(dialog); }
    void OnSwitchCheckBoxForLotteryPackDialog();

    // Tutorials point at this button.
    UIButton* GetYesButton() const { return yesButton.Get(); }
    UIButton* GetConfirmYesButton() const { return confirmYesButton.Get(); }
    UIConsumableItemUseResult* GetResultDialog() const { return resultDialog.Get(); }

private:
    void OnAppear() override;
    void ShowOnly(const Ref<SceneObject>& panel);
    /// A callback that shows the item's panel again, for use after a notice.
    std::function<void()> BackToItem();
    void AskForLotteryPack();
    void AskForChangeStaff();
    void AskPlainly();
    void ChooseCharacter();
    void ChooseMonsterAvatar();
    Routine AwaitResult();
    void OnBoostItemEffectStart(const Shared<BoostItemEffectState>& effect);
    void ShowResult(const std::string& text);

    Field<Ref<SceneObject>> dialog{"dialog"};
    Field<Ref<UIItemDataIcon>> itemIcon{"itemIcon"};
    Field<Ref<UILabel>> itemName{"itemName"}, itemCount{"itemCount"}, itemDescription{"itemDescription"};
    Field<Ref<SceneObject>> durationTimeRoot{"durationTimeRoot"};
    Field<Ref<UILabel>> durationTime{"durationTime"};
    Field<Ref<CountPicker>> useCountPicker{"useCountPicker"};
    Field<Ref<UIButton>> yesButton{"yesButton"};

    Field<Ref<SceneObject>> confirmationDialog{"confirmationDialog"};
    Field<Ref<UILabel>> confirmationLabel{"confirmationLabel"};
    Field<Ref<UIButton>> confirmYesButton{"confirmYesButton"};
    Field<Ref<UIToggle>> lotteryPackCheckBox{"lotteryPackCheckBox"}; // "don't ask again"

    Field<Ref<UIConsumableItemUseResult>> resultDialog{"resultDialog"};
    Handlers<&UIConsumableItemDetail::OnClickOk, &UIConsumableItemDetail::OnClickCancel,
        &UIConsumableItemDetail::OnClickConfirmYes, &UIConsumableItemDetail::OnClickConfirmNo,
        &UIConsumableItemDetail::OnSwitchCheckBoxForLotteryPackDialog>
        handlers;
    BackKey<&UIConsumableItemDetail::OnClickCancel> backKey;

    RowOrEmpty<StackItem> item;
    bool isInUse = false; // the item was used, but its result hasn't come yet
    Running awaitingResult;
};

} // namespace yondel
