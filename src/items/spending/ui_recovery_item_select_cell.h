#pragma once
#include "core/shared.h"
#include "core/yondel_behaviour.h"
#include "items/inventory/item_inventory_info.h"
#include "ui/forward.h"

namespace yondel {

/// One way to recover mana or stamina: an item, or stones.
class UIRecoveryItemSelectCell : public YondelBehaviour {
public:
    /// `target` is the character whose stamina recovers, or 0 for mana.
    void Set(const Shared<StackItemInventoryInfo>& info, std::uint32_t useCountLimit, std::uint32_t target);
    /// `type` is one of enum_stackeditem_effect_type.
    void SetStone(std::uint32_t type, std::uint32_t useCountLimit, std::uint32_t target);
    void UpdateItem(const Shared<StackItemInventoryInfo>& info);
    std::uint64_t ItemCode() const { return stackItemInventoryInfo ? stackItemInventoryInfo->ItemCode : 0; }

    /// How many recoveries are left. Each request counts as one, however many items it uses.
    std::uint32_t UseCountLimit = 0;
    std::function<void()> onTapUseMagicalStone;

    void OnClickUse() { UseItem(1); }
    void OnClickContinuousUse();
    void OnClickUseStone();
    void UseItem(std::uint32_t count);

private:
    void ShowItem(const StackItem& item, bool isStone);
    bool IsStamina() const;
    bool IsMana() const;
    std::uint32_t StonePrice() const;
    void TellLimit() const;

    Field<Ref<UILabel>> nameLabel{"nameLabel"}, descriptionLabel{"descriptionLabel"}, countLabel{"countLabel"};
    Field<Ref<UIItemDataIcon>> icon{"icon"};
    Field<Ref<UIButton>> itemUseBtn{"itemUseBtn"}, itemContinuousUseBtn{"itemContinuousUseBtn"},
        stoneUseBtn{"stoneUseBtn"};
    Field<Ref<UILabel>> stoneBtnCountLabel{"stoneBtnCountLabel"};
    Handlers<&UIRecoveryItemSelectCell::OnClickUse, &UIRecoveryItemSelectCell::OnClickContinuousUse,
        &UIRecoveryItemSelectCell::OnClickUseStone>
        handlers;

    Shared<StackItemInventoryInfo> stackItemInventoryInfo; // none for stones if the player has never had any
    std::uint32_t recoveryItemType = 0, targetSerial = 0;
};

} // namespace yondel
