#pragma once
#include "battle/formations/battle_formation_team.h"
#include "battle/formations/formation_character_hp_data.h"
#include "core/ui_utility.h"
#include "ui/forward.h"

#include "engine/event.h"

namespace yondel {

class HoldPressButton;
class UIElementIcon;
class UIWarCharaEffectCountCell;

/// What a tap on a slot would do while the team is being edited.
enum class SlotMark { None, Join, Replace, Move, Cancel, Remove, Disabled };

/// One place of a team. Each call of SetUp resets the cell.
class UITeamFormationCell : public YondelBehaviour {
public:
    UITeamFormationCell(); // defined where the classes of its widgets are complete

    void SetUp(int index, const BattleFormationSlot& slot, bool isLeader, bool hidePlus);
    int Index = 0;
    BattleFormationSlot SlotInfo;
    Event<int> OnClickCellEvent;

    /// Disabled slots take no taps.
    void ShowStatus(SlotMark newMark);
    void SetupDisableMask(bool enable) { ShowStatus(enable ? SlotMark::Disabled : SlotMark::None); }
    void SetupFrontLabel(bool enable, const std::string& text);
    void LeaderStatus(bool isLeader);
    void ShowArrow(int arrowState);
    /// `rate` goes from 0 to 1.
    void SetupHp(float rate);
    void ShowNoHpMask(bool show) { UIUtility::SetActive(noHpObject, show); }
    void ShowBuffMask(bool show) { UIUtility::SetActive(buffEffectObject, show); }
    /// Shows the number of war effects on the character; 0 hides it.
    void ShowEffectCount(std::uint32_t count);
    void DisplayLevel(bool enable, std::uint32_t level, bool isMaxLevel);
    void DisplayElement(bool enable);
    void SetupEventStamina(const std::optional<FormationCharacterHpData::EnigmaUse>& use);
    /// Called for battles in which stamina doesn't matter.
    void StopUpdateStamina();
    /// Shows a text that rises over the slot and fades.
    void PlayFormationEffectAnimation(const std::string& text, float delay);

    void OnClickCell();
    void ShowCharacterInfo();

    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override { StopAnnouncing(); }

private:
    Routine UpdateStamina();
    Routine Announce(std::string text, float delay);
    void StopAnnouncing();

    Field<Ref<SceneObject>> character{"character"}, baseObject{"baseObject"}, spriteplusObject{"spriteplusObject"};
    Field<Ref<SceneObject>> joinLabel{"joinLabel"}, replaceLabel{"replaceLabel"}, moveLabel{"moveLabel"},
        cancelLabel{"cancelLabel"}, removeLabel{"removeLabel"}, disabledMask{"disabledMask"};
    Field<Ref<UIItemDataIcon>> uiIcon{"uiIcon"};
    Field<Ref<UILabel>> frontLabel{"frontLabel"}, eventStaminaLabel{"eventStaminaLabel"};
    Field<Ref<UISprite>> staminaStatusMask{"staminaStatusMask"}, mercenaryFrame{"mercenaryFrame"},
        legendFrame{"legendFrame"};
    Field<Ref<UIProgressBar>> hpBar{"hpBar"};
    Field<Ref<SceneObject>> noHpObject{"noHpObject"}, buffEffectObject{"buggEffectObject"};
    Field<Ref<UIElementIcon>> elementIcon{"elementIcon"};
    Field<Ref<UIWarCharaEffectCountCell>> effectCountCell{"effectCountCell"};
    Field<Ref<HoldPressButton>> holdPressButton{"holdPressButton"};
    Field<Ref<UILabel>> formationEffectLabel{"formationEffectLabel"};
    Field<Ref<UISprite>> formationEffectFrame{"formationEffectFrame"};
    Field<float> formationEffectFrameDisplayTimeSec{"formationEffectFrameDisplayTimeSec", 1};
    Handler<&UITeamFormationCell::OnClickCell> click;

    SlotMark mark = SlotMark::None;
    bool dismissStamina = false;
    Running staminaRoutine, announcing;
};

/// Shows a picture that explains the editor, until the player taps it.
class UITeamFormationGuide : public YondelBehaviour {
public:
    void OnClose() { DeleteThisObject(); }

private:
    Handler<&UITeamFormationGuide::OnClose> close;
};

} // namespace yondel
