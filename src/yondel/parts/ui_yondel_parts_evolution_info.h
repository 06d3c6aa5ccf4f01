#pragma once
#include "yondel/parts/ui_yondel_object_parts_info.h"

namespace yondel {

class UIEvolutionRemainingTime;
class YondelPartsInventoryInfo;

/// Over a part: how long its build-up will take.
class UIYondelPartsEvolutionInfo : public UIYondelObjectPartsInfo {
public:
    UIYondelPartsEvolutionInfo();
    /// `onEvolving` is called at once when the part is still being built up.
    void Set(const YondelPartsInventoryInfo& part, const std::function<void()>& onEvolving);
    std::function<void()> evolutionComplete; // once

private:
    Field<Ref<UIEvolutionRemainingTime>> evolutionDisplay{"evolutionDisplay"};
};

} // namespace yondel
