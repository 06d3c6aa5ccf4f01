/*
 * Connects running event scenes to one shared window with captions, a skip button, fades and race
 * displays. Set subscribes to the events of a scene and opens the window; Remove ends the
 * subscription, clears what the scene left behind and closes the window after the last scene. In
 * between, start and end events of commands update the references to the current talk, skip and
 * race commands, and the visible state follows from these.
 */
#include "story/event_scenes/menu/ui_event_scene_menu.h"
#include "engine/animation/animation_player.h"
#include "masterdata/database_asset.h"
#include "story/event_scenes/menu/race_rankings.h"
#include "ui/widget/ui_text_analysis.h"
#include "ui/widgets.h"

namespace yondel {

void UIEventSceneMenu::Set(EventSceneSystem& scene)
{
    // A scene that is set again must not be subscribed twice, or its events would arrive twice.
    if (std::ranges::none_of(CurrentEventScenes, [&](const auto& one) { return one->scene == &scene; })) Follow(scene);
    if (!IsOpen()) Open();
}

void UIEventSceneMenu::Follow(EventSceneSystem& scene)
{
    // Held by pointer, so the address of the subscriber stays the same when the vector grows.
    Following& owner = *CurrentEventScenes.emplace_back(std::make_unique<Following>());
    owner.scene = &scene;
    scene.OnStartTalkCommand.Add(owner, std::bind_front(&UIEventSceneMenu::OnStartTalk, this));
    scene.OnEndTalkCommand.Add(owner, [this](const Command&) { HideCaption(); });
    scene.OnStartSkipCommand.Add(owner, std::bind_front(&UIEventSceneMenu::OnStartSkip, this));
    scene.OnEndSkipCommand.Add(owner, std::bind_front(&UIEventSceneMenu::OnEndSkip, this));
    scene.OnDisplayRace.Add(owner, std::bind_front(&UIEventSceneMenu::OnDisplayRace, this));
    scene.OnStartChangePlayerRanking.Add(owner, [this](int rank) { eventRaceRanking->ChangePlayerRankRequest(rank); });
    scene.OnStartSetUpRaceRanking.Add(
        owner, [this](int rank, const auto& codes) { eventRaceRanking->SetUp(rank, codes); });
    scene.OnStartSetUpRaceResultRanking.Add(
        owner, [this](int rank, const auto& codes) { ventRaceResultRanking->SetUp(rank, codes); });
}

void UIEventSceneMenu::Remove(EventSceneSystem& scene)
{
    // Entries whose scene no longer exists are dropped as well.
    if (std::erase_if(CurrentEventScenes, [&](const auto& one) { return !one->scene || one->scene == &scene; }) > 0)
        ResetFlashAnimation(false);
    // The menu no longer receives the end events of this scene's commands.
    const auto isOver = [&](const Ref<const Command>& one) { return !one || &one->CurrentSystem() == &scene; };
    if (isOver(CurrentTalkCommand)) HideCaption();
    std::erase_if(CurrentSkipCommands, isOver);
    ShowSkip();
    // An open question may refer to a section of the removed scene.
    CommonDialogManager::ForceClose();
    if (CurrentEventScenes.empty()) Close();
}

void UIEventSceneMenu::OnAppear()
{
    HideCaption();
    ShowSkip();
    UIUtility::SetActiveObjects(
        {progressBarContent, raceRankingContent, raceResultContent, raceWinEffectContent, raceLoseEffectContent},
        false);
    // Forced, because a fade that has finished no longer counts as playing but may have left the
    // screen dark.
    ResetFlashAnimation(true);
}

void UIEventSceneMenu::ShowSkip() { UIUtility::SetActive(skipObject, !CurrentSkipCommands.empty()); }

void UIEventSceneMenu::OnStartTalk(const Command& command, Row<CutsceneTalkTableData> line)
{
    // Without a text the previous caption stays as it is.
    if (!line) return;
    CurrentTalkCommand = &command;
    UIUtility::SetLabelText(talkTextLavel, UITextAnalysis::Analysis(line->text));
    UIUtility::SetActive(captionObject, true);
}

/// Called at the end of each spoken line, even if the caption already shows another line.
void UIEventSceneMenu::HideCaption()
{
    CurrentTalkCommand = nullptr;
    UIUtility::SetActive(captionObject, false);
}

void UIEventSceneMenu::OnStartSkip(const Command& command)
{
    CurrentSkipCommands.emplace_back(&command);
    ShowSkip();
}

void UIEventSceneMenu::OnEndSkip(const Command& command)
{
    std::erase_if(CurrentSkipCommands, [&](const auto& section) { return !section || section == &command; });
    // While another section is open the question stays, and a yes then applies to that section.
    if (CurrentSkipCommands.empty()) CommonDialogManager::ForceClose();
    ShowSkip();
}

void UIEventSceneMenu::OnClickSkip()
{
    AskYesNo("DIC_CUTSCENE_SKIP_DIALOG", WhileAlive(*this, [this] {
        // Looked up when the player answers and not at the tap, since sections can start or end
        // while the question is open.
        const Command* section = CurrentSkipCommands.empty() ? nullptr : CurrentSkipCommands.back().Get();
        if (!section) return;
        // The section may belong to a nested scene, so the skip goes to the system that runs it.
        section->CurrentSystem().OnSkipFromUI(*section);
        ResetFlashAnimation(true); // the skip may jump past the command that would light up a dark screen again
    }));
}

void UIEventSceneMenu::OnDisplayRace(const Command& command, RaceDisplay display, bool show)
{
    if (display == RaceDisplay::ProgressBar) race = show ? &command : nullptr;
    // The win and lose effects replace each other, so both are hidden before one is shown. This
    // relies on them being the last values of RaceDisplay.
    if (display >= RaceDisplay::WinEffect)
        UIUtility::SetActiveObjects({raceWinEffectContent, raceLoseEffectContent}, false);
    // Must have the same order as RaceDisplay, whose value is the index.
    const Ref<SceneObject> contents[] = {
        progressBarContent, raceRankingContent, raceResultContent, raceWinEffectContent, raceLoseEffectContent};
    UIUtility::SetActive(contents[static_cast<int>(display)], show);
}

void UIEventSceneMenu::OnUpdate()
{
    if (race) UIUtility::SetProgressBarValue(progressBar, race->Rate());
}

void UIEventSceneMenu::ResetFlashAnimation(bool forceRefresh)
{
    if (flashAnimation && (forceRefresh || flashAnimation->Playing())) flashAnimation->Play("DramaFlashReset");
}

Routine UIEventSceneMenu::PlayFlash(std::string animationClipName)
{
    // The menu can be destroyed while the routine waits, so it is checked through references and
    // not through this.
    const Ref<UIEventSceneMenu> self = this;
    const Ref<AnimationPlayer> flash = flashAnimation;
    if (!flash || !flash->Play(animationClipName)) co_return;
    // Closing the menu also ends the wait, so a caller isn't held up by a clip that nobody sees.
    co_await Until([self, flash] { return !self || !self->IsOpen() || !flash || !flash->Playing(); });
}

} // namespace yondel
