#pragma once
#include "yondel/parts/ui_yondel_object_parts_info.h"

namespace yondel {

class UIEvolutionRemainingTime;
class YondelPartsInventoryInfo;

/// Shown above a part: the remaining time of its upgrade.
class UIYondelPartsEvolutionInfo : public UIYondelObjectPartsInfo {
public:
    UIYondelPartsEvolutionInfo();
    /// `onEvolving` is called immediately if the part is still being upgraded.
    void Set(const YondelPartsInventoryInfo& part, const std::function<void()>& onEvolving);
    std::function<void()> evolutionComplete; // called once

private:
    Field<Ref<UIEvolutionRemainingTime>> evolutionDisplay{"evolutionDisplay"};
};

} // namespace yondel
