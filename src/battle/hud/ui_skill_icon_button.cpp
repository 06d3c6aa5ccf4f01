#include "battle/hud/ui_skill_icon_button.h"

#include "engine/log.h"

namespace yondel {

void UISkillIconButton::SetUp(std::uint64_t, Ref<UIScrollView>, bool, bool) { NOT_BUILT_YET(); }

} // namespace yondel
