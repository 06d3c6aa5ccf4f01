#pragma once
#include "core/common.h"
#include "protocol/enums.h"

#include "core/shared.h"
#include "engine/event.h"
#include "masterdata/records.h"
#include "net/hearing.h"
#include "protocol/items_forward.h"
#include "protocol/structs.h"

#include <map>
#include <optional>

namespace yondel {

class OtherItemInventoryInfo;
using FacilityEffect = enum_yondelfacility_effect_type::type;

/// The combined effects of the facilities installed on the yondel. Their list is part of the player's field data;
/// facilities unknown to the inventory or the master data are ignored.
class YondelFacilityInstallModel : public ListeningModel {
public:
    static YondelFacilityInstallModel& Get() { return GetModel<YondelFacilityInstallModel>(); }

    using Facilities = std::vector<Row<YondelFacilityData>>;
    using Installed = std::vector<yondel_facility_struct>;

    // Owned facilities, installed or stored.
    static Shared<OtherItemInventoryInfo> GetFacilityInfo(std::uint32_t serial);
    static Row<YondelFacilityData> GetFacilityData(std::uint64_t code);
    static Row<YondelFacilityData> DataOfSerial(std::uint32_t serial);
    static std::vector<Shared<OtherItemInventoryInfo>> GetFacilityInventory();
    static bool HasFacility(FacilityEffect effect);

    // Installed facilities in the server's order; empty before the player has entered the field.
    static Installed GetInstalledFacilityList();
    static Installed GetInstalledFacilityListByType(FacilityEffect effect);
    static Facilities GetInstalledFacilityDataList();
    static Row<YondelFacilityData> GetInstalledFacilityData(FacilityEffect effect);
    static Row<YondelFacilityData> GetInstalledFacilityDataFromBaseCode(std::uint64_t baseCode);
    /// None until the facilities are known.
    static std::optional<std::vector<std::uint32_t>> GetInstalledFacilitySerial(FacilityEffect effect);

    // Features that the facilities unlock. If several have the same effect, the last one counts.
    bool IsWarpFacility() const { return Has(Effect::world_map); }
    /// 0 without such a facility.
    std::uint32_t WarpFacilityLevel() const { return LevelOf(Effect::world_map).value_or(0); }
    bool IsEnableAutopilot() const;
    bool IsLotteryFacility() const { return Has(Effect::pull_lottery); }
    std::optional<std::uint32_t> UnlockEquipmentLevel() const { return ValueOf(Effect::unlock_equipment_level); }
    std::uint32_t AddRedemptionRuneRate() const;
    std::optional<std::uint32_t> EquipmentProductFacilityLevel() const { return LevelOf(Effect::product_equipment); }
    std::optional<std::uint32_t> UnlockSkillLevel() const { return ValueOf(Effect::unlock_skill_level); }
    std::optional<std::uint32_t> AccessoryFactoryLevel() const { return LevelOf(Effect::accessory_factory); }
    std::optional<std::uint32_t> AnimaEnhanceFacilityLevel() const { return LevelOf(Effect::anima_enhance_character); }
    bool MonsterWarehouse() const { return Has(Effect::monster_warehouse_expansion); }
    bool RecycleMonster() const { return Has(Effect::recycle_monster); }
    std::optional<bool> ItemSynthesis() const { return Has(Effect::item_synthesis); }
    std::optional<bool> ItemEquipmentSynthesis() const { return Has(Effect::recycle_equipment); }
    std::optional<bool> YondelPartsSynthesis() const { return Has(Effect::recycle_yondelparts); }
    std::optional<bool> AnimaSynthesis() const { return Has(Effect::recycle_anima); }
    std::optional<bool> YondelShop() const { return Has(Effect::yondel_shop); }
    std::optional<bool> EquipmentLimitBreak() const { return Has(Effect::weapon_training); }
    std::map<FacilityEffect, std::vector<int>> InstalledEffectTypeLevel() const;

    // Additional storage beyond the default.
    std::uint32_t GoldWarehousExpansion() const { return SumOf(Effect::gold_warehouse_expansion); }
    std::uint32_t CrystalWarehousExpansion() const { return SumOf(Effect::crystal_warehouse_expansion); }
    std::uint32_t ManaWarehousExpansion() const { return SumOf(Effect::mana_warehouse_expansion); }
    std::uint32_t MaterialWarehousExpansion() const { return SumOf(Effect::material_warehouse_expansion); }
    std::uint32_t MonsterWarehousExpansion() const { return SumOf(Effect::monster_warehouse_expansion); }
    std::uint32_t WeaponWarehousExpansion() const { return SumOf(Effect::weapon_warehouse_expansion); }

    /// The facilities that produce and store one currency, highest level first.
    struct Production {
        std::uint32_t collectionPerHour = 0;
        Facilities diggings, warehouses;
    };
    Production Gold() const { return ProductionOf(Effect::gold_digging_expansion, Effect::gold_warehouse_expansion); }
    Production Mana() const { return ProductionOf(Effect::mana_digging_expansion, Effect::mana_warehouse_expansion); }
    Production Crystal() const
    {
        return ProductionOf(Effect::crystal_digging_expansion, Effect::crystal_warehouse_expansion);
    }
    /// Whether the yondel has several diggings for gold, or several for crystal.
    bool HasSeveralDiggings() const;

    // Placing and storing facilities. The requests return whether they could be sent.
    static setting_yondel_facility_struct ConvSetting(
        bool attach, std::uint32_t serial, std::uint32_t floor, std::uint32_t x, std::uint32_t z, float rotation);
    static bool RequestSetFacility(const std::vector<setting_yondel_facility_struct>& settings);
    static bool RequestSetFacility(
        bool attach, std::uint32_t serial, std::uint32_t floor, std::uint32_t x, std::uint32_t z, float rotation);
    static bool RequestReplaceFacility(std::uint32_t beforeSerial, std::uint32_t afterSerial, std::uint32_t floor,
        std::uint32_t x, std::uint32_t z, float rotation);
    /// Raised after each answer, also after a refusal.
    Event<> OnUpdateYondelFacilitySet;
    // Used by tutorials.
    Event<> OnSmithingFacilityInstalled, OnLotteryFacilityInstalled, OnEquipStrengtheningFacilityInstalled,
        OnSkillStrengtheningFacilityInstalled, OnSecondPumpFacilityInstalled;

    // Collecting gold and crystal.
    /// Collects from all diggings that are ready. The player is told if a currency's storage is full.
    void RequestLumpCollect();
    static void RequestReceiveEvent(const std::vector<std::uint32_t>& serials);
    Event<> OnSendRequestLumpCollect;
    /// The server time from which on something can be collected.
    static std::uint64_t CollectableAt(const yondel_facility_struct& digging);
    /// Whether the storage for this digging's currency is full.
    static bool IsFull(FacilityEffect digging);
    static void WarnOfFull(bool gold, bool crystal);

    void OnUpdateSelfYondel(const field_self_yondel_information_struct& info);
    /// Called when the facilities have changed.
    void Refresh();
    /// Reports the yondel's battle power to the server if it has changed.
    void UpdateYondelBp();
    Event<YondelFacilityInstallModel&> OnUpdateFacilityInstall, OnUpdateSelfYondelInfo;
    /// Raised when the effects have been recomputed, which happens at their first use after a change.
    Event<> OnUpdateYondelFacilityInstallFlag;

    std::uint32_t YondelExp = 0, BattlePower = 0;
    /// The floor that the editor showed last.
    std::optional<std::uint32_t> SavedFloorNumber;

private:
    using Effect = FacilityEffect;
    using ByEffect = std::map<Effect, Facilities>;

    void Listen() override;
    void A2C_responce_set_yondel_facility(const A2C_response_set_yondel_facility& reply);
    void OnFirstInstalled(const YondelFacilityData& data, bool isAlone);
    void FacilityTutorialCheck(const YondelFacilityData& data, bool isAlone);

    const ByEffect& UpdateFlag() const;
    const Facilities& With(Effect effect) const;
    bool Has(Effect effect) const { return !With(effect).empty(); }
    std::optional<std::uint32_t> LevelOf(Effect effect) const;
    std::optional<std::uint32_t> ValueOf(Effect effect) const;
    std::uint32_t SumOf(Effect effect) const;
    Production ProductionOf(Effect digging, Effect warehouse) const;

    mutable ByEffect byEffect;
    mutable bool flagUpdate = true;
};

} // namespace yondel
