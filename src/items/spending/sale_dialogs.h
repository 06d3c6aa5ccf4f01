#pragma once
#include "ui/forward.h"
#include "ui/window/window_base.h"

namespace yondel {

/// A question before a sale, with a check box. The back key cancels.
class SaleDialog : public WindowBase {
public:
    using Action = std::function<void()>;

    WindowTag GetTags() const override { return WindowTag::Field; }
    void OnClickOk() { Answer(okAction); }
    void OnClickCancel() { Answer(cancelAction); }

protected:
    Action okAction, cancelAction;

private:
    void Answer(const Action& action);

    Handlers<&SaleDialog::OnClickOk, &SaleDialog::OnClickCancel> handlers;
    BackKey<&SaleDialog::OnClickCancel> backKey;
};

/// Asks before the sale of a rare item. If the check box is ticked, the player isn't asked again, whatever the answer.
class UIConfirmSaleHighRealityItemDialog : public SaleDialog {
public:
    void Setup(Action ok, Action cancel);
    void Close() override;

private:
    Field<Ref<UIToggle>> toggle{"toggle"};
};

/// Asks before a sale in which gold would be lost. The player has to tick a box to agree.
class UIConfirmSellGoldOverflowDialog : public SaleDialog {
public:
    void Setup(Action ok, Action cancel, std::uint32_t goldLimitCount, std::uint64_t goldOverflowCount);
    void OnCreate() override;

private:
    void OnChangeConfirmToggleValue();

    Field<Ref<UIToggle>> checkBoxToggle{"checkBoxToggle"};
    Field<Ref<UIButton>> okButton{"okButton"};
    Field<Ref<UILabel>> goldLimitCountLabel{"goldLimitCountLabel"}, goldOverflowCountLabel{"goldOverflowCountLabel"};
};

} // namespace yondel
