/*
 * Declares a list cell that shows a character, or just an icon, level and name, and the component
 * that supplies the value of its stamina bar. A SetUp call fills the cell; badge, message and
 * status calls then change parts of it. Input leaves by two ways: onTap, which depends on the
 * toggle, and OnClickEvent, which doesn't.
 */
#pragma once
#include "core/shared.h"
#include "core/ui_utility.h"
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "protocol/structs.h"
#include "ui/forward.h"

#include "engine/event.h"

namespace yondel {

class CharacterInventoryInfo;

/// The stamina that a CharacterCell shows.
class CharacterStaminaMonitorComponent : public Component {
public:
    stamina_struct Stamina;
    // With both values 0 this is true, although NormalizedStamina gives 0.
    bool IsFull() const { return Stamina.stamina == Stamina.maxstamina; }
    float NormalizedStamina() const
    {
        // Stamina 30 of 120 gives 0.25. A maximum of 0 gives an empty bar instead of a division by
        // zero.
        return Stamina.maxstamina == 0 ? 0 : float(Stamina.stamina) / float(Stamina.maxstamina);
    }
};

/// A character with a short message, for lists in which characters are exchanged.
class CharacterCell : public YondelBehaviour {
public:
    using Character = Shared<CharacterInventoryInfo>;
    void SetUp(const Character& info, bool inParty, int toggleGroup = 0);
    void SetUp(const IconData& iconData, std::uint32_t level, const std::string& name);
    void SetUpFormationCharacter(const Character& info, bool inParty, bool isLeader);
    // Null until a variant of SetUp that takes a character has run; the variant with icon data
    // leaves it as it is.
    const Character& CharacterInfo() const { return characterInfo; }

    /// Also hides the leader icon.
    void ShowInPartyIcon(bool inParty);
    void ShowLeaderIcon(bool isLeader) { UIUtility::SetActive(leaderIcon, isLeader); }
    void ShowTrainingIcon(bool isTraining) { UIUtility::SetActive(trainingIcon, isTraining); }
    void SetRarity(int characterRarity);

    // Text badge and notification badge replace each other, as each update clears both first, so
    // the last call wins. Unless the cell is active and has a character and both controllers, the
    // updates change nothing.
    void UpdateNewBadge();
    void UpdateEvolvableBadge();
    void UpdateLimitBreakableBadge();
    void UpdateNotificationBadge(bool active);
    void ClearBadge();

    void ReplaceStatus() { ShowMessage(replaceLabel); }
    void DeleteStatus() { ShowMessage(removeLabel); }
    void CancelStatus() { ShowMessage(cancelLabel); }
    void ClearMessage() { ShowMessage(nullptr); }
    void DisabledStatus();
    void NormalStatus();
    void SetEffectivenessStatus(bool active);

    std::function<void(CharacterCell&)> onTap;
    Event<CharacterCell&> OnClickEvent;
    void OnIconTapped();
    void OnClickCell() { OnClickEvent(*this); }

private:
    void SetUpCharacter(const Character& info, bool inParty);
    bool CanShowBadges() const;
    void ShowTextBadge(const char* key, bool applies);
    void ShowMessage(const Ref<SceneObject>& message);

    Field<Ref<UIIcon>> characterIcon{"characterIcon"};
    Field<Ref<SceneObject>> inPartyIcon{"inPartyIcon"}, leaderIcon{"leaderIcon"}, trainingIcon{"trainingIcon"},
        replaceLabel{"replaceLabel"}, removeLabel{"removeLabel"}, cancelLabel{"cancelLabel"},
        disabledMask{"disabledMask"}, blockFilter{"blockFilter"}, mercenaryFrame{"mercenaryFrame"},
        legendFrame{"legendFrame"};
    Field<Ref<UILabel>> levelLabel{"levelLabel"}, nameLabel{"nameLabel"};
    Field<Ref<UITable>> rarityStarsTable{"rarityStarsTable"};
    Field<std::vector<Ref<UISprite>>> rarityStars{"rarityStars"};
    Field<Ref<UIToggle>> toggle{"toggle"};
    Field<Ref<UIProgressBar>> hpBar{"hpBar"}, staminaBar{"staminaBar"};
    Field<Ref<UIStringBadgeController>> newBadgeController{"newBadgeController"};
    Field<Ref<UINotificationBadgeController>> notificationBadgeController{"notificationBadgeController"};
    Handlers<&CharacterCell::OnIconTapped, &CharacterCell::OnClickCell> handlers;
    Character characterInfo;
    // While false, NormalStatus leaves the disabled mask on. Each SetUp makes it true again.
    bool isEffectiveness = true;
};

} // namespace yondel
