#include "menus/field_menu/ui_fish_balloon.h"

#include "engine/log.h"

namespace yondel {

YondelObjectData* UIFishBalloon::Target() const { NOT_BUILT_YET(nullptr); }
void UIFishBalloon::SetTarget(YondelObjectData*) { NOT_BUILT_YET(); }
void UIFishBalloon::UpdateCharacter() { NOT_BUILT_YET(); }

} // namespace yondel
