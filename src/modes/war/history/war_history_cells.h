#pragma once
#include "core/yondel_behaviour.h"
#include "protocol/structs.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"

namespace yondel {

/// A character in a past battle, and the character's state after it.
class UIWarHistoryListCharacterCell : public YondelBehaviour {
public:
    enum class Fate { DeadBefore, Killed, Alive };
    struct Fighter {
        war_character_struct character;
        Fate fate;
    };
    UIWarHistoryListCharacterCell(); // defined where its widgets' classes are complete
    void Set(const Fighter& fighter);

private:
    Field<Ref<SceneObject>> deadFilterObject{"deadFilterObject"}, killFilterObject{"killFilterObject"};
    Field<Ref<UIItemDataIcon>> icon{"icon"};
    Field<Ref<UIProgressBar>> hpBar{"hpBar"};
};

/// One of the two players in a past battle.
class UIWarHistoryListPlayerCell : public YondelBehaviour {
public:
    UIWarHistoryListPlayerCell();
    /// `deckNumber` is none for the attacker.
    void Set(
        const war_battle_log_player_information_struct& player, bool isWin, std::optional<std::uint32_t> deckNumber);

private:
    Field<Ref<UILabel>> playerNameLabel{"playerNameLabel"}, attackerScoreLabel{"attackerScoreLabel"},
        defenseDeckNumberLabel{"defenseDeckNumberLabel"};
    Field<Ref<SceneObject>> winObjectRoot{"winObjectRoot"}, loseObjectRoot{"loseObjectRoot"},
        attackObjectRoot{"attackObjectRoot"}, defenseObjectRoot{"defenseObjectRoot"};
    Field<Ref<UITable>> characterCellGrid{"characterCellGrid"};
    Field<Template<UIWarHistoryListCharacterCell>> characterTemplate{"characterTemplate"};
    CellList<UIWarHistoryListCharacterCell> characterCells;
};

class UIWarHistoryListCell : public YondelBehaviour {
public:
    UIWarHistoryListCell();
    void Set(const war_battle_log_struct& log);

private:
    Field<Ref<UIWarHistoryListPlayerCell>> leftPlayerCell{"leftPlayerCell"}, rightPlayerCell{"rightPlayerCell"};
    Field<Ref<UILabel>> timeLabel{"timeLabel"};
};

} // namespace yondel
