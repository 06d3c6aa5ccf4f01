#pragma once
#include "battle/formations/formation_character_hp_data.h"
#include "characters/cells/character_cells.h"

namespace yondel {

/// A character in the list from which teams and decks are put together, or the cell that removes a member.
class UICharacterCellTeamFormation : public UICharacterCellLarge {
public:
    enum class CellType { Character, Remove };
    UICharacterCellTeamFormation(); // defined where the classes of its widgets are complete

    /// The regulation is one of the colosseum; the additional cost is added to the character's own cost there.
    void Setup(const Character& info, bool teamIcon, std::uint64_t regulationId, std::uint32_t additionalCost);
    void SetupRemoveButton();
    CellType MyCellType = CellType::Character;
    bool IsMonster() const;

    void ChangeColosseumType();
    void ChangeCostUpState(std::uint32_t additionalCost);
    void ShowBuffMask(bool show) { UpdateBuffBadge(show, true); }
    /// Marks a character that can't take part.
    void ActiveAbstentionEffectObject(bool active, const std::string& text = {});
    void ShowNoHpMask(bool show) { UIUtility::SetActive(noHpObject, show); }
    /// Marks a character that has already fought, in modes that keep damage between battles.
    void ShowJoinTowerMask(bool show) { UIUtility::SetActive(joinTowerMaskObject, show); }
    void ShowEventStamina(const std::optional<FormationCharacterHpData::EnigmaUse>& use);

    // These functions show what a tap would do.
    void NormalStatus() { ShowStatus(nullptr, false); }
    void ReplaceStatus() { ShowStatus(replaceLabel, false); }
    void DeleteStatus() { ShowStatus(removeLabel, true); }
    void CancelStatus();
    void DisabledStatus() { ShowStatus(nullptr, true); }
    void NotSelectStatus();
    bool Selectable = true;

private:
    void ShowSpecialRemoveObject(bool show);
    void ShowStatus(const Ref<SceneObject>& caption, bool isDimmed);

    Field<Ref<SceneObject>> replaceLabel{"replaceLabel"}, removeLabel{"removeLabel"}, cancelLabel{"cancelLabel"};
    Field<Ref<SceneObject>> specialRemoveObject{"specialRemoveObject"}, characterObject{"characterObject"};
    Field<Ref<SceneObject>> costObject{"costBgSprite"}, costUpContainer{"costUpContainer"}, noHpObject{"noHpObject"},
        joinTowerMaskObject{"joinTowerMaskObject"}, abstentionEffectObject{"abstentionEffectObject"},
        staminaWarnings{"staminaWarnings"};
    Field<Ref<UILabel>> specialRemoveLabel{"specialRemoveLabel"}, costNumberLabel{"costNumberLabel"},
        eventStaminaLabel{"eventStaminaLabel"};
};

} // namespace yondel
