#pragma once
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace engine {
class UISlider;
}

namespace yondel {

class YondelBattleGamePanel;

/// Creates a room for a game, with the number of players and who may join.
class YondelBattleRoomCreateWindow final : public FieldWindow {
public:
    YondelBattleRoomCreateWindow(); // defined where the classes of its widgets are complete
    /// The room gets the key that the server has reserved.
    void SetupRoomCreateUI(Row<YondelBattleGameData> data);
    std::uint32_t CurrentSliderStep() const;
    std::uint32_t CurrentSliderValue() const { return CurrentSliderStep() + minPlayerCount; }

    void OnClickCreateRoomConfirm();
    void OnClickParamPublicCheck();
    void OnClickParamPublicVisitCheck();
    void OnClickCopyKeyToClipBoard();
    void OnPlayerCountSliderValueChange();

private:
    void OnAppear() override;
    void ShowChecks();

    Field<Ref<YondelBattleGamePanel>> gamePanel{"gamePanel"};
    Field<Ref<UILabel>> playerCountLabel{"playerCountLabel"}, roomKeyLabel{"roomKeyLabel"},
        playerCountSliderLabel{"playerCountSliderLabel"};
    Field<Ref<UIInput>> commentInput{"commentInput"};
    Field<Ref<UISlider>> playerCountSlider{"playerCountSlider"};
    Field<Ref<SceneObject>> keyCopiedObj{"keyCopiedObj"}, publicCheckObj{"publicCheckObj"},
        publicVisitCheckObj{"publicVisitCheckObj"};
    Handlers<&YondelBattleRoomCreateWindow::OnClickCreateRoomConfirm,
        &YondelBattleRoomCreateWindow::OnClickParamPublicCheck,
        &YondelBattleRoomCreateWindow::OnClickParamPublicVisitCheck,
        &YondelBattleRoomCreateWindow::OnClickCopyKeyToClipBoard,
        &YondelBattleRoomCreateWindow::OnPlayerCountSliderValueChange>
        handlers;

    std::uint32_t minPlayerCount = 0, maxPlayerCount = 0;
    bool paramCheckPublic = true, paramCheckPublicVisit = true;
};

} // namespace yondel
