#pragma once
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
};

} // namespace yondel
