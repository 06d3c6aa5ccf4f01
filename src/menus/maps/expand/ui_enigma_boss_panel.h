#pragma once
#include "modes/enigma/field/passive_cells.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"

namespace yondel {

/// Beside the large map of an enigma: the list of its lesser bosses.
class UIEnigmaBossPanel final : public YondelBehaviour {
public:
    /// Hides the panel if the list is empty.
    void CreateEnigmaMediumBoss(std::vector<FieldEnigmaBossData> bossList);
    void OnClickShowEnigmaBossBuff() { ShowEnigmaBuff(true); }
    void OnClickHideEnigmaBossBuff() { ShowEnigmaBuff(false); }

private:
    void ShowEnigmaBuff(bool isActive);

    Field<Ref<UITable>> enigmaMediumBossTable{"enigmaMediumBossTable"};
    Field<Ref<UIScrollView>> enigmaScrollView{"enigmaScrollView"};
    Field<Template<UIEnigmaMediumBossInfoCell>> enigmaMediumBossPrefab{"enigmaMediumBossPrefab"};
    Field<Ref<SceneObject>> showEnigmaBuffButton{"showEnigmaBuffButton"}, hideEnigmaBuffButton{"hideEnigmaBuffButton"};
    Handlers<&UIEnigmaBossPanel::OnClickShowEnigmaBossBuff, &UIEnigmaBossPanel::OnClickHideEnigmaBossBuff> handlers;
    CellList<UIEnigmaMediumBossInfoCell> cells;
};

} // namespace yondel
