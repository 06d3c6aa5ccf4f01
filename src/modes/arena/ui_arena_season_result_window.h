#pragma once
#include "modes/arena/arena_records.h"
#include "modes/shared/season_curtain.h"
#include "ui/forward.h"
#include "ui/window/window_base.h"

namespace yondel {

/// The player's result in the last season. A new window is made for each result.
class UIArenaSeasonResultWindow : public WindowBase {
public:
    WindowTag GetTags() const override { return WindowTag::Field; }
    void SetupData(const ArenaSeasonResultInfo& result);
    void Close() override;
    void OnClickClose();
    void OnClickPresentBox();

private:
    void OnDisappear() override { curtain.DeleteEffect(); }

    Field<Ref<UILabel>> rankLabel{"rankLabel"}, scoreLabel{"scoreLabel"};
    Field<Ref<SceneObject>> resultPanel{"resultPanel"}, buttonList{"buttonList"};
    Handlers<&UIArenaSeasonResultWindow::OnClickClose, &UIArenaSeasonResultWindow::OnClickPresentBox> handlers;
    SeasonCurtain curtain;
};

} // namespace yondel
