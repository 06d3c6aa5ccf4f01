#include "story/quests/ui_quest_reward_detail_window.h"

#include "engine/log.h"

namespace yondel {

void UIQuestRewardDetailWindow::Setup(const IYondelItemData&, std::uint32_t, bool) { NOT_BUILT_YET(); }

} // namespace yondel
