/*
 * Ties the widgets of the panel, bound by field name, to one shared character. SetUp stores that
 * character and fills the cells; the OnClick methods then toggle the breakdowns, start sharing or
 * raise the close event. The pending balloon and the visibility of the breakdowns are state that
 * lasts from one tap to the next.
 */
#pragma once
#include "characters/panels/ability_rows.h"
#include "core/shared.h"
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "menus/photo/sns_dialogs.h"
#include "ui/layout/cell_list.h"

namespace yondel {

class UIElementIcon;
class UIResistIcon;
class UISkillIconButton;

/// Introduces a character that has just joined.
class CharacterParams : public YondelBehaviour {
public:
    // `info` must not be null, as it is read at once. The panel keeps sharing it until the next
    // call.
    void SetUp(const Shared<CharacterInventoryInfo>& info);
    // Closing is left to the listeners: the panel itself only raises this event.
    Event<> OnClickCloseAction;

    struct SkillContainer {
        std::uint64_t code = 0;
        // True for the default skill as well as for the listed active ones.
        bool activeSkill = false;
        bool locked = false; // the character gets the skill only after an evolution
    };
    /// The character's own skills, followed by those that its evolutions will add.
    static std::vector<SkillContainer> GetSkillContainerList(const CharacterData& data);

    void OnClickClose() { OnClickCloseAction(); }
    void OnClickInfoButton();
    void OnClickTwitter() { Share(UISnsConfirmDialog::SnsType::Twitter); }
    void OnClickFacebook() { Share(UISnsConfirmDialog::SnsType::Facebook); }
    void OnClickFellary();
    void OnCreate() override;

private:
    void SetUpSkillIcon(UISkillIconButton& icon, const SkillContainer& skill);
    /// Shows the skill's name while its icon is held.
    void OnPressedSkill(bool pressed, std::string_view name, Vec3 position);
    // Runs in `longTap`, so that a release or a new press can stop it during the wait.
    Routine ShowBalloonLater();
    void Share(UISnsConfirmDialog::SnsType type);

    Field<Ref<UILabel>> characterNameLabel{"characterNameLabel"}, balloonLabel{"balloonLabel"},
        attributeLabel{"attributeLabel"}, staminaRestorationLabel{"staminaRestorationLabel"};
    Field<Ref<UITable>> rarityStarsTable{"rarityStarsTable"}, skillIconTable{"skillIconTable"},
        basicStatsTable{"basicStatsTable"};
    Field<std::vector<Ref<UISprite>>> rarityStars{"rarityStars"};
    Field<Template<UISkillIconButton>> skillIconButtonBase{"skillIconButtonBase"};
    Field<Ref<UIScrollView>> skillIconCellScroll{"skillIconCellScroll"}, statsScroll{"statsScroll"};
    // Without `balloonObject`, holding an icon shows no name.
    Field<Ref<SceneObject>> balloonObject{"balloonObject"}, twitterObject{"twitterObject"},
        facebookObject{"facebookObject"}, fellaryObject{"fellaryObject"};
    Field<std::vector<Ref<UIResistIcon>>> resistIcons{"resistIcons"};
    Field<Ref<UIElementIcon>> elementIcon{"elementIcon"};
    Field<Template<UIAbilityBasicInfo>> abilityBasicInfo{"abilityBasicInfo"};
    Field<Template<UIAbilityDetailedInfo>> abilityDetaildInfo{"abilityDetaildInfo"};
    Handlers<&CharacterParams::OnClickClose, &CharacterParams::OnClickInfoButton, &CharacterParams::OnClickTwitter,
        &CharacterParams::OnClickFacebook, &CharacterParams::OnClickFellary>
        handlers;

    // Set by SetUp; Share reads the name from it without a test.
    Shared<CharacterInventoryInfo> characterInfo;
    CellList<UISkillIconButton> skillIconCells;
    AbilityRows rows;
    Running longTap;
    // Must match what `rows` shows, since a tap flips it and passes it on; SetUp resets both.
    bool isDisplayDetailAbilityInfo = false;
};

} // namespace yondel
