#pragma once
#include "core/yondel_behaviour.h"
#include "field/effects/effect_handle.h"
#include "menus/notices/notification_manager.h"
#include "story/quests/quest_info.h"
#include "ui/forward.h"

namespace yondel {

/// The name of a quest that has been cleared, with its effect; then its rewards.
class UIFieldQuestClearNotification final : public YondelBehaviour {
public:
    void Play(
        const Shared<QuestInfo>& info, std::optional<float> selectlimittime, UINotificationManager::Finish finish);
    void Close();

private:
    void OnCreate() override { Close(); }
    void OnDisable() override { Close(); }
    Routine StartShow(Row<QuestData> quest);

    Field<Ref<SceneObject>> notice{"notice"};
    Field<Ref<UILabel>> questNameLabel{"questNameLabel"};
    EffectHandle effectCtrl;
    UINotificationManager::Finish finishNotice;
    Running showing;
};

/// What the server says that the player is to do now.
class UIFieldQuestObjective final : public YondelBehaviour {
public:
    /// Shows it for a while; an empty one takes it away.
    void SetObjective(const std::string& text);

private:
    void OnCreate() override { SetObjective(""); }
    void OnDisable() override { SetObjective(""); }

    Field<Ref<SceneObject>> notice{"notice"};
    Field<Ref<UILabel>> questObjectiveLabel{"questObjectiveLabel"};
    Running showing;
};

} // namespace yondel
