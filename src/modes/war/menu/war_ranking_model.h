#pragma once
#include "modes/shared/pending_request.h"
#include "modes/shared/ranking_requests.h"
#include "modes/war/war_records.h"
#include "modes/war/young_answers.h"
#include "net/hearing.h"
#include "protocol/enums.h"
#include "protocol/structs.h"

namespace yondel {

/// The war's rankings after the previous round.
class WarRankingModel : public ListeningModel {
public:
    using Kind = enum_war_ranking_type::type;
    static WarRankingModel& Get() { return GetModel<WarRankingModel>(); }

    Kind SelectedRankingType = Kind::all;
    WarSpecies SelectedRankingSpecies = WarSpecies::None;
    void RequestRanking(Kind type);
    /// Carries the rows of the selected kind.
    Event<const RankingRows&> OnCompleteRcvRankingData;

private:
    void Listen() override;
    void Take(Kind type, const std::vector<war_ranking_struct>& lines);

    YoungAnswers<Kind, RankingRows> RankingDic;
    Askers<std::vector<war_ranking_struct>> askers; // needed since a reply doesn't name its kind
    PendingRequest request;
};

} // namespace yondel
