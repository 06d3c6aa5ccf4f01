/*
 * Declares the view for one character: its fields for level, stats, icons, leader skill and
 * stamina, and the click methods for its buttons. A caller hands over the character through one of
 * the two SetUp overloads and can read back the clone the view keeps. The private Show methods
 * split the display into parts, most of them taking the master data or a single choice as
 * argument. What has to last between calls is held in the character, the list of forms, the rows
 * and two display flags at the end of the class.
 */
#pragma once
#include "characters/panels/ability_rows.h"
#include "core/shared.h"
#include "masterdata/records.h"
#include "resources/window_index.h"
#include "ui/ui_view.h"

namespace yondel {

// Forward declarations are enough, as this header names these types just as template arguments or
// by reference. Code that calls their members has to include their own headers.
class CheckStatsScreen;
class HoldPressButton;
class StackItemInventoryInfo;
class TableIcon;
class UIBalloon;
class UIElementIcon;
class UIHeightTypeIcon;
class UIResistIcon;
class UIRollIcon;

/// Shows everything about one character, with buttons for what the player can do with it.
class CharacterStats : public UIView {
public:
    using AbilityItems = yondel::AbilityItems;
    using Character = Shared<CharacterInventoryInfo>;
    // SetUp and ShowLevel receive this as an argument and the class has no field for it, so a
    // click handler that runs later can't read it back from here.
    enum class AbilityCharacterType { PartyCharacter, NewCharacter, LibraryCharacter };

    CharacterStats(); // defined where its widgets' classes are complete

    /// `forms` are a library character's forms from the lowest rarity up, which the player can try out.
    void SetUp(const CharacterInventoryInfo& info, AbilityCharacterType characterType, bool editable,
        const std::vector<Character>& forms = {});
    /// Shows another player's character. Does nothing unless `fromWindowIndex` is the profile window.
    void SetUp(const CharacterInventoryInfo& info, std::optional<WindowIndex> fromWindowIndex);
    /// A clone of the shown character.
    const Character& CharacterInventoryInfoData() const { return shown; }

    void SetDischargeButtonEnabled(bool enabled);
    void SetRecycleButtonEnabled(bool enabled);
    // Asks the widget itself instead of a separate flag, so the answer follows any change to the
    // object's active state. It is false when the view has no stamina objects.
    bool IsStaminaEnabled() const { return staminaObjs && staminaObjs->ActiveSelf(); }
    void SetStaminaEnabled(bool enabled);

    void AjustLevel(bool isUp);
    void OnClickInfoButton();
    void OnClickSwitchButton();
    void OnClickRestoreStaminaButton();
    void OnClickUniversalAnimaButton();
    void OnClickDischarge();
    void OnClickRecycleMonster();

    void OnCreate() override;
    void OnUpdate() override;

private:
    void OnAppear() override;
    void ShowLevel(AbilityCharacterType characterType);
    void ShowAnima();
    void ShowSpecies(const CharacterData& data);
    void ShowIcons(const CharacterData& data);
    void ShowLeaderSkill(const CharacterData& data);
    void ShowReleaseButtons(bool mayRelease);
    void ShowRows(AbilityRows::Breakdown breakdown);
    void ShowCheckStats(bool show);
    void UpdateStaminaStatus();
    // Being a Routine, this can wait between its steps, while UpdateStaminaStatus runs to its end
    // within one call.
    Routine UpdateStamina();
    void OnClickDescribleIcon(TableIcon& icon);
    Shared<StackItemInventoryInfo> UniversalAnima() const;
    bool HasUniversalAnima() const;

    // The string in each Field repeats the member's name, misspellings included. It is separate
    // from the identifier, so renaming a member in code leaves its string as it was.
    Field<std::vector<Ref<UIResistIcon>>> resistIcons{"resistIcons"};
    Field<Ref<UIRollIcon>> rollIcon{"rollIcon"};
    Field<Ref<UIElementIcon>> elementIcon{"elementIcon"};
    Field<Ref<UIHeightTypeIcon>> heightTypeIcon{"heightTypeIcon"};
    Field<Ref<UIBalloon>> descrpitionBalloon{"descrpitionBalloon"};
    Field<Ref<UILabel>> levelLabel{"levelLabel"}, maxLevelLabel{"maxLevelLabel"}, battlePowerLabel{"battlePowerLabel"},
        animaLabel{"animaLabel"}, raceLabel{"raceLabel"}, speciesLabel{"speciesLabel"},
        staminaPercentLabel{"staminaPercentLabel"}, staminaRestTimeLabel{"staminaRestTimeLabel"},
        leaderSkillLabel{"leaderSkillLabel"}, leaderSkillDescriptionLabel{"leaderSkillDescriptionLabel"};
    Field<Ref<SceneObject>> levelAdjustWidget{"levelAdjustWidget"}, staminaObjs{"staminaObjs"}, animaObjs{"animaObjs"},
        speciesObjs{"speciesObjs"}, leaderSkillRoot{"leaderSkillRoot"}, basicStatsScreen{"basicStatsScreen"};
    Field<Ref<UIProgressBar>> expBar{"expBar"}, staminaBar{"staminaBar"};
    Field<Ref<UISprite>> staminaGaugeForeground{"staminaGaugeForeground"}, staminaGaugeSub{"staminaGaugeSub"};
    Field<Ref<UIIcon>> speciesIcon{"speciesIcon"};
    Field<Ref<UIButton>> restoreStaminaButton{"restoreStaminaButton"}, universalAnimaButton{"universalAnimaButton"},
        dischargeButton{"dischargeButton"}, recycleButton{"recycleButton"}, infoButton{"infoButton"},
        switchButton{"switchButton"};
    Field<Ref<HoldPressButton>> levelUpButton{"levelUpButton"}, levelDownButton{"levelDownButton"};
    Field<Ref<UIScrollView>> statsScroll{"statsScroll"};
    Field<Ref<UITable>> basicStatsTable{"basicStatsTable"};
    // A pattern to copy, not a row on display. CheckStatsScreen and UICharacterInfoWindow pass the
    // same kind of template to AbilityRows::Fill, together with the table that takes the rows.
    Field<Template<UIAbilityBasicInfo>> abilityBasicInfo{"abilityBasicInfo"};
    Field<Template<UIAbilityDetailedInfo>> abilityDetaildInfo{"abilityDetaildInfo"};
    Field<Ref<CheckStatsScreen>> checkStatsScreen{"checkStatsScreen"};
    // These click methods take no argument. AjustLevel needs a direction and is therefore not in
    // the list.
    Handlers<&CharacterStats::OnClickInfoButton, &CharacterStats::OnClickSwitchButton,
        &CharacterStats::OnClickRestoreStaminaButton, &CharacterStats::OnClickUniversalAnimaButton,
        &CharacterStats::OnClickDischarge, &CharacterStats::OnClickRecycleMonster>
        handlers;

    // CharacterInventoryInfoData returns a reference to this member, so a caller that keeps the
    // reference sees the next character once this is reassigned. Copy the Shared to hold on to one
    // character.
    Character shown;
    // CheckStatsScreen::SetCheckStatsScreen takes such a list and reads its first element without
    // a test, so an empty list must not be passed on to it.
    std::vector<Character> libraryForms;
    AbilityRows rows;
    // The click methods get no argument that says what is on display, so that has to be remembered
    // here between clicks.
    bool isDisplayDetailAbilityInfo = false, isDisplayCheckStats = false;
};

} // namespace yondel
