#include "story/quests/field_quest_notices.h"

#include "engine/log.h"

namespace yondel {

void UIFieldQuestObjective::SetObjective(const std::string&) { NOT_BUILT_YET(); }
void UIFieldQuestClearNotification::Play(const Shared<QuestInfo>&, std::optional<float>, std::function<void()>)
{
    NOT_BUILT_YET();
}
void UIFieldQuestClearNotification::Close() { NOT_BUILT_YET(); }

} // namespace yondel
