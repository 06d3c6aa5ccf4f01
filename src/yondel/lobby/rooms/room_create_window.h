#pragma once
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace engine {
class UISlider;
}

namespace yondel {

class YondelBattleGamePanel;

/// Makes a room for a game: for how many, and who may come in.
class YondelBattleRoomCreateWindow final : public FieldWindow {
public:
    YondelBattleRoomCreateWindow(); // where the classes of its widgets are known
    /// Under the key that the server has kept.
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
