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

/// Everything that the player owns, as the area server last sent it. Records are updated in place, except those of
/// accessories, which are replaced. A removed record stays valid for those who still hold it.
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

    /// Requests the whole inventory, after a login.
    void InitializeData();
    /// Equipment belongs to `Stacked`.
    enum InventoryBit : std::uint32_t { Stacked = 2, Characters = 4, YondelParts = 8, Accessories = 16, Others = 32 };
    /// Requests all items of these kinds again.
    void RequestItemInventory(std::uint32_t bits);
    /// True until the requested inventory has arrived.
    bool IsProcessingResponseInventory = false;
    /// Raised after each update, with one of the new or changed items that have a serial, or with none.
    Event<const Shared<ItemInventoryInfo>&> OnInventoryUpdated;
    /// Raises the update events of items, equipment, yondel parts and anima, so that windows refresh.
    void Refresh() const;

    /// Keyed by item code. Items that were used up stay, with count 0.
    const StackItemRecords& StackItemInventoryInfoDic() const { return stackItems; }
    Event<const StackItemRecords&, const StackItemRecords::Changes& /*updated*/,
        const StackItemRecords::Changes& /*added*/>
        OnUpdateStackItemInventoryInfo;
    Event<std::uint32_t /*serial*/, std::uint64_t /*code*/> OnDeleteStackItemInventoryInfo;
    std::uint32_t StackItemLimit = 0;
    /// Keyed by item code.
    const EquipmentRecords& EquipmentInventoryInfoDic() const { return equipments; }
    /// Raised for each changed item, with its record, or with none if the player has none of the item left. Refresh
    /// raises it with none.
    Event<const EquipmentRecords&, const Shared<EquipmentInventoryInfo>&> OnUpdateEquipmentInventoryInfo;
    Event<std::uint32_t /*serial*/, std::uint64_t /*code*/> OnDeleteEquipmentInventoryInfo;
    /// Keyed by serial.
    const OtherItemRecords& OtherItemInventoryInfoDic() const { return otherItems; }
    Event<const OtherItemRecords&, const OtherItemRecords::Changes& /*updated*/,
        const OtherItemRecords::Changes& /*added*/>
        OnUpdateOtherItemInventoryInfo;
    /// Also raised for yondel bodies.
    Event<std::uint32_t /*serial*/, std::uint64_t /*code*/> OnDeleteOtherItemInventoryInfo;
    std::uint32_t OtherItemLimit = 0;

    // The inventory limits, including the storage facilities on the yondel.
    static std::uint32_t EquipmentLimit();
    static std::uint32_t GoldLimit();
    static std::uint32_t CrystalLimit();
    static std::uint32_t MaterialLimit();
    std::uint32_t EquipmentCount() const;
    std::uint32_t MaterialItemCount() const;

    /// How many the player owns. 0 for kinds that the inventory doesn't count, such as packs.
    std::uint32_t GetPossessionCount(std::uint64_t itemCode) const;
    bool HasItem(std::uint64_t itemCode) const { return GetPossessionCount(itemCode) > 0; }
    /// How many the player has ever received. The server counts that only for some items.
    static std::uint32_t GetCumulativeItemCount(std::uint64_t itemCode);
    /// Whether the player has a costume. The server stores costumes as bits of the user flags.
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

    // Currencies are stacked items as well.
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
    /// For stacked items only.
    bool HasEnoughItem(const std::vector<ItemCountData>& items) const;
    /// Whether the player could receive this much gold without exceeding the gold limit.
    bool IsSellable(std::uint64_t price) const { return GetGoldAmount() + price <= GoldLimit(); }
    /// How many shortening items it takes to end an evolution at once.
    static std::uint32_t GetShorteningItemCount(const RemainingTimeControl& countdown);
    static std::uint32_t GetTotalItemCountFromList(const StackItemInfos& items);

    // These lists have only items that the player owns. Stacked items are sorted by their `index`.
    StackItemInfos GetStackItemInventoryInfoListByCategory(StackItem::Category category) const;
    StackItemInfos GetStackItemInventoryInfoListByGroupId(std::uint64_t groupId) const;
    EquipmentInfos GetEquipItemInventoryInfoListByGroupId(std::uint64_t groupId) const;
    // Includes items with count 0.
    StackItemInfos GetStackItemInventoryInfoListByEffectType(enum_stackeditem_effect_type::type effectType) const;

    /// The protection items that can be used when an accessory of this rarity is composed.
    static StackItemInfos UseingAccessoryProtectionItems(std::int32_t rarity);
    /// The time-limited universal anima for the character's species; of several the one that expires first.
    Shared<StackItemInventoryInfo> GetTimeLimitedUniversalAnimaInfo(Row<CharacterData> characterData) const;

    /// The equipment that the character can wear in the slot. `exceptEquiping` leaves out what it wears already.
    EquipmentInfos GetCharacterSelectableEquipment(
        const CharacterInventoryInfo& character, std::uint8_t slot, bool exceptEquiping) const;
    EquipmentInfos GetCharacterSelectableAuxiliaryEquipment(
        const CharacterInventoryInfo& character, std::optional<std::uint8_t> slot = {}) const;
    static std::uint32_t GetEquipedCountFromCharacter(const CharacterInventoryInfo& character, std::uint64_t itemCode);
    static Shared<EquipmentInventoryInfo> GetCharacterEquipedItem(
        const CharacterInventoryInfo& character, std::uint8_t slot);

    /// The emotions that the character can show. For the player's own character (`isSelf`) those that need an item are
    /// left out until the player has had it.
    std::vector<Row<EmotionTableData>> GetEmotionData(std::uint64_t baseCharacterCode, bool isSelf) const;
    static Row<EmotionTableData> IsContainsEmotionData(std::uint32_t emotionCode);

    /// Whether the character or item is valuable, so that the player is asked again before it is removed.
    static bool IsWarnDeleting(const CharacterInventoryInfo& character);
    static bool IsWarnDeleting(const IYondelItemData& item);

    /// Applies an update and returns the item that OnInventoryUpdated is raised with.
    Shared<ItemInventoryInfo> OnUpdateInventory(
        const inventory_struct& changed, const std::vector<serial_item_struct>& deleted);

private:
    void Listen() override;
    void OnInventory(const A2C_response_inventory& reply);
    void OnUpdate(const A2C_update_inventory& update);

    /// Applies those kinds of items that the message contains. `isFull`: the message has all items of these kinds, so
    /// others are removed. Returns one of the items that have a serial, or none.
    Shared<ItemInventoryInfo> TakeOver(const inventory_struct& inventory, bool isFull, Notices& notices);
    void DeleteInventory(const std::vector<serial_item_struct>& deleted, Notices& notices);
    void UpdateStackItemInfos(const std::vector<stack_item_struct>& items, Notices& notices);
    void UpdateOtherItemInfos(const std::vector<item_struct>& items, Notices& notices);

    StackItemRecords stackItems;
    EquipmentRecords equipments;
    OtherItemRecords otherItems;
    mutable std::optional<std::uint32_t> equipmentCount, materialItemCount; // cached until the inventory changes
};

} // namespace yondel
