#include "field/field_manager.h"

#include "engine/log.h"

namespace yondel {

void FieldManager::ForceSelfMoveStop(bool) { NOT_BUILT_YET(); }
void FieldManager::PauseSelf(bool) { NOT_BUILT_YET(); }
void FieldManager::OnClearGameCaches() { NOT_BUILT_YET(); }
void FieldManager::InitializeManager() { NOT_BUILT_YET(); }
void FieldManager::OnUpdate() { NOT_BUILT_YET(); }
void FieldManager::FinalizeManager() { NOT_BUILT_YET(); }

} // namespace yondel
