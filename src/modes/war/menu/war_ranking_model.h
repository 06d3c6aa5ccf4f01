#pragma once
#include "modes/shared/ranking_row.h"
#include "modes/war/war_records.h"
#include "modes/war/young_answers.h"
#include "protocol/enums.h"
#include "protocol/structs.h"

#include "engine/event.h"
#include "engine/routine.h"

namespace yondel {

/// The war's rankings after the previous round.
class WarRankingModel : public Model {
public:
    using Kind = enum_war_ranking_type::type;
    static WarRankingModel& Get() { return GetModel<WarRankingModel>(); }

    Kind SelectedRankingType = Kind::all;
    WarSpecies SelectedRankingSpecies = WarSpecies::None;
    void RequestRanking(Kind type);
    /// Carries the rows of the selected kind.
    Event<const RankingRows&> OnCompleteRcvRankingData;

private:
    static Routine Ask(Kind type);
    void Take(Kind type, const std::vector<war_ranking_struct>& lines);

    YoungAnswers<Kind, RankingRows> RankingDic;
};

} // namespace yondel
