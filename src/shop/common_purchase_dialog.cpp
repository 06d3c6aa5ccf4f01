#include "shop/common_purchase_dialog.h"

#include "items/inventory/item_inventory_model.h"
#include "ui/widgets.h"

namespace yondel {

void CommonPurchaseDialog::SetUp(const Question& question)
{
    asked = question;
    titleLabel->SetText(question.title);
    descriptionLabel->SetText(question.description);
    subDescriptionLabel->SetText(question.subDescription);
    buyBtnLabel->SetText(question.buyText);
    cancelBtnLabel->SetText(question.cancelText);
    if (!defaultDescriptionColor) defaultDescriptionColor = descriptionLabel->Color();
    for (UILabel* label : {descriptionLabel.Get(), subDescriptionLabel.Get()})
        label->SetColor(question.resetsColors ? Color{1, 1, 1, 1} : *defaultDescriptionColor);
    UIUtility::SetActive(stoneLine, question.type == PurchaseType::Stone);
    havePurchaseLabel->SetText(Format("{0:#,0}", ItemInventoryModel::Get().GetStoneCount()));
    SetIsEnableOkButton(true);
}
void CommonPurchaseDialog::UpdateDescription(const std::string& description) { descriptionLabel->SetText(description); }
void CommonPurchaseDialog::SetIsEnableOkButton(bool enable) { UIUtility::EnableButton(btnOk, enable); }

void CommonPurchaseDialog::Reply(std::function<void()> action)
{
    asked = {};
    Close();
    SafeInvoke(action);
}

} // namespace yondel
