#pragma once
#include "protocol/structs_forward.h"
#include "yondel/parts/yondel_parts_character.h"

#include "engine/math.h"

#include <map>

namespace yondel {

class YondelBattleBattleData;
class YondelBattlePartsFieldData;

/// A part that a yondel carries in a battle.
struct YondelBattleFieldPartInfo {
    using Slot = YondelBattleYondelPartsSlot;

    YondelBattleFieldPartInfo() = default;
    /// Takes an accessory's place from the server's record, and a weapon's from the master data.
    explicit YondelBattleFieldPartInfo(const yondelbattle_yondel_parts_struct& part);
    /// A part of an AI yondel.
    YondelBattleFieldPartInfo(Slot slot, std::uint64_t partCode);

    static bool IsWeaponSlot(Slot slot) { return slot >= Slot::Main_Weapon && slot <= Slot::Sub_Weapon; }

    std::uint64_t ItemCode = 0; // 0: unknown
    Row<masterdata::YondelPartsData> PartsData;
    Row<YondelBattlePartsData> YBPartsData;
    Slot CurrentSlot = Slot::None;
    YondelBattlePartSlotPos CurrentSlotPos{};
    // only used for accessories, which have no mount of their own
    std::string BoneName;
    Vec3 CurrentSlotPositionOffset{0}, CurrentSlotRotation{0}; // the rotation in Euler angles
};

/// One slot of a yondel in a battle, with the part in it.
class YondelBattleFieldPartCharacter final : public YondelPartsCharacter {
public:
    YondelBattleFieldPartInfo partInfo;
    bool IsEmpty() const { return !partInfo.YBPartsData; }
    Ref<YondelBattlePartsFieldData> fieldPartData; // none until the part has been created
    bool IsVisuable = false;

    void Setup(YondelBattleFieldPartInfo info) { partInfo = std::move(info); }
    Routine MakeYondelPart(Ref<YondelBattleBattleData> owner);
    void ShowPart(bool show);
    void Clear();
    /// The start point of the part's shots; none until it has been created.
    std::optional<Vec3> GetFirePos() const;
};

/// All slots of a yondel in a battle.
class YondelBattleFieldPartsController {
public:
    using Slot = YondelBattleYondelPartsSlot;
    explicit YondelBattleFieldPartsController(YondelBattleBattleData& battleData);

    void Setup(const std::vector<YondelBattleFieldPartInfo>& partInfoList);
    Routine MakeYondelParts();
    void ClearParts();
    void ShowSlot(Slot slot, bool show);
    /// None for Slot::None.
    YondelBattleFieldPartCharacter* GetPartCharacter(Slot slot);
    /// The yondel's own position for a slot without a part.
    Vec3 GetFirePos(Slot slot);
    void ForEachPart(const std::function<void(const YondelBattleFieldPartInfo&)>& visit) const;

private:
    Ref<YondelBattleBattleData> battleData;
    std::map<Slot, YondelBattleFieldPartCharacter> PartsCharacter;
};

} // namespace yondel
