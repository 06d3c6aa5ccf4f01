#pragma once
#include "core/yondel_behaviour.h"
#include "engine/routine.h"
#include "items/icons/ui_item_data_icon.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include <deque>

namespace yondel {

/// One place of a ranking, with its runner.
class UIEventRaceRankingCell final : public YondelBehaviour {
public:
    void SetUp(int rank, std::uint64_t charaCode, bool isPlayer);
    /// The runner moves away to the place above or below.
    void MoveOut(bool isRankUp, float seconds);
    /// The new runner moves in: highlighted after gaining a place, shaded after losing one.
    void MoveIn(bool isRankUp, float seconds);

private:
    void Slide(float fromY, float toY, float toAlpha, float seconds);

    Field<Ref<UILabel>> rankLabel{"rankLabel"};
    Field<Ref<UIWidget>> runner{"runner"};
    Field<Ref<UIItemDataIcon>> characterIcon{"characterIcon"};
    Field<Ref<SceneObject>> playerFlame{"playerFlame"}, light{"light"}, shadow{"shadow"};
};

/// The runners of a race in order, with a frame around the player's character.
class UIEventRaceResultRanking : public YondelBehaviour {
public:
    virtual void SetUp(int rank, const std::vector<std::uint64_t>& orderByRankingCodes);

protected:
    void Show();

    int playerRank = 1;
    std::vector<std::uint64_t> codes;
    std::vector<Ref<UIEventRaceRankingCell>> rankingCells;

private:
    Field<Ref<UITable>> cellsParent{"cellsParent"};
    Field<Template<UIEventRaceRankingCell>> cellTemplate{"cellTemplate"};
    CellList<UIEventRaceRankingCell> cells;
};

/// The ranking during the race. The player's character changes places with one neighbour at a time.
class UIEventRaceRanking final : public UIEventRaceResultRanking {
public:
    void SetUp(int rank, const std::vector<std::uint64_t>& orderByRankingCodes) override;
    /// Requests are carried out one after the other. Ranks outside the list are ignored.
    void ChangePlayerRankRequest(int rank) { changePlayerRanksQueue.push_back(rank); }

private:
    void OnEnable() override { Show(); }
    void OnUpdate() override;
    Routine MoveCell(bool isRankUp);
    bool IsWithinRanking(int rank) const { return rank > 0 && rank <= std::ssize(rankingCells); }

    std::deque<int> changePlayerRanksQueue;
    Running moving;
};

} // namespace yondel
