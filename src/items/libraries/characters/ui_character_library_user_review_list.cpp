/*
 * Shows the reviews of one library entry page by page and lets the player write, delete and vote.
 * Requests go out through CharacterLibraryManager, and the answers come back through its events,
 * which OnAppear subscribes to. AddReviews appends each page to the stored reviews, and
 * ShowReviews builds the rows from them. After a review is sent or deleted, the list is emptied
 * and loaded again.
 */
#include "items/libraries/characters/ui_character_library_user_review_list.h"

#include "core/settings/game_config.h"
#include "items/libraries/character_library_manager.h"
#include "masterdata/helpers/ngword_table_helper.h"
#include "player/user_info_model.h"
#include "social/player_text.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"

#include "engine/ui/ui_input.h"

namespace yondel {

void UICharacterLibraryUserReviewList::OnAppear()
{
    ClearReviews();
    const auto& library = CharacterLibraryManager::GetInstance();
    if (!library) return;
    Hear<&Self::AddReviews>(library->OnReviewLoaded);
    Hear<&Self::OnReviewRefused>(library->OnReviewSubmissionFailed);
    Hear(library->OnRatingSubmissionFailed, [] { Tell("DIC_LIBRARY_REVIEW_SEND_FAILED"); });
}

void UICharacterLibraryUserReviewList::SetUp(std::uint64_t libraryCode)
{
    // An unsent text belongs to one entry: it stays if the same entry is opened again and is
    // dropped for another.
    if (std::exchange(LibraryCode, libraryCode) != libraryCode) reviewInput->SetValue("");
    ClearReviews();
    RequestReviews();
}

void UICharacterLibraryUserReviewList::RequestReviews()
{
    CharacterLibraryManager::LoadReview(LibraryCode, itemsPerRequest);
}

void UICharacterLibraryUserReviewList::AddReviews(std::uint64_t code, const std::vector<dictionary_review_struct>& page)
{
    constexpr int mostLines = 3;
    // A page requested for an earlier entry can arrive after the window has turned to a new one.
    // Its code no longer matches, so it is dropped.
    if (code != LibraryCode) return;
    // Works on copies, because the page is const. The text is cut to three lines before it is
    // masked.
    for (dictionary_review_struct review : page) {
        review.reviewer = PlayerText::OneLine(review.reviewer);
        review.review = PlayerText::Masked(PlayerText::FirstLines(review.review, mostLines));
        reviews.push_back(std::move(review));
    }
    ShowReviews();
}

void UICharacterLibraryUserReviewList::ShowReviews()
{
    const auto& votes = Config::GetGameConfig().LibraryReviewData.Value().reviewDataList;
    columns.Refill(
        reviewTable, reviewColumnBase, reviews, [&](UIReviewColumn& column, const dictionary_review_struct& review) {
            // The player's earlier vote comes from the device and is found by the review's ID.
            // Without one the column gets nullopt.
            const auto vote = std::ranges::find(votes, review.id, &ReviewData::reviewId);
            column.SetUp(review, UserInfoModel::Get().AccountId,
                vote == votes.end() ? std::nullopt : std::optional(*vote), std::bind_front(&Self::OnActionReview, this),
                std::bind_front(&Self::OnActionDeleteReview, this));
        });
    UIUtility::SetActive(fetchMoreButton, !reviews.empty());
}

void UICharacterLibraryUserReviewList::ClearReviews()
{
    // Stops a reload that is still waiting. Otherwise it would send a second request after the one
    // from SetUp, and the same page could be appended twice.
    reloading.Stop();
    reviews.clear();
    ShowReviews();
}

void UICharacterLibraryUserReviewList::ReloadReviews()
{
    ClearReviews();
    reloading = StartRoutine(WaitAndRequestReviews());
}

Routine UICharacterLibraryUserReviewList::WaitAndRequestReviews()
{
    // Until the request goes out the list is empty and the button for more reviews is hidden.
    co_await Seconds(1);
    RequestReviews();
}

void UICharacterLibraryUserReviewList::OnClickSubmitReview()
{
    const std::string text = reviewInput->Value();
    if (text.empty()) return;
    // Returns before the field is cleared, so the player can correct the text.
    if (NgwordTableHelper::IsNameContainNGWord(text)) return Tell("DIC_LIBRARY_REVIEW_SEND_FAILED_NG_WORD");
    CharacterLibraryManager::SubmitReview(LibraryCode, text);
    sentText = text;
    reviewInput->SetValue("");
    ReloadReviews();
}

void UICharacterLibraryUserReviewList::OnReviewRefused()
{
    Tell("DIC_LIBRARY_REVIEW_SEND_FAILED");
    // Text written since the sending isn't overwritten. std::exchange empties sentText, so a text
    // is put back only once.
    if (reviewInput->Value().empty()) reviewInput->SetValue(std::exchange(sentText, {}));
}

void UICharacterLibraryUserReviewList::OnActionReview(const ReviewData& vote)
{
    auto& stored = Config::GetGameConfig().LibraryReviewData;
    CharacterLibraryReview record = stored.Value();
    // Keeps one record per review: a new vote replaces the earlier one, and the first vote is
    // appended.
    const auto earlier = std::ranges::find(record.reviewDataList, vote.reviewId, &ReviewData::reviewId);
    (earlier != record.reviewDataList.end() ? *earlier : record.reviewDataList.emplace_back()) = vote;
    stored.Set(record);
    // The row itself already shows the new score. Update the stored reviews, too, since the next page shows all rows
    // again.
    for (dictionary_review_struct& review : reviews)
        if (review.id == vote.reviewId)
            review.score = TruncateTo<std::int32_t>(review.score + (vote.isReview ? 1.0 : -1.0));
}

void UICharacterLibraryUserReviewList::OnActionDeleteReview(std::uint32_t reviewId)
{
    CharacterLibraryManager::RetractRating(reviewId);
    ReloadReviews();
}

} // namespace yondel
