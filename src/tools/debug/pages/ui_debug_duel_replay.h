#pragma once
#include "colosseum/replays/ui_colosseum_replay_menu.h"
#include "tools/ui_prepro_debug.h"
#include "ui/layout/cell_list.h"

namespace yondel {

/// Finds the duels of any player and plays their replays.
class UIDebugDuelReplay final : public UIDebugPageBase {
public:
    void OnOpen() override;
    void OnSelectType();
    void OnClickSetCurrentTimeButton();
    void OnClickSearchButton();

private:
    void OnRecvSearchHistories();
    void OnReplayStart();
    /// The entered time; the current time if a part of it is empty; none if it isn't a date.
    std::optional<std::uint64_t> SearchTime() const;

    Field<Ref<UIInput>> team1Input{"team1Input"}, team2Input{"team2Input"}, yearInput{"yearInput"},
        monthInput{"monthInput"}, dayInput{"dayInput"}, hourInput{"hourInput"}, minuteInput{"minuteInput"};
    Field<Ref<UIToggle>> specifyTimeToggle{"specifyTimeToggle"}, shareOnlyToggle{"shareOnlyToggle"};
    Field<Ref<UIPopupList>> popupList{"popupList"};
    Field<Ref<UILabel>> popupLabel{"popupLabel"}, resultHitLabel{"resultHitLabel"};
    Field<Template<UIColosseumReplayMenuCell>> cellPrefab{"cellPrefab"};
    Field<Ref<UITable>> scrollTable{"scrollTable"};
    Handlers<&UIDebugDuelReplay::OnSelectType, &UIDebugDuelReplay::OnClickSetCurrentTimeButton,
        &UIDebugDuelReplay::OnClickSearchButton>
        handlers;
    CellList<UIColosseumReplayMenuCell> cells;
    std::uint32_t currentSelectType = 0;
};

} // namespace yondel
