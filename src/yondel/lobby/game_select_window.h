#pragma once
#include "ui/widget/carousel_list.h"
#include "ui/window/field_window.h"
#include "yondel/lobby/game_views.h"

namespace yondel {

class RewardRow;

/// Lets the player choose a game for a quick match or for a new room.
class YondelBattleGameSelectWindow final : public FieldWindow {
public:
    YondelBattleGameSelectWindow(); // defined where the classes of its widgets are complete
    using Games = std::vector<Row<YondelBattleGameData>>;
    /// `dataList` must not be empty.
    void SetupData(Games dataList, bool isQuickMatch, YondelBattleGameType gameType, std::uint32_t currentStaminaValue);
    std::uint32_t RequiredStamina() const { return OrEmpty(gamePanel->Game()).energyCost; }

    void OnClickStart();
    void OnClickYesStaminaLackDialog() { RquestStart(); }
    void OnClickNoStaminaLackDialog();
    void OnClickStaminaLackDialogShowToggle();

private:
    void OnAppear() override;
    void OnClickCell(UIYondelBattleGameCell& cell);
    void RquestStart();

    Field<Ref<UILabel>> titleLabel{"titleLabel"}, startLabel{"startLabel"};
    Field<Template<UIYondelBattleGameCell>> cellTemplate{"cellTemplate"};
    Field<Ref<CarouselTableView>> tableView{"tableView"};
    Field<Ref<YondelBattleGamePanel>> gamePanel{"gamePanel"}; // shows the selected game
    Field<Ref<SceneObject>> staminaLackDialogObj{"staminaLackDialogObj"};
    Field<Ref<UIToggle>> staminaLackDialogShowToggle{"staminaLackDialogShowToggle"};
    Handlers<&YondelBattleGameSelectWindow::OnClickStart, &YondelBattleGameSelectWindow::OnClickYesStaminaLackDialog,
        &YondelBattleGameSelectWindow::OnClickNoStaminaLackDialog,
        &YondelBattleGameSelectWindow::OnClickStaminaLackDialogShowToggle>
        handlers;
    CarouselList<UIYondelBattleGameCell, Row<YondelBattleGameData>> games;
    bool isQuickMatch = false;
    std::uint32_t currentStaminaValue = 0;
};

/// Lists the rewards of a game.
class YondelBattleGameRewardWindow final : public FieldWindow {
public:
    YondelBattleGameRewardWindow(); // defined where the classes of its widgets are complete
    void SetUp(std::uint32_t rewardCode);

private:
    Field<Ref<RewardRow>> itemGrid{"itemGrid"};
    Field<Ref<SceneObject>> existRewardRootObj{"existRewardRootObj"}, noRewardRootObj{"noRewardRootObj"};
};

} // namespace yondel
