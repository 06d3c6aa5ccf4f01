/*
 * Declares a dialog that shows one question at a time and turns the player's answer into a
 * callback. The buttons and the back key all end in Reply, which takes its action from the
 * question that SetUp stored; the back key counts as cancelling.
 */
#pragma once
#include "ui/forward.h"
#include "ui/window/window_base.h"
#include "ui/window/with_sounds.h"

namespace yondel {

/// Asks before stones are spent. The caller checks whether the player has enough of them.
class CommonPurchaseDialog : public WithSounds<WindowBase> {
public:
    // Only Stone shows the stone line.
    enum class PurchaseType { None, Stone };
    struct Question {
        PurchaseType type = PurchaseType::Stone;
        // With an empty subDescription its label is hidden.
        std::string title{}, description{}, subDescription{}, buyText{}, cancelText{};
        /// Called when the dialog closes, depending on which button the player tapped.
        std::function<void()> onBuy{}, onCancel{};
        bool resetsColors = false; // sets both descriptions to white
    };
    void SetUp(const Question& question);
    // Changes only the text; the color stays as SetUp left it.
    void UpdateDescription(const std::string& description);
    // Lets a caller block buying while the dialog stays open. The next SetUp enables the button
    // again.
    void SetIsEnableOkButton(bool enable);
    UIButton* GetOkButton() const { return btnOk.Get(); }
    void OnClickBuy() { Reply(asked.onBuy); }
    void OnClickCancel() { Reply(asked.onCancel); }
    WindowTag GetTags() const override { return WindowTag::Common | WindowTag::Field; }

private:
    void Reply(std::function<void()> action);

    Field<Ref<UILabel>> titleLabel{"titleLabel"}, descriptionLabel{"descriptionLabel"},
        subDescriptionLabel{"subDescriptionLabel"}, buyBtnLabel{"buyBtnLabel"}, cancelBtnLabel{"cancelBtnLabel"};
    Field<Ref<UILabel>> purchaseNameLabel{"purchaseNameLabel"}, havePurchaseTitleLabel{"havePurchaseTitleLabel"},
        havePurchaseLabel{"havePurchaseLabel"};
    // May be missing; SetUp then skips the icon.
    Field<Ref<UIIcon>> stoneIconObject{"stoneIconObject"};
    Field<Ref<SceneObject>> stoneLine{"stoneLine"};
    Field<Ref<UIButton>> btnOk{"btnOk"};
    Handlers<&CommonPurchaseDialog::OnClickBuy, &CommonPurchaseDialog::OnClickCancel> handlers;
    BackKey<&CommonPurchaseDialog::OnClickCancel> backKey;
    Question asked;
    // Empty until SetUp first paints the label, then the color that the label had before.
    std::optional<Color> defaultDescriptionColor, defaultSubDescriptionColor;
};

} // namespace yondel
