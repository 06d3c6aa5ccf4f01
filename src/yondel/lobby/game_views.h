#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "ui/forward.h"

#include "engine/color.h"

namespace yondel {

/// The difficulty of a game, in the matching colour.
class UIYondelBattleDifficultyIcon : public YondelBehaviour {
public:
    void Setup(const YondelBattleGameData& gameData);

private:
    Field<Ref<UILabel>> difficultyLabel{"difficultyLabel"};
    Field<Ref<UISprite>> backSprite{"backSprite"};
    Field<Color> easyLabelOutlineColor{"easyLabelOutlineColor"}, normalLabelOutlineColor{"normalLabelOutlineColor"},
        hardLabelOutlineColor{"hardLabelOutlineColor"}, extraLabelOutlineColor{"extraLabelOutlineColor"};
};

/// Describes a game: kind, name, place, players, stamina and rules. A layout may leave out any of the widgets.
class YondelBattleGamePanel : public YondelBehaviour {
public:
    YondelBattleGamePanel(); // defined where the classes of its widgets are complete
    /// For a game that the master data doesn't know, nothing changes.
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

/// A cell for choosing a game mode.
class UIYondelBattleGameModeSelectCell final : public YondelBehaviour {
public:
    std::function<void(YondelBattleGameMode)> onClickCell;
    void OnClickCell() { SafeInvoke(onClickCell, YondelBattleGameMode(int(gameMode))); }

private:
    Field<int> gameMode{"gameMode"};
    Handlers<&UIYondelBattleGameModeSelectCell::OnClickCell> handlers;
};

} // namespace yondel
