#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "ui/forward.h"

#include "engine/color.h"

namespace yondel {

/// How hard a game is, in its colour.
class UIYondelBattleDifficultyIcon : public YondelBehaviour {
public:
    void Setup(const YondelBattleGameData& gameData);

private:
    Field<Ref<UILabel>> difficultyLabel{"difficultyLabel"};
    Field<Ref<UISprite>> backSprite{"backSprite"};
    Field<Color> easyLabelOutlineColor{"easyLabelOutlineColor"}, normalLabelOutlineColor{"normalLabelOutlineColor"},
        hardLabelOutlineColor{"hardLabelOutlineColor"}, extraLabelOutlineColor{"extraLabelOutlineColor"};
};

/// What a game is: its kind, name, place, players, price and rules, as much of it as there are places for.
class YondelBattleGamePanel : public YondelBehaviour {
public:
    YondelBattleGamePanel(); // where the classes of its widgets are known
    /// A game that the data don't know leaves it as it is.
    void Show(Row<YondelBattleGameData> game);
    Row<YondelBattleGameData> Game() const { return game; }
    void OnClickShowReward();

protected:
    Field<Ref<UILabel>> gameNameLabel{"gameNameLabel"};

private:
    Field<Ref<UISprite>> gameTypeSprite{"gameTypeSprite"};
    Field<Ref<UIYondelBattleDifficultyIcon>> difficultyIcon{"difficultyIcon"};
    Field<Ref<UILabel>> gameMapLabel{"gameMapLabel"}, gamePlayerCountLabel{"gamePlayerCountLabel"},
        requiredStaminaLabel{"requiredStaminaLabel"}, gameDesriptionLabel{"gameDesriptionLabel"};
    Handlers<&YondelBattleGamePanel::OnClickShowReward> handlers;
    Row<YondelBattleGameData> game;
};

/// A game in a list.
class UIYondelBattleGameCell final : public YondelBattleGamePanel {
public:
    void Setup(Row<YondelBattleGameData> gameData, bool isSelected);
    std::function<void(UIYondelBattleGameCell&)> onClickCell;
    void OnClickCell() { SafeInvoke(onClickCell, *this); }

private:
    Field<Ref<SceneObject>> selectedRootObj{"selectedRootObj"};
    Handlers<&UIYondelBattleGameCell::OnClickCell> handlers;
};

/// A cell that stands for a kind of game.
class UIYondelBattleGameModeSelectCell final : public YondelBehaviour {
public:
    std::function<void(YondelBattleGameMode)> onClickCell;
    void OnClickCell() { SafeInvoke(onClickCell, YondelBattleGameMode(int(gameMode))); }

private:
    Field<int> gameMode{"gameMode"};
    Handlers<&UIYondelBattleGameModeSelectCell::OnClickCell> handlers;
};

} // namespace yondel
