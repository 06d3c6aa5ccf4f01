#pragma once
#include "ui/forward.h"
#include "ui/window/window_base.h"

namespace yondel {

/// Asks before stones are spent, in front of all other windows.
class CommonPurchaseDialog : public WindowBase {
public:
    enum class PurchaseType { None, Stone };
    struct Question {
        PurchaseType type = PurchaseType::Stone;
        std::string title{}, description{}, subDescription{}, buyText{}, cancelText{};
        std::function<void()> onBuy{}, onCancel{};
        bool resetsColors = false; // of both descriptions, to white
    };
    void SetUp(const Question& question);
    void UpdateDescription(const std::string& description);
    void SetIsEnableOkButton(bool enable);
    void OnClickBuy() { Reply(asked.onBuy); }
    void OnClickCancel() { Reply(asked.onCancel); }

private:
    void Reply(std::function<void()> action);

    Field<Ref<UILabel>> titleLabel{"titleLabel"}, descriptionLabel{"descriptionLabel"},
        subDescriptionLabel{"subDescriptionLabel"}, havePurchaseLabel{"havePurchaseLabel"}, buyBtnLabel{"buyBtnLabel"},
        cancelBtnLabel{"cancelBtnLabel"};
    Field<Ref<SceneObject>> stoneLine{"stoneLine"};
    Field<Ref<UIButton>> btnOk{"btnOk"};
    Handlers<&CommonPurchaseDialog::OnClickBuy, &CommonPurchaseDialog::OnClickCancel> handlers;
    BackKey<&CommonPurchaseDialog::OnClickCancel> backKey;
    Question asked;
    std::optional<Color> defaultDescriptionColor;
};

} // namespace yondel
