/*
 * Runs the drama commands that ask the player something or deal with quests and stories. Each
 * command checks its arguments and data first and, if they are usable, gives the drama a routine
 * to wait for; the routine shows a window and may write the next branch to AnalysisChainIndex. For
 * a quest offered by the drama itself, the server's reply arrives separately through
 * SyncOrderQuestResponse, which releases the waiting routine by setting nextFlag.
 */
#include "story/drama/drama_commands.h"

#include "core/object_helpers.h"
#include "masterdata/helpers/quest_table_helper.h"
#include "masterdata/helpers/story_table_helper.h"
#include "modes/dungeon_models.h"
#include "story/chapters/ui_story_start_end_window.h"
#include "story/quests/quest_model.h"
#include "story/quests/ui_quest_order_window.h"
#include "story/ui_drama.h"
#include "ui/dialog/notices.h"
#include "ui/window/window_routines.h"

namespace yondel {

void UIDrama::SyncOrderQuestResponse(std::uint32_t questCode, bool success)
{
    // Accepts just the first reply, and only for the quest on offer. The result is stored before
    // the flag that tells the waiting routine to read it.
    if (nextFlag || !questData || questData->code != questCode) return;
    IsSuccess = success;
    nextFlag = true;
}

namespace drama_commands {
namespace {

// The longest wait for a reply or a reward window, so that a silent server can't hold the drama
// for good.
constexpr float serverSeconds = 5;

/// If the dialog is closed without an answer, the branch for "no" follows.
Routine AskAndBranch(UIDrama& drama, std::string text, int yes, int no, std::function<void()> onYes)
{
    // Filled by "yes" alone, so whether it is ready tells the two outcomes apart once the dialog
    // has closed.
    Answer<bool> agreed;
    CommonDialogManager::Open_YesNo(text, [tell = agreed.Callback()] { tell(true); });
    co_await DialogClosed();
    if (agreed.Ready()) SafeInvoke(onYes);
    drama.AnalysisChainIndex = agreed.Ready() ? yes : no;
}

void Confirm(UIDrama& drama, const DramaWord& word, std::function<void()> onYes = {})
{
    // "</confirmation$Sure?$1$2>" has four words: the command, the question, branch 1 for yes and
    // 2 for no.
    if (word.size() != 4) return;
    drama.PauseFor(AskAndBranch(drama, std::string(word[1]), word.Get<int>(2), word.Get<int>(3), std::move(onYes)));
}

Routine OfferQuest(UIDrama& drama, Row<QuestData> quest, int yes, int no, bool waitsForServer)
{
    using Window = UIQuestOrderWindow;
    const bool isShown = co_await ShowUntilClosed<Window>([quest](Window& window) {
        window.OpenQuestQrderWindow(
            quest, QuestModel::GetGroupQuestRewards(quest->groupCode), Window::QuestOrderType::Drama);
    });
    const Window* window = isShown ? WindowManager::GetWindow<Window>() : nullptr;
    bool isOrdered = window && window->Result();
    // The player's consent isn't enough if the drama made the offer: the server may refuse, and
    // its result then replaces the window's. A declined offer skips this wait.
    if (isOrdered && waitsForServer) {
        co_await WaitAtMost(serverSeconds, [&drama] { return drama.nextFlag; });
        isOrdered = UIDrama::IsSuccess;
    }
    drama.AnalysisChainIndex = isOrdered ? yes : no;
}

Routine WaitForReward()
{
    const auto reward = [] { return WindowManager::GetWindow(WindowIndex::QuestReward); };
    // The limit applies only to the appearance of the window. Once it is open, the player may read
    // it for as long as they like.
    if (co_await WaitAtMost(serverSeconds, [reward] { return reward() && reward()->IsOpend(); }))
        co_await WaitForClose(reward());
}

/// None during a replay.
Row<CharacterStoryData> StoryOf(const DramaWord& word)
{
    const auto code = word.Get<std::uint64_t>(1);
    // A code of 0 also gives none, so the callers then show no window and don't pause the drama.
    return UIDrama::IsDramaMemories || code == 0 ? nullptr : CharacterStoryTableHelper::GetCharacterStory(code);
}

Routine ShowStoryStart(UIDrama& drama, Row<CharacterStoryData> story, bool mayDecline, std::optional<int> no)
{
    using Window = UIStoryStartEndWindow;
    const bool isShown = co_await ShowUntilClosed<Window>([=](Window& window) {
        window.SetupStart(story, mayDecline ? Window::OPEN_STATUS::YESNO : Window::OPEN_STATUS::YES);
    });
    const Window* window = isShown ? WindowManager::GetWindow<Window>() : nullptr;
    // With "</story_start$9$1$2>" declining leads to branch 2. If declining isn't allowed or no
    // branch is given, the drama keeps its course. A window that couldn't be shown counts as
    // declined.
    if (mayDecline && no && !(window && window->IsStart)) drama.AnalysisChainIndex = no;
}

Routine ShowStoryEnd(Row<CharacterStoryData> story)
{
    co_await ShowUntilClosed<UIStoryStartEndWindow>([=](UIStoryStartEndWindow& window) { window.SetupEnd(story); });
}

} // namespace

void Confirmation(UIDrama& drama, const DramaWord& word) { Confirm(drama, word); }

void DungeonExitConfirmation(UIDrama& drama, const DramaWord& word)
{
    Confirm(drama, word, [] { InstanceDungeonModel::Get().RequestInstanceDungeonExit(); });
}

void OrderQuest(UIDrama& drama, const DramaWord& word)
{
    // State left by an earlier offer is cleared before the handler is added, so an old result
    // can't release the new wait.
    UIDrama::ResetQuestOrderStatus();
    drama.nextFlag = false;
    const int yes = word.Get<int>(1), no = word.Get<int>(2);
    // If the server has already chosen the quest, the drama doesn't wait for the server's reply to the player's answer.
    const bool isDramaOrder = drama.optionValue == 0;
    if (isDramaOrder) {
        drama.optionValue = word.Get<std::uint32_t>(3);
        auto& answers = QuestModel::Get().OnRecvQuestOrderStatus;
        // Removed before it is added, so a drama that offers several quests isn't registered
        // twice.
        answers.RemoveAll(drama);
        answers.Add<&UIDrama::SyncOrderQuestResponse>(drama);
    }
    // Set before the pause, because replies are compared with this quest's code. For an unknown
    // quest the command ends here, without a pause or a change of branch.
    UIDrama::questData = QuestTableHelper::GetQuest(drama.optionValue);
    if (!UIDrama::questData) return;
    drama.IsSkip = false;
    drama.PauseFor(OfferQuest(drama, UIDrama::questData, yes, no, isDramaOrder));
}

void SendQuestClear(UIDrama& drama, const DramaWord&)
{
    // Sends the request and lets the drama go on at once; the command below also waits for the
    // reward.
    if (QuestTableHelper::GetQuest(drama.optionValue)) QuestModel::SendQuestClearRequest(drama.optionValue);
}

void SendSynchronizeQuestClear(UIDrama& drama, const DramaWord&)
{
    if (!QuestTableHelper::GetQuest(drama.optionValue)) return;
    // The code is registered before the request goes out, so it is in place whenever the reply
    // comes.
    QuestModel::Get().AddIgnoreWaitCode(drama.optionValue);
    QuestModel::SendQuestClearRequest(drama.optionValue);
    drama.PauseFor(WaitForReward());
}

void StoryStart(UIDrama& drama, const DramaWord& word)
{
    // A missing second argument counts as 0, which means that the story can't be declined.
    if (const auto story = StoryOf(word))
        drama.PauseBehind(ShowStoryStart(drama, story, word.GetOr<std::uint64_t>(2, 0) != 0, word.Try<int>(3)));
}

void StoryEnd(UIDrama& drama, const DramaWord& word)
{
    // The end of a story offers no choice, so this pauses the drama but never changes its branch.
    if (const auto story = StoryOf(word)) drama.PauseBehind(ShowStoryEnd(story));
}

} // namespace drama_commands
} // namespace yondel
