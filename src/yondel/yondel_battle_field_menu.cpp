/*
 * Gives the menu's wheel calls and the map's conversions their base bodies, each just a
 * NOT_BUILT_YET marker; the two conversions pass it a zero vector.
 */
#include "yondel/yondel_battle_field_menu.h"

#include "engine/log.h"

namespace yondel {

void YondelBattleFieldMenu::OpenStampMenu(bool) { NOT_BUILT_YET(); }
void YondelBattleFieldMenu::SendStamp(int) { NOT_BUILT_YET(); }
void YondelBattleFieldMenu::ForceSendMarker(int, Vec3) { NOT_BUILT_YET(); }
void YondelBattleFieldMenu::OnClickCloseStampMenuButton() { NOT_BUILT_YET(); }
Vec3 UIYondelBattleFieldMap::ScreenToWorld(Vec2) const { NOT_BUILT_YET(Vec3(0)); }
Vec3 UIYondelBattleFieldMap::CalculateObjectInfoLocalPosition(Vec3) const { NOT_BUILT_YET(Vec3(0)); }

} // namespace yondel
