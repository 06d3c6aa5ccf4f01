/*
 * Declares a window about the current stage and the cell that shows one guild member in it.
 */
#pragma once
#include "protocol/structs.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UIEnigmaEffectiveInfo;

class UIEnigmaFieldDetailMemberCell : public Component {
public:
    void Setup(const enigma_ally_information_struct& member);

private:
    Field<Ref<UILabel>> nameLabel{"nameLabel"}, scoreLabel{"scoreLabel"};
};

/// Inside a stage: the guild's members with their scores, the core, and the active effects.
class UIEnigmaFieldDetailWindow : public FieldWindow {
public:
    // Takes only the members; everything else is read from EnigmaModel during the call. The window
    // doesn't follow later changes by itself, so it has to be set up again to show them.
    void Setup(const std::vector<enigma_ally_information_struct>& members);

private:
    Field<Ref<UILabel>> titleLabel{"titleLabel"}, allyCountLabel{"allyCountLabel"}, bossNameLabel{"bossNameLabel"};
    Field<Ref<UIItemDataIcon>> bossIcon{"bossIcon"};
    Field<Ref<UIProgressBar>> bossHpBar{"bossHpBar"};
    Field<Ref<UITable>> memberGrid{"memberGrid"};
    Field<Template<UIEnigmaFieldDetailMemberCell>> memberCellPrefab{"memberCellPrefab"};
    Field<Ref<UIEnigmaEffectiveInfo>> effectiveInfo{"effectiveInfo"};
    CellList<UIEnigmaFieldDetailMemberCell> memberCells;
};

} // namespace yondel
