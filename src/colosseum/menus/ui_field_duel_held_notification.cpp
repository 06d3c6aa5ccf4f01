/*
 * Each function here consists of NOT_BUILT_YET alone. The seconds stay unread, and IsActiving
 * passes false to the macro.
 */
#include "colosseum/menus/ui_field_duel_held_notification.h"

#include "engine/log.h"

namespace yondel {

void UIFieldDuelHeldNotification::ReserveDuelTime(int) { NOT_BUILT_YET(); }
void UIFieldDuelHeldNotification::ReserveFeedDuelTime(int) { NOT_BUILT_YET(); }
bool UIFieldDuelHeldNotification::IsActiving() const { NOT_BUILT_YET(false); }
void UIFieldDuelHeldNotification::Close() { NOT_BUILT_YET(); }

} // namespace yondel
