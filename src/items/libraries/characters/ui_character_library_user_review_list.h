#pragma once
#include "menus/widgets/ui_review_column.h"
#include "protocol/structs.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

/// The reviews that the player has voted on, as his device remembers them.
struct CharacterLibraryReview {
    std::vector<ReviewData> reviewDataList;
    void Fields(auto& f) { f("reviewDataList", reviewDataList); }
};

/// What players have written about a hero or a monster.
class UICharacterLibraryUserReviewList : public FieldWindow {
public:
    void SetUp(std::uint64_t libraryCode);

    void OnClickSubmitReview();
    void OnClickReadMore() { RequestReviews(); }

private:
    void OnAppear() override;
    void RequestReviews();
    void AddReviews(std::uint64_t code, const std::vector<dictionary_review_struct>& page);
    void ShowReviews();
    void ClearReviews();
    void ReloadReviews();
    Routine WaitAndRequestReviews();
    void OnActionReview(const ReviewData& vote);
    void OnActionDeleteReview(std::uint32_t reviewId);
    void OnReviewRefused();

    Field<std::uint32_t> itemsPerRequest{"itemsPerRequest", 20};
    Field<Ref<UITable>> reviewTable{"reviewTable"};
    Field<Template<UIReviewColumn>> reviewColumnBase{"reviewColumnBase"};
    Field<Ref<UIInput>> reviewInput{"reviewInput"};
    Field<Ref<SceneObject>> fetchMoreButton{"fetchMoreButton"};
    using Self = UICharacterLibraryUserReviewList;
    Handlers<&Self::OnClickSubmitReview, &Self::OnClickReadMore> handlers;

    std::uint64_t LibraryCode = 0;
    std::vector<dictionary_review_struct> reviews;
    CellList<UIReviewColumn> columns;
    std::string sentText; // he gets it back when the server refuses it
    Running reloading;
};

} // namespace yondel
