/*
 * Joins a displayed review to the player's vote on it, and passes votes and deletions on to the
 * callbacks given to SetUp. The author and the score stay outside ReviewData, so the callback for
 * votes gets only the review's id and the vote.
 */
#pragma once
#include "core/common.h"
#include "core/yondel_behaviour.h"
#include "protocol/structs_forward.h"
#include "ui/forward.h"

namespace yondel {

/// The player's own vote on a review.
struct ReviewData {
    std::uint32_t reviewId = 0;
    bool isReview = false; // the player finds the review good

    // Names each field for a visitor, which sees a new field only if it is added here.
    void Fields(auto& f) { f("reviewId", reviewId), f("isReview", isReview); }
};

/// What a player has written about a hero.
class UIReviewColumn : public YondelBehaviour {
public:
    UIReviewColumn();
    void SetUp(const dictionary_review_struct& review, std::uint32_t myAccountId, const std::optional<ReviewData>& data,
        std::function<void(const ReviewData&)> actionReview, std::function<void(std::uint32_t reviewId)> actionDelete);
    void OnClickSubmitRating();
    void OnClickDeleteReview();

private:
    void OnDisable() override;
    void ShowVotes();

    Field<Ref<UILabel>> reviewerNameLabel{"reviewerNameLabel"}, reviewLabel{"reviewLabel"}, scoreLabel{"scoreLabel"};
    Field<Ref<UIButton>> goodButton{"goodButton"}, deleteButton{"deleteButton"};
    Handlers<&UIReviewColumn::OnClickSubmitRating, &UIReviewColumn::OnClickDeleteReview> handlers;

    ReviewData reviewData;
    std::uint32_t authorAccountId = 0;
    // Signed, so that taking back a vote can't wrap round below 0.
    std::int64_t goodCount = 0;
    std::function<void(const ReviewData&)> OnActionReview;
    std::function<void(std::uint32_t)> OnActionDelete;
};

} // namespace yondel
