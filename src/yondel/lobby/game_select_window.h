#pragma once
#include "ui/widget/carousel_list.h"
#include "ui/window/field_window.h"
#include "yondel/lobby/game_views.h"

namespace yondel {

class RewardRow;

/// The player picks a game, for a quick match or for a room of his own.
class YondelBattleGameSelectWindow final : public FieldWindow {
public:
    YondelBattleGameSelectWindow(); // where the classes of its widgets are known
    using Games = std::vector<Row<YondelBattleGameData>>;
    /// At least one game.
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
    Field<Ref<YondelBattleGamePanel>> gamePanel{"gamePanel"}; // of the chosen one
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

/// What a game gives.
class YondelBattleGameRewardWindow final : public FieldWindow {
public:
    YondelBattleGameRewardWindow(); // where the classes of its widgets are known
    void SetUp(std::uint32_t rewardCode);

private:
    Field<Ref<RewardRow>> itemGrid{"itemGrid"};
    Field<Ref<SceneObject>> existRewardRootObj{"existRewardRootObj"}, noRewardRootObj{"noRewardRootObj"};
};

} // namespace yondel
