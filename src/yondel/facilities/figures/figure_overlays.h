#pragma once
#include "core/shared.h"
#include "masterdata/records.h"
#include "ui/forward.h"
#include "yondel/parts/ui_yondel_object_parts_info.h"

namespace yondel {

enum class NpcType { QuestNpc, EventNpc, NormalNpc, BeastFloorNpc };

/// Shown above a character on the floor: a mark if the character has something to tell, or a beast's name.
class UIYondelFacilityNpcInfo final : public UIYondelObjectPartsInfo {
public:
    UIYondelFacilityNpcInfo();
    void Set(Row<CharacterData> character, NpcType type);
    void SetBeast(const std::string& name);
    void OnUpdate() override;

private:
    /// Without a mark, the balloon is hidden.
    void ShowBalloon(const Ref<SceneObject>& mark);

    Field<Ref<SceneObject>> balloon{"balloon"}, storySprite{"storySprite"}, crossStorySprite{"crossStorySprite"},
        anniversarySprite{"anniversarySprite"};
    Field<Ref<UILabel>> nameLabel{"nameLabel"};
    Field<float> updateSpan{"updateSpan", 1};
    Row<CharacterData> hero; // the hero whose offers the balloon shows
    float timeElapsed = 0;
};

/// Shows one of its messages at intervals.
class UIYondelFacilitySpeechBalloon final : public UIYondelObjectPartsInfo {
public:
    UIYondelFacilitySpeechBalloon();
    void SetMessage(std::vector<std::string> newMessages) { messages = std::move(newMessages); }
    void Show(bool show);
    void OnEnable() override { Show(true); }

private:
    Routine Speech();

    Field<Ref<SceneObject>> speechBalloonObject{"speechBalloonObject"};
    Field<Ref<UILabel>> messageText{"messageText"};
    Field<float> speechBalloonCloseTime{"speechBalloonCloseTime", 5}, speechBalloonOpneTime{"speechBalloonOpneTime", 5};
    std::vector<std::string> messages;
    Running speech;
};

/// Shown above a guide who has a recommendation.
class UIYondelFacilityRecommendationInfo final : public UIYondelObjectPartsInfo {
public:
    void Show(bool show);
    /// `active` means that the guide is leading the player to what is recommended.
    void SetState(bool active);

private:
    Field<Ref<SceneObject>> notifyBalloonRootObject{"notifyBalloonRootObject"},
        enableRecommendationObject{"enableRecommendationObject"},
        activeRecommendationObject{"activeRecommendationObject"};
};

} // namespace yondel
