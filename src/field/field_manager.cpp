/*
 * Answers from the player's field data whether there is a main body, which is the case when its
 * serial isn't 0.
 */
#include "field/field_manager.h"

#include "field/self_player_field_data.h"

#include "engine/log.h"

namespace yondel {

bool FieldManager::HasYondel()
{
    // The checks run from left to right, so a missing manager or a missing Self gives false before
    // anything is read through it.
    return GetInstance() && GetInstance()->Self && GetInstance()->Self->YondelInfo.main_body_serial != 0;
}

Row<LeaderSkillData> FieldManager::ActiveLeaderSkill() const { NOT_BUILT_YET(nullptr); }
bool FieldManager::CanUseLeaderSkill() const { NOT_BUILT_YET(false); }
void FieldManager::SendBlockRectTouch(const BlockManager::RectInfo&) { NOT_BUILT_YET(); }
std::uint32_t FieldManager::GetNearYondelPost() const { NOT_BUILT_YET(0); }
bool FieldManager::IsInFishingMode() const { NOT_BUILT_YET(false); }
void FieldManager::ForceSelfMoveStop(bool) { NOT_BUILT_YET(); }
void FieldManager::PauseSelf(bool) { NOT_BUILT_YET(); }
void FieldManager::OnClearGameCaches() { NOT_BUILT_YET(); }
void FieldManager::InitializeManager() { NOT_BUILT_YET(); }
void FieldManager::OnUpdate() { NOT_BUILT_YET(); }
void FieldManager::FinalizeManager() { NOT_BUILT_YET(); }

} // namespace yondel
