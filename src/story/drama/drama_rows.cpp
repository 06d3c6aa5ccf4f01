#include "story/ui_drama.h"

#include "core/guarded.h"
#include "core/object_helpers.h"
#include "core/settings/game_config.h"
#include "core/ui_utility.h"
#include "input_sound/sound/sound_manager.h"
#include "masterdata/database_asset.h"
#include "masterdata/helpers/story_table_helper.h"
#include "story/drama/drama_cast.h"
#include "story/drama/drama_commands.h"
#include "story/drama/drama_text.h"
#include "story/drama/drama_windows.h"
#include "story/drama/ui_drama_talk_balloon.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

#include "engine/scene.h"

// Plays the rows of a branch.
namespace yondel {
namespace {

bool IsSkipTarget(const DramaData& row)
{
    return row.target && row.target != DramaTarget::Question && row.target != DramaTarget::WaitToTap;
}

float AutoSeconds(const DramaData& row)
{
    if (row.target == DramaTarget::WaitToTap) return 3;
    return 0.1f * static_cast<float>(Utf16Length(DramaText(row))) + 1;
}

Routine UntilFinished(std::shared_ptr<const UIDrama::OutsideAnalysisCoroutinInfo> info)
{
    co_await Until([info] { return !info || info->IsFinish; });
}

} // namespace

Routine UIDrama::DramaProcess(std::int32_t code, std::int32_t index, std::uint32_t option)
{
    const int generation = ++playUniqueID;
    co_await DatabaseAsset::GetInstance().LoadDramaTable(code);
    if (generation != playUniqueID) co_return;
    if (const auto& data = DatabaseAsset::GetInstance().Database; rowSources.empty() || rowSources.back() != data)
        rowSources.push_back(data);
    for (std::optional next = index; next; next = AnalysisChainIndex, option = optionValue) {
        AnalysisChainIndex.reset();
        analysisCoroutine = {};
        ResetAnimations(false);
        const auto rows = rowsLeft = DramaTableHelper::GetDramaList(code, *next);
        if (rows.empty()) break;
        PlayingCode = code;
        PlayingIndex = *next;
        optionValue = option;
        const auto motions = co_await DramaCast::LoadMotions(rows);
        for (const Row<DramaData> row : rows) {
            co_await Guarded("row of a drama", PlayRow(row)); // one that fails is left out
            if (generation != playUniqueID) co_return;
            if (AnalysisChainIndex) break;
            std::erase(rowsLeft, row);
        }
    }
    EndDrama();
}

Routine UIDrama::PlayRow(Row<DramaData> row)
{
    if (!HasSkipText(row->text)) history->Add(row);
    UIUtility::SetActive(historyOpenButton, true);
    co_await NextFrame();

    const bool isAnalysis = row->target == DramaTarget::AnalysisOnly;
    if (IsSkip && IsSkipTarget(*row)) {
        if (isAnalysis) co_await UpdateStateAnalysis(row);
        prevCharaDrama = row;
        co_return;
    }
    IsSkip = false;
    if (const auto& sound = SoundManager::GetInstance(); sound && row->voiceID != 0) {
        playingVoice = row->voiceID;
        sound->PlayVoice(row->voiceID);
    }
    co_await (isAnalysis ? UpdateStateAnalysis(row) : UpdateState(row));
    if (!AnalysisChainIndex) {
        if (row->tapDelay > 0) co_await Seconds(row->tapDelay);
        StopVoice();
    }
    IsTouch = false;
    UIUtility::SetActive(pleaseTapObject, false);
}

void UIDrama::StopVoice()
{
    const int voice = std::exchange(playingVoice, 0);
    if (const auto& sound = SoundManager::GetInstance(); sound && voice != 0) sound->StopVoice(voice);
}

Routine UIDrama::UpdateState(Row<DramaData> row)
{
    ShowCharacters(*row);
    if (HasSkipText(row->text)) {
        co_await WaitAtMost(5, [this] { return !cast->IsLoading(); });
        IsTouch = true;
    } else {
        talkBalloon->Request(*row);
    }
    if (!row->target || row->target == DramaTarget::EventOnly) co_return;
    if (row->target == DramaTarget::WaitToTap) UIUtility::SetActive(pleaseTapObject, true);
    co_await (row->target == DramaTarget::Question ? AskQuestion(row) : WaitForTap(row));
}

Routine UIDrama::AskQuestion(Row<DramaData> row)
{
    IsSkip = false;
    if (const auto passed = std::exchange(prevCharaDrama, nullptr)) ShowCharacters(*passed);
    ShowPaceButtons(false);
    Answer<std::int32_t> answer;
    const bool hasChoices = questionButtonList->Open(*row, AnalysisQuestionParam(row->text), answer.Callback());
    if (!hasChoices) co_return ShowPaceButtons(true);
    const std::int32_t chosen = co_await answer;
    co_await Seconds(0.1f);
    if (chosen == PlayingIndex) co_return;
    ShowPaceButtons(true);
    AnalysisChainIndex = chosen;
}

Routine UIDrama::WaitForTap(Row<DramaData> row)
{
    const float limit = AutoSeconds(*row);
    for (autoWaitTimer = 0; !IsTouch && !IsSkip; co_await NextFrame()) {
        const bool runs =
            Config::GetGameConfig().AutoDramaButton.Value() && !history->IsOpen() && !IsPause && !IsTemporarilyHidden();
        autoWaitTimer = runs ? autoWaitTimer + object.GetScene().time.delta : 0;
        const auto& sound = SoundManager::GetInstance();
        if (autoWaitTimer <= limit || (sound && sound->IsPlaying(row->voiceID))) continue;
        autoWaitTimer = 0;
        OnTouch();
    }
    if (!IsTouch) prevCharaDrama = row;
}

Routine UIDrama::UpdateStateAnalysis(Row<DramaData> row)
{
    for (const std::string_view word : CommandWords(row->text))
        Guard(word, [&] {
            const auto hook = onAnalysisProcess;
            if (!hook || !hook(word, *this)) RunDramaCommand(*this, word);
        });
    co_await Until([this] { return !IsPause && !IsTemporarilyHidden(); });
    if (AnalysisChainIndex || analysisCoroutine.Done()) co_return;
    // In a routine of its own, so that an error doesn't end the drama.
    command = StartRoutine(std::move(analysisCoroutine));
    co_await Running(command);
}

void UIDrama::SetAnalysisCoroutineFromOutside(std::shared_ptr<const OutsideAnalysisCoroutinInfo> info)
{
    SetAnalysisCoroutine(UntilFinished(std::move(info)));
}

Routine UIDrama::Paused(Routine routine, bool givesWay)
{
    const int generation = playUniqueID;
    IsPause = true;
    if (givesWay) WindowManager::SetTemporarilyHideWindow(*this, WindowIndex::Drama, true);
    // Stored, so that the next drama can stop the routine: a late answer must not affect that drama.
    command = StartRoutine(std::move(routine));
    co_await Running(command);
    if (generation != playUniqueID) co_return;
    if (givesWay) WindowManager::SetTemporarilyHideWindow(*this, WindowIndex::Drama, false);
    IsPause = false;
}

Routine UIDrama::WaitFadeAndTap()
{
    const auto isStill = [this] { return !flashAnimation->Playing(); };
    HideCharacters();
    flashAnimation->Play("DramaBlackOut");
    co_await Until(isStill);
    UIUtility::SetActive(pleaseTapObject, true);
    co_await Until([this] { return IsTouch; });
    UIUtility::SetActive(pleaseTapObject, false);
    co_await Seconds(0.5f);
    flashAnimation->Play("DramaBlackIn");
    co_await Until(isStill);
}

} // namespace yondel
