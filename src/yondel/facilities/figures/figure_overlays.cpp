/*
 * Switches the widgets that float above figures on the floor. A character's overlay gets its first
 * state from Set or SetBeast, and for a normal character OnUpdate then checks at intervals which
 * mark applies. The speech balloon runs a routine that alternates between a hidden pause and a
 * randomly chosen message.
 */
#include "yondel/facilities/figures/figure_overlays.h"

#include "ui/widget/ui_text_analysis.h"
#include "ui/widgets.h"
#include "yondel/facilities/figures/floor_figure.h"
#include "yondel/facilities/figures/npc_cast.h"

namespace yondel {

UIYondelFacilityNpcInfo::UIYondelFacilityNpcInfo() = default;

void UIYondelFacilityNpcInfo::Set(Row<CharacterData> character, NpcType type)
{
    // `hero` also acts as the switch for OnUpdate: the other types have none, so their story mark
    // stays.
    hero = type == NpcType::NormalNpc ? character : nullptr;
    UIUtility::SetActive(nameLabel, false);
    ShowBalloon(type == NpcType::NormalNpc ? Ref<SceneObject>() : Ref<SceneObject>(storySprite));
}

void UIYondelFacilityNpcInfo::SetBeast(const std::string& name)
{
    hero = nullptr;
    ShowBalloon(nullptr);
    UIUtility::SetActive(nameLabel, true);
    UIUtility::SetLabelText(nameLabel, name);
}

void UIYondelFacilityNpcInfo::ShowBalloon(const Ref<SceneObject>& mark)
{
    UIUtility::SetActive(balloon, bool(mark));
    const Ref<SceneObject> marks[] = {storySprite, crossStorySprite, anniversarySprite};
    for (const auto& one : marks) UIUtility::SetActive(one, one == mark);
}

void UIYondelFacilityNpcInfo::OnUpdate()
{
    if (!hero || (timeElapsed += object.GetScene().time.delta) < updateSpan) return;
    timeElapsed = 0;
    // An anniversary takes precedence when a cross story is available too.
    if (HasAnniversaryEvent(*hero)) return ShowBalloon(anniversarySprite);
    if (HasCrossStoryNow(*hero)) return ShowBalloon(crossStorySprite);
    ShowBalloon(nullptr);
}

UIYondelFacilitySpeechBalloon::UIYondelFacilitySpeechBalloon() = default;

void UIYondelFacilitySpeechBalloon::Show(bool show)
{
    // Stopping the old routine prevents two from running at once. It may have left the balloon
    // open, hence the hiding below.
    speech.Stop();
    UIUtility::SetActive(speechBalloonObject, false);
    if (show && ActiveAndEnabled()) speech = StartRoutine(Speech());
}

Routine UIYondelFacilitySpeechBalloon::Speech()
{
    while (!messages.empty()) {
        co_await Seconds(speechBalloonCloseTime);
        // SetMessage may have emptied the list during the pause, and the upper bound below would
        // then be -1. Once the routine has ended, new messages need another Show.
        if (messages.empty()) break;
        const auto chosen = static_cast<std::size_t>(UIUtility::Random(0, static_cast<int>(messages.size()) - 1));
        UIUtility::SetLabelText(messageText, UITextAnalysis::Analysis(messages[chosen]));
        UIUtility::SetActive(speechBalloonObject, true);
        Bounce(speechBalloonObject, 0.3f);
        co_await Seconds(speechBalloonOpneTime);
        UIUtility::SetActive(speechBalloonObject, false);
    }
}

void UIYondelFacilityRecommendationInfo::Show(bool show) { UIUtility::SetActive(notifyBalloonRootObject, show); }

void UIYondelFacilityRecommendationInfo::SetState(bool active)
{
    UIUtility::SetActive(enableRecommendationObject, !active);
    UIUtility::SetActive(activeRecommendationObject, active);
}

} // namespace yondel
