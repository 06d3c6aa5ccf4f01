#pragma once
#include "core/yondel_behaviour.h"
#include "story/quest_model.h"

namespace yondel {

/// A line that says for a moment what to do next.
class UIFieldQuestObjective : public YondelBehaviour {
public:
    void SetObjective(const std::string& text);
};

/// Celebrates a quest, and shows its rewards.
class UIFieldQuestClearNotification : public YondelBehaviour {
public:
    void Play(const Shared<QuestInfo>& info, std::optional<float> selectLimitTime, std::function<void()> finish);
    void Close();
};

} // namespace yondel
