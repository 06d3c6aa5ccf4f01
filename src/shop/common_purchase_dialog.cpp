/*
 * Fills the dialog from a question, stores that question until a button is tapped, then closes and
 * runs the matching callback. SetUp has to come before a tap, because the replies read the
 * callbacks it stores. It also enables the buy button again, which the previous reply disabled.
 */
#include "shop/common_purchase_dialog.h"

#include "items/inventory/item_inventory_model.h"
#include "ui/widgets.h"

#include "engine/ui/touch.h"

namespace yondel {

namespace {

// Saves the label's color on the first call, before anything is painted white, so that a later
// question can return to it.
void Paint(const Ref<UILabel>& label, std::optional<Color>& ownColor, bool isWhite)
{
    if (!label) return;
    if (!ownColor) ownColor = label->Color();
    label->SetColor(isWhite ? Color{1, 1, 1, 1} : *ownColor);
}

} // namespace

void CommonPurchaseDialog::SetUp(const Question& question)
{
    asked = question;
    TouchInput::Get().IgnoreQuickTaps(object); // a quick second tap would buy before the player has read the price
    titleLabel->SetText(question.title);
    UpdateDescription(question.description);
    Paint(descriptionLabel, defaultDescriptionColor, question.resetsColors);
    UIUtility::SetLabelText(subDescriptionLabel, question.subDescription);
    UIUtility::SetActive(subDescriptionLabel, !question.subDescription.empty());
    Paint(subDescriptionLabel, defaultSubDescriptionColor, question.resetsColors);
    buyBtnLabel->SetText(question.buyText);
    cancelBtnLabel->SetText(question.cancelText);
    SetIsEnableOkButton(true);

    UIUtility::SetActive(stoneLine, question.type == PurchaseType::Stone);
    if (stoneIconObject) stoneIconObject->Set(ItemInventoryModel::GetIconByItemCodeToken(enum_item_code_token::stone));
    SetTextKey(purchaseNameLabel, "DIC_CMN_STONE");
    SetTextKey(havePurchaseTitleLabel, "DIC_PURCHASE_POSSESSION_ITEM_COUNT");
    UIUtility::SetLabelText(havePurchaseLabel, Format("{0:#,0}", ItemInventoryModel::Get().GetStoneCount()));
}

void CommonPurchaseDialog::UpdateDescription(const std::string& description) { descriptionLabel->SetText(description); }
void CommonPurchaseDialog::SetIsEnableOkButton(bool enable) { UIUtility::EnableButton(btnOk, enable); }

// Takes the callback by value, because clearing the question destroys the stored one. It runs
// last, so a new question that it sets up isn't cleared or closed again.
void CommonPurchaseDialog::Reply(std::function<void()> action)
{
    asked = {};
    SetIsEnableOkButton(false);
    Close();
    SafeInvoke(action);
}

} // namespace yondel
