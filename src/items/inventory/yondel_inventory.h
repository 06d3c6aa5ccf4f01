#pragma once
#include "core/notices.h"
#include "core/records.h"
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

/// The bodies, parts and covers that the player has for his yondel: a part of ItemInventoryModel.
class YondelInventory {
public:
    static constexpr std::uint64_t RequiredCoverCode = 23000100101; // the cover that everybody has

    // Bodies and parts by serial, covers by code.
    const YondelBodyRecords& YondelBodyInventoryDic() const { return bodies; }
    const YondelPartsRecords& YondelPartsInventoryDic() const { return parts; }
    const YondelCoverRecords& YondelCoverInventoryDic() const { return covers; }
    std::uint32_t YondelPartsLimit = 0;
    Event<const YondelPartsRecords&> OnUpdateYondelpartsInfos;
    Event<std::uint32_t /*serial*/, std::uint64_t /*code*/> OnDeleteYondelpartsInfo;

    /// For play without a server; nothing when there is one of this serial.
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
    /// Those of the given ones that the player owns.
    YondelPartsInfos FindEquipYondelPartsBySerials(const std::vector<equip_yondel_parts_struct>& equipped) const;
    YondelPartsInfos FindYondelPartsByCategoryWithIdleParts(
        std::uint32_t category, const std::vector<equip_yondel_parts_struct>& excludedParts) const;
    YondelPartsInfos GetYondelPartsItemInventoryInfoListByGroupId(std::uint64_t groupId) const;

    // As the yondel in the field wears them now.
    YondelPartsInfos FindYondelIdleParts() const;
    static bool YondelPartsInstalledCheck(const YondelPartsInventoryInfo& part);
    /// Whether the yondel has a slot left for a part of this category.
    static bool CanEquipParts(std::uint64_t code);
    /// Marks the records of what the yondel wears. They keep the marks until the next call.
    void UpdateAllYondelEquipmentStatuses();
    bool IsEquipmentParts(std::uint32_t serial) const;
    /// Tells the server how strong the yondel is with all that it wears.
    static void SendYondelStatus();

    /// Whether any part or facility evolves at the moment, or this one.
    bool IsReinforceYondelParts() const;
    bool IsReinForceYondelParts(std::uint32_t serial) const;
    struct EvolutionNeeds {
        std::function<void(const EvolutionCostData&)> onNeedCrystal;
        std::function<void(const EvolutionCostData&, const StackItem&, std::uint32_t owned)> onNeedStackItem;
        /// The part that would be used, with serial 0 when there is none; a favourite if one of them would have to go.
        std::function<void(const EvolutionCostData&, const YondelPartsData&, std::uint32_t candidateCount,
            std::uint32_t chosenSerial, bool takesFavourite)>
            onNeedYondelPart;
    };
    /// Whether the player has what the evolution of a part costs, and each thing that it costs. Parts that the yondel
    /// wears aren't used, nor is the one that evolves.
    bool IsCanEvolutionYondelParts(
        std::uint32_t evolutionCostCode, std::uint32_t serial, const EvolutionNeeds& needs = {}) const;

    static void RequestYondelPartsFavorite(const YondelPartsInventoryInfo& part, bool isFavorite);
    Event<std::uint32_t /*serial*/> OnUpdateYondelPartsFavorite;

    static void SendRequestYondelPartsDismantle(const YondelPartsInventoryInfo& part);
    Event<> OnYondelPartsDismantleComplete; // or not, the player has been told
    /// Of the parts that a dismantling gives: so many the player had before.
    std::uint32_t DismantlingPartsHaveCount = 0;

    void OnUpdateYondelCover(UserFlagCategory& category);
    void OnResponseYondelPartsFavorite(const A2C_response_set_yondel_parts_favorite& reply);
    void OnResponceYondelPartsDismantle(const A2C_response_dismantle_yondelparts& reply);

protected:
    ~YondelInventory() = default;
    void UpdateYondelParts(const std::vector<yondel_parts_struct>& infos, Notices& notices);
    void DeleteYondelParts(std::uint32_t serial, std::uint64_t itemCode, Notices& notices);
    /// A body that is known already stays as it is.
    void UpdateYondelBody(const item_struct& item);

    YondelBodyRecords bodies;
    YondelPartsRecords parts;
    YondelCoverRecords covers;

private:
    void CountParts();
};

} // namespace yondel
