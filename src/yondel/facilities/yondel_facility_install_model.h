#pragma once
#include "core/common.h"

#include "engine/event.h"
#include "masterdata/records.h"
#include "protocol/structs.h"

#include "protocol/structs.h"
#include <optional>

namespace yondel {

/// What the facilities that stand on the yondel give.
class YondelFacilityInstallModel : public Model {
public:
    static YondelFacilityInstallModel& Get() { return GetModel<YondelFacilityInstallModel>(); }
    // Room beyond what everybody has.
    std::uint32_t GoldWarehousExpansion() const;
    std::uint32_t CrystalWarehousExpansion() const;
    std::uint32_t MaterialWarehousExpansion() const;
    std::uint32_t MonsterWarehousExpansion() const;
    std::uint32_t WeaponWarehousExpansion() const;
    /// 0 without one.
    std::uint32_t WarpFacilityLevel() const;
    /// Whether equipment can be taken beyond its limit; none before it is known.
    std::optional<bool> EquipmentLimitBreak() const;
    /// None without a facility for upgrading skills.
    std::optional<std::uint32_t> UnlockSkillLevel() const;
    /// Of the first that has this effect; none when there is none.
    Row<YondelFacilityData> GetInstalledFacilityData(enum_yondelfacility_effect_type::type effect) const;
    /// None before the facilities are known.
    std::optional<std::vector<std::uint32_t>> GetInstalledFacilitySerial(
        enum_yondelfacility_effect_type::type effect) const;
    /// The facilities have changed.
    void Refresh();
    std::uint32_t YondelExp = 0;
    void OnUpdateSelfYondel(const field_self_yondel_information_struct& info);
    Event<YondelFacilityInstallModel&> OnUpdateFacilityInstall;
    bool IsLotteryFacility() const;
    Event<> OnSendRequestLumpCollect;
    std::vector<yondel_facility_struct> GetInstalledFacilityList() const;
    using Facilities = std::vector<Row<YondelFacilityData>>;
    /// What makes and what keeps one currency.
    struct Production {
        std::uint32_t collectionPerHour = 0;
        Facilities diggings, warehouses;
    };
    Production Crystal;
    Production Gold;
    Production Mana;
};

} // namespace yondel
