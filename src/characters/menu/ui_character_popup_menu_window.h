/*
 * Declares a shortcut menu whose entries each lead to another window. The click methods are bound
 * to the buttons through the handler list, and those that open a window end in GiveWayTo. That
 * step raises OnWindowTransition with the new window and closes the menu, so whoever opened the
 * menu should add its listener before the player picks an entry.
 */
#pragma once
#include "characters/menu/character_tab_badges.h"
#include "ui/window/field_window.h"

namespace yondel {

class CharacterWindow;

/// A menu that opens a page of the character window, or the library. The player can turn it off.
class UICharacterPopupMenuWindow : public FieldWindow, private CharacterTabBadges {
public:
    /// Raised once, with the window that the chosen entry has opened.
    Event<WindowBase&> OnWindowTransition;
    UIButton* GetEquipmentButton() const { return equipmentButton.Get(); }
    UIButton* GetLevelupButton() const { return levelupButton.Get(); }
    UIButton* GetTeamformationButton() const { return teamformationButton.Get(); }

    void OnClickCellTeamOrganization();
    void OnClickCellAbility();
    void OnClickCellLevelUp();
    void OnClickCellEquipment();
    void OnClickCellEvolution();
    void OnClickCellSkill();
    void OnClickCellLimitBreak();
    void OnClickCellCharaMonsterBook();
    void OnClickCellEquipmentExpansion();
    void OnClickCellSkillExpansion() { OnClickCellEquipmentExpansion(); }
    void OnCheckNotDisplayForever();
    void OnClickClose() override;

private:
    void OnAppear() override;
    // Listeners are dropped whenever the menu disappears, so they must be added again for its next
    // use.
    void OnDisappear() override { ClearAction(); }
    // Runs showTab on the created window and closes this menu only afterwards.
    void GoTo(std::function<void(CharacterWindow&)> showTab);
    void GiveWayTo(WindowBase& window);

    Field<Ref<UIButton>> equipmentButton{"equipmentButton"}, levelupButton{"levelupButton"},
        teamformationButton{"teamformationButton"};
    Field<Ref<SceneObject>> evolutionLock{"evolutionLock"}, limitBreakLock{"limitBreakLock"},
        teamformationLock{"teamformationLock"};
    // Ticked means that the menu should not appear again. OnAppear accepts a layout without this
    // box.
    Field<Ref<UIToggle>> checkBok{"checkBok"};
    using Self = UICharacterPopupMenuWindow;
    Handlers<&Self::OnClickCellTeamOrganization, &Self::OnClickCellAbility, &Self::OnClickCellLevelUp,
        &Self::OnClickCellEquipment, &Self::OnClickCellEvolution, &Self::OnClickCellSkill, &Self::OnClickCellLimitBreak,
        &Self::OnClickCellCharaMonsterBook, &Self::OnClickCellEquipmentExpansion, &Self::OnClickCellSkillExpansion,
        &Self::OnCheckNotDisplayForever>
        handlers;
};

} // namespace yondel
