#pragma once
#include "modes/enigma/field/passive_cells.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"

namespace yondel {

/// Beside the large map of an enigma: its lesser bosses.
class UIEnigmaBossPanel final : public YondelBehaviour {
public:
    /// It is seen when there are any.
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
