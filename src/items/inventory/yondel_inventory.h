#pragma once
#include "core/notices.h"
#include "core/records.h"
#include "protocol/items_forward.h"
#include "yondel/parts/yondel_inventory_info.h"

#include <functional>
#include <vector>

namespace yondel {

class UserFlagCategory;

using YondelPartsRecords = Records<std::uint32_t, YondelPartsInventoryInfo, &ItemInventoryInfo::ItemCode,
    &YondelPartsInventoryInfo::PartModel>;
using YondelPartsInfos = YondelPartsRecords::List;
using YondelBodyRecords = Records<std::uint32_t, YondelBodyInventoryInfo, &ItemInventoryInfo::ItemCode>;
using YondelCoverRecords = Records<std::uint64_t, YondelCoverInventoryInfo>;

/// The player's yondel bodies, parts and covers. A base of ItemInventoryModel.
class YondelInventory {
public:
    static constexpr std::uint64_t RequiredCoverCode = 23000100101; // the cover that every player has

    // Bodies and parts are listed by serial, covers by item code.
    const YondelBodyRecords& YondelBodyInventoryDic() const { return bodies; }
    const YondelPartsRecords& YondelPartsInventoryDic() const { return parts; }
    const YondelCoverRecords& YondelCoverInventoryDic() const { return covers; }
    std::uint32_t YondelPartsLimit = 0;
    Event<const YondelPartsRecords&> OnUpdateYondelpartsInfos;
    Event<std::uint32_t /*serial*/, std::uint64_t /*code*/> OnDeleteYondelpartsInfo;

    /// Adds a yondel body, for play without a server. Does nothing when a body with this serial exists.
    void AddDummyYondelBody(std::uint32_t serial, std::uint64_t itemCode);
    Shared<YondelBodyInventoryInfo> FindYondelBody(std::uint32_t serial) const { return bodies.Find(serial); }
    YondelBodyRecords::List FindYondelBodies(std::uint64_t itemCode) const
    {
        return bodies.With<&ItemInventoryInfo::ItemCode>(itemCode);
    }
    YondelPartsInfos FindYondelParts(std::uint64_t itemCode) const
    {
        return parts.With<&ItemInventoryInfo::ItemCode>(itemCode);
    }
    Shared<YondelPartsInventoryInfo> FindEquipYondelPartBySerial(std::uint32_t serial) const
    {
        return parts.Find(serial);
    }
    /// Returns the given parts that are in the player's inventory.
    YondelPartsInfos FindEquipYondelPartsBySerials(const std::vector<equip_yondel_parts_struct>& equipped) const;
    YondelPartsInfos FindYondelPartsByCategoryWithIdleParts(
        std::uint32_t category, const std::vector<equip_yondel_parts_struct>& excludedParts) const;
    YondelPartsInfos GetYondelPartsItemInventoryInfoListByGroupId(std::uint64_t groupId) const;

    // These methods compare the inventory with what the yondel in the field wears now.
    YondelPartsInfos FindYondelIdleParts() const;
    static bool YondelPartsInstalledCheck(const YondelPartsInventoryInfo& part);
    /// Whether the yondel has a free slot for this part.
    static bool CanEquipParts(std::uint64_t code);
    /// Updates `IsEquip` in all records. They keep this value until the next call.
    void UpdateAllYondelEquipmentStatuses();
    bool IsEquipmentParts(std::uint32_t serial) const;
    /// Sends the yondel's level and its stats, with all parts that it wears, to the server.
    static void SendYondelStatus();

    /// Whether a yondel part or facility is evolving: any of them, or the one with this serial.
    bool IsReinforceYondelParts() const;
    bool IsReinForceYondelParts(std::uint32_t serial) const;
    struct EvolutionNeeds {
        std::function<void(const EvolutionCostData&)> onNeedCrystal;
        std::function<void(const EvolutionCostData&, const StackItem&, std::uint32_t owned)> onNeedStackItem;
        /// `chosenSerial` is a part that would be used, or 0 when there is none. It is a favourite only if there are
        /// too few other parts.
        std::function<void(const EvolutionCostData&, const YondelPartsData&, std::uint32_t candidateCount,
            std::uint32_t chosenSerial, bool takesFavourite)>
            onNeedYondelPart;
    };
    /// Whether the player has everything that the evolution of a part costs. Calls `needs` for each item of the price.
    /// The part itself can't be used up, nor can parts that are evolving or that the yondel wears.
    bool IsCanEvolutionYondelParts(
        std::uint32_t evolutionCostCode, std::uint32_t serial, const EvolutionNeeds& needs = {}) const;

    static void RequestYondelPartsFavorite(const YondelPartsInventoryInfo& part, bool isFavorite);
    Event<std::uint32_t /*serial*/> OnUpdateYondelPartsFavorite;

    static void SendRequestYondelPartsDismantle(const YondelPartsInventoryInfo& part);
    Event<> OnYondelPartsDismantleComplete; // also raised after a refusal, of which the player has been told
    /// How many of the resulting items the player had before the dismantling.
    std::uint32_t DismantlingPartsHaveCount = 0;

    void OnUpdateYondelCover(UserFlagCategory& category);
    void OnResponseYondelPartsFavorite(const A2C_response_set_yondel_parts_favorite& reply);
    void OnResponceYondelPartsDismantle(const A2C_response_dismantle_yondelparts& reply);

protected:
    ~YondelInventory() = default;
    void UpdateYondelParts(const std::vector<yondel_parts_struct>& infos, Notices& notices);
    void DeleteYondelParts(std::uint32_t serial, std::uint64_t itemCode, Notices& notices);
    /// Adds the body if it isn't known yet. A known body keeps its record.
    void UpdateYondelBody(const item_struct& item);

    YondelBodyRecords bodies;
    YondelPartsRecords parts;
    YondelCoverRecords covers;

private:
    void CountParts();
};

} // namespace yondel
