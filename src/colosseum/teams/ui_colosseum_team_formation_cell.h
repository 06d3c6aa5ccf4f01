#pragma once
#include "colosseum/teams/ui_colosseum_character_cell.h"

namespace yondel {

enum class SlotMark;

/// One place of a deck that is edited or looked at closely.
class UIColosseumTeamFormationCell : public UIColosseumCharacterCell {
public:
    UIColosseumTeamFormationCell(); // where the classes of its widgets are known
    void SetUp(const Character& character, std::uint64_t regulationId = 0, std::uint32_t additionalCost = 0);
    void ShowStatus(SlotMark mark);

    std::function<void()> OnClickCellEvent;
    void OnClickCell() { SafeInvoke(OnClickCellEvent); }

private:
    Field<Ref<UILabel>> characterName{"characterName"};
    Field<Ref<SceneObject>> joinLabel{"joinLabel"}, replaceLabel{"replaceLabel"}, moveLabel{"moveLabel"},
        cancelLabel{"cancelLabel"}, removeLabel{"removeLabel"}, disabledMask{"disabledMask"};
    Field<Ref<SceneObject>> mercenaryFrame{"mercenaryFrame"}, legendFrame{"legendFrame"};
    Handlers<&UIColosseumTeamFormationCell::OnClickCell> handlers;
};

} // namespace yondel
