#pragma once
#include "menus/widgets/ui_review_column.h"
#include "protocol/structs.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

/// The reviews on which the player has voted. Stored on the device.
struct CharacterLibraryReview {
    std::vector<ReviewData> reviewDataList;
    void Fields(auto& f) { f("reviewDataList", reviewDataList); }
};

/// Lists players' reviews of a hero or monster. The player can write one and vote on others.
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
    std::string sentText; // put back into the input field if the server rejects the review
    Running reloading;
};

} // namespace yondel
