#pragma once
#include "characters/cells/ui_character_cell_base.h"

namespace yondel {

/// A character as a small icon.
class UICharacterCellSmall : public UICharacterCellBase {
public:
    void SetUpEnemy(const MobData& mobData, bool isLeader) { ShowEnemy(mobData, isLeader); }
};

/// A character as a large icon with its name.
class UICharacterCellLarge : public UICharacterCellBase {
public:
    void SetUpEnemy(const MobData& mobData, bool isLeader);
    /// Shows a character of which only icon and name are known.
    void SetUpIconData(const IconData& iconData, const std::string& name);

    void SetupDisabledMask(bool enable) { UIUtility::SetActive(disabledMask, enable); }
    void SetupFrontLabel(bool enable, const std::optional<std::string>& text = {});
    /// Shows the remaining HP as a share, from 0 to 1.
    void SetupHp(float value);
    void HideHp();
    void SetupInBattlePartyObject(bool isInBattleTeam) { UIUtility::SetActive(inBattlePartyObject, isInBattleTeam); }
    void SetupSelectedServantObject(bool show) { UIUtility::SetActive(selectedServantObject, show); }
    void ShowStamina(bool visible) { SetStaminaBar(visible); }
    void ShowNameLabel(bool visible) { UIUtility::SetActive(lowerShadowObject, visible); }
    void EnableCenterAlignNameLabel(bool isCenterAlign);
    void ChangeDisplayType(bool isColosseumType) override;

    /// Shows the button for choosing a style, but only if the player can choose between styles of this hero.
    void ShowStyleChange(bool show);
    void OnClickStyleButton();
    std::function<void(const Character&)> OnChangeStyle;

protected:
    void SetupCharacter(const Character& info) override;

private:
    void ShowName(const std::string& name);
    void ShowPictureOnly();

    Field<Ref<UILabel>> nameLabel{"nameLabel"}, colosseumNameLabel{"colosseumNameLabel"}, frontLabel{"frontLabel"};
    Field<Ref<UIProgressBar>> hpBar{"hpBar"};
    Field<Ref<SceneObject>> disabledMask{"disabledMask"}, lowerShadowObject{"lowerShadowObject"},
        styleChangeButtonObj{"styleChangeButtonObj"};
    Handler<&UICharacterCellLarge::OnClickStyleButton> clickStyle;
};

/// For lists in which the player selects several characters.
class UICharacterCellLargeMulti : public UICharacterCellLarge {
public:
    /// Shows the position in the selection, from 1; without a number, the character isn't selected.
    void SetSelectNumber(std::optional<int> num);

private:
    Field<Ref<UISprite>> selectedFrame{"selectedFrame"};
};

/// Of the labels in the middle of a cell, shows only the first that applies.
class UICharacterCellCenterLabelManager : public Component {
public:
    void OnUpdate() override;

private:
    static constexpr float UPDATE_TIME = 0.5f;
    struct InspectorMember : Record {
        Field<Ref<SceneObject>> objControlActive{"objControlActive"}, objActiveManage{"objActiveManage"};
    };
    Field<std::vector<InspectorMember>> manageMembers{"manageMembers"};
    float updateTimer = 0;
};

} // namespace yondel
