#pragma once
#include "core/common.h"
#include "core/shared.h"
#include "masterdata/records.h"
#include "protocol/structs_forward.h"

#include "engine/math.h"

#include <map>

namespace yondel {

/// A yondel part and its data for battles.
struct YondelBattlePartExtendData {
    Row<masterdata::YondelPartsData> YondelPartData;
    Row<masterdata::YondelBattlePartsData> YondelBattlePartData;
    Row<masterdata::YondelBattleSkillData> YondelBattleSkillData; // only for weapons
    bool IsRoleAndSlotAvailable(YondelBattleRole role, YondelBattleYondelPartsSlot slot) const;
};

/// An owned part that can be used in battles.
struct YondelBattlePartExtendInventoryInfo {
    std::uint32_t Serial = 0;
    Shared<YondelBattlePartExtendData> ExtendData;
};

struct YondelBattleBodyExtendData {
    Row<masterdata::YondelTableData> YondelTableData;
    Row<masterdata::YondelBattleBodyData> YondelBattleBodyData;
};

/// An owned body that can be used in battles.
struct YondelBattleBodyExtendInventoryInfo {
    std::uint32_t Serial = 0;
    YondelBattleBodyExtendData ExtendData;
};

/// A base, which determines the yondel's role. All players have all bases.
struct YondelBattleBaseExtendInfo {
    Row<YondelBattleRoleData> RoleData;
};

/// One slot of a preset.
class YondelBattlePartExtendSetInfo {
public:
    explicit YondelBattlePartExtendSetInfo(YondelBattleYondelPartsSlot slot);

    std::uint32_t Serial = 0; // 0: empty
    YondelBattleYondelPartsSlot Slot{};
    YondelBattlePartSlotPos SlotPos{};
    Shared<YondelBattlePartExtendData> ExtendData;
    std::string BoneName;
    Vec3 CurrentSlotPositionOffset, CurrentSlotRotation; // the rotation in Euler angles

    void Clear();
    void Setup(std::uint32_t serial, YondelBattleYondelPartsSlot slot, Shared<YondelBattlePartExtendData> extendData);
    void UpdateSlot(YondelBattleYondelPartsSlot slot);
    void UpdateBoneName(std::string boneName) { BoneName = std::move(boneName); }
    /// Does nothing for weapons, which keep the place of their mount.
    void UpdateCustomerOffset(Vec3 offset);
    void UpdateCustomerRotate(Vec3 rotEuler) { CurrentSlotRotation = rotEuler; }
    bool IsEmpty() const { return Serial == 0; }
    void UpdateExtendData();
};

/// One preset of the player's equipment for yondel battles.
class YondelBattlePresetInfo {
public:
    YondelBattlePresetInfo() { Clear(); }

    std::uint32_t PresetSlot = 0;
    std::string PresetName;
    std::uint64_t YondelBaseCode = 0, YondelBodyCode = 0;
    Row<YondelBattleRoleData> RoleData;
    std::map<YondelBattleYondelPartsSlot, Shared<YondelBattlePartExtendSetInfo>> EquipSetDataDict;

    void Clear();
    void Setup(const yondelbattle_equipment_preset_struct& preset);
    yondelbattle_equipment_preset_struct ConverToPresetStruct() const;
    Shared<YondelBattlePresetInfo> DeepCopy(bool removeAllEquipment) const;
    bool IsPresetEmpty() const { return YondelBodyCode == 0 || YondelBaseCode == 0; }
    void UpdateYondelBaseCode(std::uint64_t baseCode);
    void UpdateYondelBodyCode(std::uint64_t bodyCode) { YondelBodyCode = bodyCode; }
    void UpdatePartsExtendData();
    void UpdateEquipLoadDataSlot(
        YondelBattleYondelPartsSlot slot, const Shared<YondelBattlePartExtendSetInfo>& setInfo);
    /// Adds an empty record if the slot is missing.
    Shared<YondelBattlePartExtendSetInfo> FindEquipLoadDataBySlot(YondelBattleYondelPartsSlot slot);
};

} // namespace yondel
