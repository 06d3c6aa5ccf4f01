#pragma once
#include "core/notices.h"
#include "core/records.h"
#include "items/anima_accessories/accessory_inventory_info.h"
#include "items/anima_accessories/anima_inventory_info.h"
#include "protocol/items_forward.h"

namespace yondel {

using AccessoryRecords = Records<std::uint32_t, AccessoryInventoryInfo, &ItemInventoryInfo::ItemCode>;
using AccessoryInfos = AccessoryRecords::List;
using AnimaRecords = Records<std::uint64_t, AnimaInventoryInfo>;

/// The player's accessories. A base of ItemInventoryModel.
class AccessoryInventory {
public:
    /// Keyed by inventory slot id.
    const AccessoryRecords& AccessoryInventoryDic() const { return accessories; }
    std::uint32_t AccessoryCountLimit = 0;
    /// Carries the new records. A changed accessory gets a new record, too.
    Event<const AccessoryInfos&> OnUpdateAccessoryInventoryInfo;
    Event<const AccessoryInfos&> OnDeleteAccessoryInventoryInfo;
    /// Makes all windows refresh their accessories.
    void PushUpdateAccessoryInfo() const { OnUpdateAccessoryInventoryInfo({}); }
    AccessoryInfos GetAccessoriesByItemCode(std::uint64_t itemCode) const
    {
        return accessories.With<&ItemInventoryInfo::ItemCode>(itemCode);
    }

protected:
    ~AccessoryInventory() = default;
    /// An entry without an item code removes the accessory from its slot.
    void UpdateAccessory(const std::vector<accessory_item_struct>& items, Notices& notices);
    void DeleteAccessory(std::uint32_t slotId, Notices& notices);
    AccessoryRecords accessories;
};

/// The player's anima. Enough of them can be converted into their character. A base of ItemInventoryModel.
class AnimaInventory {
public:
    /// Keyed by anima code.
    const AnimaRecords& AnimaInventoryDic() const { return animas; }
    Event<const AnimaRecords&> OnUpdateAnimaDic;

    Shared<AnimaInventoryInfo> GetAnimaInfo(std::uint64_t animaCode) const { return animas.Find(animaCode); }
    std::uint32_t GetAnimaCount(std::uint64_t animaCode) const;
    static constexpr std::uint64_t GetAnimaCode(std::uint64_t baseCharacterCode)
    {
        return baseCharacterCode + DataUtility::TokenToCode(enum_item_code_token::anima);
    }

    /// Whether these anima can be converted into a character that the player doesn't have yet.
    bool CanConvertingAnima(const AnimaInventoryInfo& anima) const;
    /// How many anima the conversion needs; 0 when it is impossible.
    static std::uint32_t NeedConvertAnimaToCharacter(std::uint64_t animaCode, std::uint32_t rarity);
    static std::uint32_t NeedConvertAnimaToCharacter(const AnimaInventoryInfo& anima);
    /// Whether the player has enough anima for the conversion now.
    bool CanConvertAnimaToCharacter(const Shared<AnimaInventoryInfo>& anima) const;
    static void RequestAnimaToCharacter(const AnimaInventoryInfo& anima);
    Event<bool /*success*/, std::uint64_t /*characterCode*/> CreatedAnimaToCharacter;

    static void SendRequestAnimaList();

    void OnResponseAnimaList(const A2C_request_animalist& reply);
    void OnResponseAnimaToCharacter(const A2C_response_anima_to_character& reply);

protected:
    ~AnimaInventory() = default;
    void UpdateAnima(const stack_item_struct& item);
    AnimaRecords animas;
};

} // namespace yondel
