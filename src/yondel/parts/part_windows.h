#pragma once
#include "masterdata/records.h"
#include "ui/window/window_base.h"
#include "yondel/parts/ui_yondel_object_parts_info.h"

namespace yondel {

class FacilityObjectData;
class YondelPartsInventoryInfo;

/// Asks whether a part or a facility is to be built up.
class UIYondelPartsEvolutionConfirmation : public WindowBase {
public:
    void Set(std::uint32_t serial, std::uint64_t itemCode, bool isEquip);
};

/// What a facility does.
class UIYondelPartsInfo : public WindowBase {
public:
    void Set(std::uint64_t itemCode, bool isEquip);
};

/// How strong the yondel is.
class UIYondelBodyInfo : public WindowBase {
public:
    void Set(
        Row<YondelTableData> body, Row<YondelLevelTableData> level, const std::vector<Row<YondelPartsData>>& parts);
};

/// The menu of a part or a facility that is at work.
class UIYondelPartsReinforcedMenu : public YondelBehaviour {
public:
    void Set(std::uint32_t serial, Row<YondelFacilityData> data, bool isEquipped, std::uint64_t completeTime,
        FacilityObjectData& facility);
};

/// Over a part: how long its build-up will take.
class UIYondelPartsEvolutionInfo : public UIYondelObjectPartsInfo {
public:
    void Set(const YondelPartsInventoryInfo& part, const std::function<void()>& onEvolving);
    std::function<void()> evolutionComplete = nullptr;
};

} // namespace yondel
