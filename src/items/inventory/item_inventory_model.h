#pragma once
#include "items/equipment/equipment_inventory_info.h"
#include "items/inventory/accessory_inventory.h"
#include "items/inventory/character_inventory.h"
#include "items/inventory/character_selections.h"
#include "items/inventory/character_sorting.h"
#include "items/inventory/item_requests.h"
#include "items/inventory/yondel_inventory.h"
#include "net/hearing.h"

namespace yondel {

class RemainingTimeControl;

using StackItemRecords = Records<std::uint64_t, StackItemInventoryInfo, &ItemInventoryInfo::Kind>;
using StackItemInfos = StackItemRecords::List;
using EquipmentRecords = Records<std::uint64_t, EquipmentInventoryInfo>;
using EquipmentInfos = EquipmentRecords::List;
using OtherItemRecords = Records<std::uint32_t, OtherItemInventoryInfo, &ItemInventoryInfo::ItemCode>;

/// All that the player owns, as the area server last told of it. Records change in place; one that the player has no
/// more goes on for those who hold it.
class ItemInventoryModel final : public ListeningModel,
                                 public CharacterInventory,
                                 public CharacterSorting,
                                 public CharacterSelections,
                                 public YondelInventory,
                                 public AccessoryInventory,
                                 public AnimaInventory,
                                 public ItemRequests {
public:
    static ItemInventoryModel& Get() { return GetModel<ItemInventoryModel>("ItemInvectory"); }

    /// Asks for everything, after a login.
    void InitializeData();
    /// Equipment counts as stacked.
    enum InventoryBit : std::uint32_t { Stacked = 2, Characters = 4, YondelParts = 8, Accessories = 16, Others = 32 };
    /// Asks for all things of these kinds anew.
    void RequestItemInventory(std::uint32_t bits);
    /// It has been asked for and not come yet.
    bool IsProcessingResponseInventory = false;
    /// After each update, with the first new or changed thing that has a serial, or none.
    Event<const Shared<ItemInventoryInfo>&> OnInventoryUpdated;
    /// Tells the listeners of items, equipment, yondel parts and anima that they should show them anew.
    void Refresh() const;

    /// By item code. What was used up stays, with count 0.
    const StackItemRecords& StackItemInventoryInfoDic() const { return stackItems; }
    Event<const StackItemRecords&, const StackItemRecords::Changes& /*updated*/,
        const StackItemRecords::Changes& /*added*/>
        OnUpdateStackItemInventoryInfo;
    Event<std::uint32_t /*serial*/, std::uint64_t /*code*/> OnDeleteStackItemInventoryInfo;
    std::uint32_t StackItemLimit = 0;
    /// By item code.
    const EquipmentRecords& EquipmentInventoryInfoDic() const { return equipments; }
    /// For each changed one; none for one of which the player has no more.
    Event<const EquipmentRecords&, const Shared<EquipmentInventoryInfo>&> OnUpdateEquipmentInventoryInfo;
    Event<std::uint32_t /*serial*/, std::uint64_t /*code*/> OnDeleteEquipmentInventoryInfo;
    /// By serial.
    const OtherItemRecords& OtherItemInventoryInfoDic() const { return otherItems; }
    Event<const OtherItemRecords&, const OtherItemRecords::Changes& /*updated*/,
        const OtherItemRecords::Changes& /*added*/>
        OnUpdateOtherItemInventoryInfo;
    /// Yondel bodies, too.
    Event<std::uint32_t /*serial*/, std::uint64_t /*code*/> OnDeleteOtherItemInventoryInfo;
    std::uint32_t OtherItemLimit = 0;

    // How much there is room for, with the warehouses that stand on the yondel.
    static std::uint32_t EquipmentLimit();
    static std::uint32_t GoldLimit();
    static std::uint32_t CrystalLimit();
    static std::uint32_t MaterialLimit();
    std::uint32_t EquipmentCount() const;
    std::uint32_t MaterialItemCount() const;

    /// Of anything that has an item code.
    std::uint32_t GetPossessionCount(std::uint64_t itemCode) const;
    bool HasItem(std::uint64_t itemCode) const { return GetPossessionCount(itemCode) > 0; }
    /// So many the player has ever got, where the server counts that.
    static std::uint32_t GetCumulativeItemCount(std::uint64_t itemCode);
    /// Costumes are a bit that the server keeps for the player.
    static bool IsPossenssion(enum_item_code_token::type kind, std::uint64_t flagIndex, std::uint32_t flagBitCount);
    Shared<StackItemInventoryInfo> GetInventoryInfoByItemCode(std::uint64_t itemCode) const
    {
        return stackItems.Find(itemCode);
    }
    Shared<StackItemInventoryInfo> FindStackItem(std::uint64_t itemCode) const { return stackItems.Find(itemCode); }
    Shared<EquipmentInventoryInfo> FindEquipment(std::uint64_t itemCode) const { return equipments.Find(itemCode); }
    Shared<OtherItemInventoryInfo> FindOtherItem(std::uint64_t itemCode) const
    {
        return otherItems.FirstWith<&ItemInventoryInfo::ItemCode>(itemCode);
    }

    // Currencies are stacked items, too.
    enum class CurrencyType { Crystal, Stone, Gold, Guild, Colosseum, Duel, Raid, Enigma, Hero, Tower, War };
    static std::uint64_t GetCurrencyCode(CurrencyType type);
    static std::uint64_t GetCurrencyCode(enum_pointitem_type::type type);
    static std::optional<enum_pointitem_type::type> ConvertCurrencyTypeToPointItemType(CurrencyType type);
    std::uint32_t GetCurrecyCount(CurrencyType type) const;
    std::uint32_t GetPossessionPoint(enum_pointitem_type::type type) const;
    std::uint32_t GetPossessionPointByItemCode(std::uint64_t itemCode) const;
    std::uint32_t GetItemCountByToken(enum_item_code_token::type kind) const;
    std::uint32_t GetGoldCount() const { return GetItemCountByToken(enum_item_code_token::gold); }
    std::uint32_t GetGoldAmount() const { return GetGoldCount(); }
    std::uint32_t GetCrystalCount() const { return GetItemCountByToken(enum_item_code_token::crystal); }
    std::uint32_t GetStoneCount() const { return GetItemCountByToken(enum_item_code_token::stone); }
    Shared<StackItemInventoryInfo> GetGoldItemInventoryInfo() const;
    Shared<StackItemInventoryInfo> GetCrystalItemInventoryInfo() const;
    Shared<StackItemInventoryInfo> GetStoneInventoryData() const;
    static Row<StackItem> GetStoneData();
    static IconData GetIconByItemCodeToken(enum_item_code_token::type kind);
    bool HasEnoughGold(std::int64_t requirement) const { return std::int64_t{GetGoldAmount()} >= requirement; }
    /// Stacked items only.
    bool HasEnoughItem(const std::vector<ItemCountData>& items) const;
    /// Whether there is room for the gold.
    bool IsSellable(std::uint64_t price) const { return GetGoldAmount() + price <= GoldLimit(); }
    /// So many items that shorten an evolution end it at once.
    static std::uint32_t GetShorteningItemCount(const RemainingTimeControl& countdown);
    static std::uint32_t GetTotalItemCountFromList(const StackItemInfos& items);

    // Of which the player has some, by their place in lists.
    StackItemInfos GetStackItemInventoryInfoListByCategory(StackItem::Category category) const;
    StackItemInfos GetStackItemInventoryInfoListByGroupId(std::uint64_t groupId) const;
    EquipmentInfos GetEquipItemInventoryInfoListByGroupId(std::uint64_t groupId) const;
    // Also those of which none is left.
    StackItemInfos GetStackItemInventoryInfoListByEffectType(enum_stackeditem_effect_type::type effectType) const;

    /// Items that save an accessory of this rarity while it is composed.
    static StackItemInfos UseingAccessoryProtectionItems(std::int32_t rarity);
    /// An anima that counts for every character of a species, for a time only; the one that ends first.
    Shared<StackItemInventoryInfo> GetTimeLimitedUniversalAnimaInfo(Row<CharacterData> characterData) const;

    /// What this character can put into a slot, without what it wears or with that.
    EquipmentInfos GetCharacterSelectableEquipment(
        const CharacterInventoryInfo& character, std::uint8_t slot, bool exceptEquiping) const;
    EquipmentInfos GetCharacterSelectableAuxiliaryEquipment(
        const CharacterInventoryInfo& character, std::optional<std::uint8_t> slot = {}) const;
    static std::uint32_t GetEquipedCountFromCharacter(const CharacterInventoryInfo& character, std::uint64_t itemCode);
    static Shared<EquipmentInventoryInfo> GetCharacterEquipedItem(
        const CharacterInventoryInfo& character, std::uint8_t slot);

    /// What a character can do in the field; some emotions need an item, which only counts for the player's own.
    std::vector<Row<EmotionTableData>> GetEmotionData(std::uint64_t baseCharacterCode, bool isSelf) const;
    static Row<EmotionTableData> IsContainsEmotionData(std::uint32_t emotionCode);

    /// Whether the player is asked once more before it is gone.
    static bool IsWarnDeleting(const CharacterInventoryInfo& character);
    static bool IsWarnDeleting(const IYondelItemData& item);

    /// Takes over an update; answers what OnInventoryUpdated tells.
    Shared<ItemInventoryInfo> OnUpdateInventory(
        const inventory_struct& changed, const std::vector<serial_item_struct>& deleted);

private:
    void Listen() override;
    void OnInventory(const A2C_response_inventory& reply);
    void OnUpdate(const A2C_update_inventory& update);

    /// The kinds of things that the message carries; where it is full, they replace those that were there. Answers the
    /// first new or changed thing with a serial.
    Shared<ItemInventoryInfo> TakeOver(const inventory_struct& inventory, bool isFull, Notices& notices);
    void DeleteInventory(const std::vector<serial_item_struct>& deleted, Notices& notices);
    void UpdateStackItemInfos(const std::vector<stack_item_struct>& items, Notices& notices);
    void UpdateOtherItemInfos(const std::vector<item_struct>& items, Notices& notices);

    StackItemRecords stackItems;
    EquipmentRecords equipments;
    OtherItemRecords otherItems;
    mutable std::optional<std::uint32_t> equipmentCount, materialItemCount; // until they change
};

} // namespace yondel
