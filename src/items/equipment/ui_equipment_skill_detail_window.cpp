/*
 * Hands one item code to three views, one for the item and two for skills that differ by a flag,
 * and plays the closing sound before the base class closes.
 */
#include "items/equipment/ui_equipment_skill_detail_window.h"

#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "shop/lottery/equipment_prize_views.h"

namespace yondel {

UIEquipmentSkillDetailWindow::UIEquipmentSkillDetailWindow() = default;

void UIEquipmentSkillDetailWindow::SetUp(std::uint64_t itemCode)
{
    equipInfo->SetUp(itemCode);
    normalSkillInfo->SetUp(itemCode, false);
    equipSkillInfo->SetUp(itemCode, true);
}

void UIEquipmentSkillDetailWindow::Close()
{
    SoundManager::OneShotSE(Sound::SEID::WindowClose);
    FieldWindow::Close();
}

} // namespace yondel
