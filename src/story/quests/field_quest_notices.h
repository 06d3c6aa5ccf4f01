#pragma once
#include "core/yondel_behaviour.h"
#include "field/effects/effect_handle.h"
#include "menus/notices/notification_manager.h"
#include "story/quests/quest_info.h"
#include "ui/forward.h"

namespace yondel {

/// Announces a cleared quest with its name and effect, and then shows the rewards.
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

/// Shows what the player has to do now, as sent by the server.
class UIFieldQuestObjective final : public YondelBehaviour {
public:
    /// Shows the text for a while; an empty text removes it.
    void SetObjective(const std::string& text);

private:
    void OnCreate() override { SetObjective(""); }
    void OnDisable() override { SetObjective(""); }

    Field<Ref<SceneObject>> notice{"notice"};
    Field<Ref<UILabel>> questObjectiveLabel{"questObjectiveLabel"};
    Running showing;
};

} // namespace yondel
