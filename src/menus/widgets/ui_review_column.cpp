/*
 * Shows one review with its score, and lets the player switch a vote on it or delete a review of
 * their own. A vote changes the display at once, without waiting for a reply. Once disabled, the
 * column needs SetUp again before it can report votes or deletions.
 */
#include "menus/widgets/ui_review_column.h"

#include "items/libraries/character_library_manager.h"
#include "player/user_info_model.h"
#include "protocol/structs.h"
#include "ui/widgets.h"

namespace yondel {

UIReviewColumn::UIReviewColumn() = default;

void UIReviewColumn::SetUp(const dictionary_review_struct& review, std::uint32_t myAccountId,
    const std::optional<ReviewData>& data, std::function<void(const ReviewData&)> actionReview,
    std::function<void(std::uint32_t)> actionDelete)
{
    // Without data the player counts as not having voted.
    reviewData = {review.id, data && data->isReview};
    authorAccountId = review.accountid;
    goodCount = review.score;
    OnActionReview = std::move(actionReview);
    OnActionDelete = std::move(actionDelete);
    // These texts come from other players, so their markup is ignored.
    for (const Ref<UILabel>& label : {reviewerNameLabel, reviewLabel}) label->SetMarkup(false);
    reviewerNameLabel->SetText(review.reviewer);
    reviewLabel->SetText(review.review);
    UIUtility::SetActive(deleteButton, myAccountId == authorAccountId);
    ShowVotes();
}

void UIReviewColumn::ShowVotes()
{
    scoreLabel->SetText(std::to_string(goodCount));
    goodButton->LookOf(UIButton::State::Normal).sprite =
        reviewData.isReview ? "Review_GoodBtnPushed" : "Review_GoodBtn";
    goodButton->ShowState();
}

void UIReviewColumn::OnClickSubmitRating()
{
    reviewData.isReview = !reviewData.isReview;
    // Votes alternate: a score of 7 becomes 8 with the first click and 7 again with the second.
    const int change = reviewData.isReview ? 1 : -1;
    CharacterLibraryManager::SubmitRating(reviewData.reviewId, change);
    SafeInvoke(OnActionReview, reviewData);
    goodCount += change;
    ShowVotes();
}

void UIReviewColumn::OnClickDeleteReview()
{
    // Compares with the account at the time of the click, not the one given to SetUp.
    if (UserInfoModel::Get().AccountId == authorAccountId) SafeInvoke(OnActionDelete, reviewData.reviewId);
}

void UIReviewColumn::OnDisable()
{
    // Releases whatever the callbacks have captured.
    OnActionReview = nullptr;
    OnActionDelete = nullptr;
}

} // namespace yondel
