#pragma once
#include "core/shared.h"
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"

namespace yondel {

class CharacterInventoryInfo;

/// So many materials of one type.
struct EquipSmithingMaterialInfo {
    std::uint64_t MaterialType = 0;
    std::uint32_t Amount = 0;
};

/// What can be forged for one hero, and out of what.
struct EquipSmithingCharacterPositionInfo {
    explicit EquipSmithingCharacterPositionInfo(Row<CharacterData> characterData);
    explicit EquipSmithingCharacterPositionInfo(const Shared<CharacterInventoryInfo>& character);
    std::vector<EquipSmithingMaterialInfo> MaterialInfos;
};

class UIEquipSmithingSelectMaterialTypeCell : public YondelBehaviour {
public:
    void SetupBaseInfo(const EquipSmithingMaterialInfo& info);
};

} // namespace yondel
