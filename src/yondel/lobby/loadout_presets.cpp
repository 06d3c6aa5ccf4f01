#include "yondel/lobby/loadout_presets.h"

#include "protocol/yondel_battle.h"
#include "yondel/lobby/yondel_battle_model.h"

#include "engine/log.h"

namespace yondel {

void YondelBattlePresetInfo::Clear() { NOT_BUILT_YET(); }

Shared<YondelBattlePresetInfo> YondelBattleModel::CurrentYondelPreset() const { NOT_BUILT_YET({}); }
void YondelBattleModel::RequestSelfPreset() { NOT_BUILT_YET(); }
void YondelBattleModel::RequestChangePresetSlot(std::uint32_t) { NOT_BUILT_YET(); }
void YondelBattleModel::TakePresets(const std::vector<yondelbattle_equipment_preset_struct>&) { NOT_BUILT_YET(); }
void YondelBattleModel::OnPresets(const A2C_response_yondelbattle_preset&) { NOT_BUILT_YET(); }
void YondelBattleModel::OnPresetSaved(const A2C_response_yondelbattle_preset_save&) { NOT_BUILT_YET(); }
void YondelBattleModel::OnPresetInUse(const response_yondelbattle_change_usepresetslot&) { NOT_BUILT_YET(); }

} // namespace yondel
