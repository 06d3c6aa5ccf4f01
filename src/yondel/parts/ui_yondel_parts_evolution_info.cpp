/*
 * Shows the remaining upgrade time of a part and passes on its completion.
 */
#include "yondel/parts/ui_yondel_parts_evolution_info.h"

#include "characters/growth/ui_evolution_infomation.h"
#include "yondel/parts/yondel_inventory_info.h"

namespace yondel {

UIYondelPartsEvolutionInfo::UIYondelPartsEvolutionInfo() = default;

void UIYondelPartsEvolutionInfo::Set(const YondelPartsInventoryInfo& part, const std::function<void()>& onEvolving)
{
    evolutionDisplay->object.SetActive(part.EvolutionExpirdAt != 0);
    // Cleared first, so that a reused display can't report completion for the part it showed
    // before.
    evolutionDisplay->evolutionComplete = nullptr;
    if (part.EvolutionExpirdAt == 0) return;
    evolutionDisplay->Set(part.EvolutionExpirdAt, part.Data()->evolutionTime);
    if (evolutionDisplay->IsComplete()) return;
    SafeInvoke(onEvolving);
    // The callback is emptied before it runs, so it may set a new one.
    evolutionDisplay->evolutionComplete = [this] { SafeInvoke(std::exchange(evolutionComplete, nullptr)); };
}

} // namespace yondel
