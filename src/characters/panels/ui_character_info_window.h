/*
 * Declares three independent displays of a character: a full window with stats, equipment and
 * skills, a window with a name and description, and a plain list of stat labels. The first keeps
 * state between calls, namely its stat rows and the skill panel it has created. The other two just
 * write what they are given into their widgets, so they can be set up again at any time without a
 * reset.
 */
#pragma once
#include "characters/character_inventory_info.h"
#include "characters/panels/ability_rows.h"
#include "ui/window/field_window.h"

namespace yondel {

class UIColosseumTeamFormationCell;
class UIElementIcon;
class UIHeightTypeIcon;
class UIResistIcon;
class UIRollIcon;
class UISkillInfo;

/// A character at a glance: the player's own or another's.
class UICharacterInfoWindow : public FieldWindow {
public:
    /// With `isMasterName` it shows the name from the master data instead of the owner's.
    void SetCharacter(const Shared<CharacterInventoryInfo>& characterInfo, bool isMasterName);
    // Empties the stat rows alone. The name, icons and skill panel stay as the last SetCharacter
    // left them, and the next SetCharacter fills the rows again.
    void ListReset() { rows.Clear(); }
    void OnClickClose() override;
    void OnCreate() override;

private:
    void SetUpSkillInfo(const Shared<CharacterInventoryInfo>& character);

    Field<Ref<UIColosseumTeamFormationCell>> characterCell{"characterCell"};
    Field<Ref<UILabel>> nameLabel{"nameLabel"}, bpLabel{"bpLabel"};
    Field<Ref<UIRollIcon>> roleIcon{"roleIcon"};
    Field<Ref<UIElementIcon>> elementIcon{"elementIcon"};
    Field<Ref<UIHeightTypeIcon>> heightTypeIcon{"heightTypeIcon"};
    Field<std::vector<Ref<UIResistIcon>>> resistIcons{"resistIcons"};
    Field<Ref<UITable>> basicStatsTable{"basicStatsTable"};
    Field<Ref<UIScrollView>> statsScroll{"statsScroll"};
    Field<Template<UIAbilityBasicInfo>> abilityBasicInfo{"abilityBasicInfo"};
    // The pattern for the skill panel. SetUpSkillInfo copies it below `skillInfoParentObj`, and
    // without either of the two the window shows no skills.
    Field<Template<UISkillInfo>> skillInfoBase{"skillInfoBase"};
    Field<Ref<SceneObject>> skillInfoParentObj{"skillInfoParentObj"};
    Field<Ref<UIItemDataIcon>> equipIconRight{"equipIconRight"}, equipIconLeft{"equipIconLeft"};
    AbilityRows rows;
    // The copy made from `skillInfoBase`. It is empty until SetCharacter first needs it and is
    // then reused, so its callback isn't registered again.
    Ref<UISkillInfo> skillInfo;
};

/// The description of a character in the lottery.
class UICharacterDetailConfirmWindow : public FieldWindow {
public:
    // `code` is looked up in the character master data. A code that isn't found is tolerated and
    // gives a window without an icon.
    void Setup(std::uint64_t code);

private:
    Field<Ref<UILabel>> nameLabel{"nameLabel"}, descriptionLabel{"descriptionLabel"};
    Field<Ref<UIItemDataIcon>> icon{"icon"};
    Field<Ref<UIScrollView>> scrollView{"scrollView"};
};

/// The level and the base stats of another player's character.
class UIUserInformationCharacterStats : public YondelBehaviour {
public:
    void SetUp(const CharacterInventoryInfo& character);

private:
    Field<Ref<UILabel>> levelLabel{"levelLabel"}, hpLabel{"hpLabel"}, physicalAttackLabel{"physicalAttackLabel"},
        physicalDefenseLabel{"physicalDefenseLabel"}, magicAttackLabel{"magicAttackLabel"},
        magicDefenseLabel{"magicDefenseLabel"};
};

} // namespace yondel
