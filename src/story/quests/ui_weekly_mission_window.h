/*
 * Declares the weekly mission list, whose window extends the quest detail window and takes the
 * selected quest, questInfo, from it. A cell gets its data and a tap callback through SetUp and
 * knows nothing of the window, which alone decides what a tap does.
 */
#pragma once
#include "story/quests/ui_quest_detail_window.h"
#include "ui/widget/carousel_list.h"

namespace yondel {

class UIRemainingTime;

class UIWeeklyMissionCell : public YondelBehaviour {
public:
    void SetUp(const QuestInfo& info, bool isSelected, std::function<void()> onClickDetail);
    void OnClickDetail() { SafeInvoke(onClickDetailEvent); }

private:
    Field<Ref<UILabel>> questNameLabel{"questNameLabel"}, levelLabel{"levelLabel"},
        untilNextLevelLabel{"untilNextLevelLabel"};
    Field<Ref<SceneObject>> clearedFilterRoot{"clearedFilterRoot"}, selectedFrameRoot{"selectedFrameRoot"};
    // May be unset: SetUp then leaves out the remaining time.
    Field<Ref<UIRemainingTime>> remainingTime{"remainingTime"};
    Field<Ref<UISprite>> backGroundSprite{"backGroundSprite"};
    Handlers<&UIWeeklyMissionCell::OnClickDetail> handlers;
    std::function<void()> onClickDetailEvent;
};

/// Lists the weekly missions beside the details of the selected one.
class UIWeeklyMissionWindow : public UIQuestDetailWindow {
public:
    void Setup();
    void OnClickActiveButton() override;
    // 0 means that no mission is selected, so callers must not look it up as a quest code.
    std::uint32_t currentSelectedQuestCode() const { return questInfo ? questInfo->Code() : 0; }

private:
    void ShowMission(const Shared<QuestInfo>& info);

    Field<Ref<CarouselTableView>> missionTableView{"missionTableView"};
    Field<Template<UIWeeklyMissionCell>> missionCell{"missionCell"};
    Field<Ref<SceneObject>> detailRoot{"detailRoot"}, noMissionLabel{"noMissionLabel"};
    CarouselList<UIWeeklyMissionCell, Shared<QuestInfo>> missions;
};

} // namespace yondel
