/*
 * Defines entry points of the quest windows with bodies that only invoke NOT_BUILT_YET, so offer
 * and clear arguments go unused.
 */
#include "story/quests/quest_windows.h"

#include "engine/log.h"

namespace yondel {
void UIQuestWindow::OpenAtMemories() { NOT_BUILT_YET(); }
void UIQuestProgressNotificationWindow::Activate() { NOT_BUILT_YET(); }
void UIQuestOrderWindow::ShowOffer(const QuestOffer&) { NOT_BUILT_YET(); }
void UIQuestRewardWindow::Show(const QuestClear&) { NOT_BUILT_YET(); }
void UIQuestWindow::ShowEventQuests() { NOT_BUILT_YET(); }

} // namespace yondel
