#pragma once
#include "colosseum/teams/ui_colosseum_character_cell.h"

namespace yondel {

enum class SlotMark;

/// A slot of a deck in the editor or in a detailed view.
class UIColosseumTeamFormationCell : public UIColosseumCharacterCell {
public:
    UIColosseumTeamFormationCell(); // defined where its widgets' classes are complete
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
