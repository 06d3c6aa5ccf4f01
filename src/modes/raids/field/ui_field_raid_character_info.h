/*
 * A head-up element that reads its raid from RaidManager and keeps only a small record of what it
 * last displayed. The distance fields control how it fades, shrinks and shifts with the player's
 * distance; their defaults are given here.
 */
#pragma once
#include "field/objects/labels/head_up_label.h"
#include "modes/shared/countdown_label.h"

#include <any>

namespace yondel {

/// The name plate over a raid's boss while the boss can be fought. A tap opens the score board.
class UIFieldRaidCharacterInfo final : public HeadUpElement {
public:
    void OnClickDisplayScoreBoard();
    void OnActiveFinish();

private:
    void OnAppear() override;
    void SetUp() override;
    void Follow(float distance, Vec3 viewport) override;
    void Place(float distance);
    void ShowRaid();
    void OnFieldUIEvent(std::string_view event, const std::any& argument);
    Routine KeepAsking();

    Field<Ref<SceneObject>> ActionRootObject{"ActionRootObject"}, iconActive{"iconActive"},
        levelSyncSprite{"levelSyncSprite"}, noEnterSprite{"noEnterSprite"};
    Field<Ref<UIWidget>> rootWidget{"rootWidget"};
    Field<Ref<UILabel>> nameLabel{"nameLabel"}, remainTimeLabel{"remainTimeLabel"};
    Field<Ref<UIProgressBar>> coreHPBar{"coreHPBar"};
    Field<float> uiOffsetX{"m_uiOffsetX", 20}, uiOffsetY{"m_uiOffsetY", 55};
    // The plate is hidden from the first distance on, and has full size and opacity within the
    // second.
    Field<float> visibleDistance{"visibleDistance", 30}, visiablePerfectDistance{"visiablePerfectDistance", 15};
    Field<float> labelMinimumScale{"labelMinimumScale", 3}, labelScaleFactor{"labelScaleFactor", 4};
    Field<float> largeObjectAdjustDistance{"objectSize", 20}, spaceForCloseSize{"spaceForCloseSize", 1.5f};
    // Seconds between two requests for the raid's state.
    Field<float> updateTimeInterval{"updateTimeInterval", 10};
    Handlers<&UIFieldRaidCharacterInfo::OnClickDisplayScoreBoard, &UIFieldRaidCharacterInfo::OnActiveFinish> handlers;

    CountdownLabel timeLeft;
    // The raid and phase end now on display. ShowRaid compares them with the current ones to skip
    // needless work, and SetUp clears them.
    std::uint32_t shownRaidId = 0;
    std::uint64_t shownEnd = 0;
};

} // namespace yondel
