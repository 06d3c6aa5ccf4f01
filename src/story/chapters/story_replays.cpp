/*
 * Replays cutscenes, dramas and event scenes and undoes temporary changes afterwards.
 * HoweverItEnds ties such a change to the life of the callback that is handed to the scene:
 * calling it or dropping its last copy undoes the change, while `then` runs only on a call. The
 * play functions don't call CheckNotInEnigma themselves, so that test is up to their callers.
 */
#include "story/chapters/story_replays.h"

#include "core/scope_exit.h"
#include "field/field_scene.h"
#include "input_sound/sound/sound_manager.h"
#include "items/inventory/item_inventory_model.h"
#include "modes/enigma_model.h"
#include "story/bookshelf/bookshelf_model.h"
#include "story/chapters/story_views.h"
#include "story/cutscenes/cutscene_player.h"
#include "story/event_scene_manager.h"
#include "story/quests/rewards/ui_quest_reward_window.h"
#include "story/ui_drama.h"
#include "ui/dialog/notices.h"
#include "ui/window/window_manager.h"

namespace yondel {

std::function<void()> StoryReplays::HoweverItEnds(std::function<void()> restore, std::function<void()> then)
{
    using Restores = std::optional<ScopeExit<std::function<void()>>>;
    // std::function needs a copyable callable, so all copies share one ScopeExit. Resetting it
    // runs `restore` before `then`; a second call would find it empty and run only `then`.
    return [restores = std::make_shared<Restores>(std::in_place, std::move(restore)), then = std::move(then)] {
        restores->reset();
        SafeInvoke(then);
    };
}

bool StoryReplays::CheckNotInEnigma()
{
    const bool isInEnigma = EnigmaModel::Get().IsNowEnigmaMode();
    if (isInEnigma) Tell("DIC_CAN_NOT_EXECUTE_STORY_LOG_IN_ENIGMA");
    return !isInEnigma;
}

bool StoryReplays::PlayOwnCutscene(std::int32_t code, std::function<void()> then)
{
    const std::int32_t species = CutscenePlayer::ConvCutsceneCodeToSpecies(code);
    // With species 0, no avatar is needed and the cutscene is played by its own code. Otherwise
    // the code is converted to a chapter and a race.
    if (species != 0 && !ItemInventoryModel::Get().GetAvatar(species)) return false;
    FieldScene::GetInstance()->PlayCutscene(species != 0 ? CutscenePlayer::ConvCutsceneCodeToChapter(code) : code,
        species != 0 ? CutscenePlayer::OwnRaceFor(code) : 0, false, true, std::move(then));
    return true;
}

bool StoryReplays::PlayTalk(const YondelFacilityTalkData& talk, std::function<void()> then)
{
    if (talk.dramaCode <= 0 && talk.eventSceneCode != 0) {
        FieldScene::GetInstance()->PlayMemoriesEventScene(talk.eventSceneCode, std::move(then), false);
        return true;
    }
    UIDrama::SetDramaMemories(true);
    const auto end = HoweverItEnds([] { UIDrama::SetDramaMemories(false); }, std::move(then));
    // If there is nothing to play, no copy of `end` survives the return, so the memories flag is
    // switched off again without calling `then`.
    if (talk.dramaCode <= 0) return talk.cutsceneCode > 0 && PlayOwnCutscene(talk.cutsceneCode, end);
    UIDrama::Play({.code = talk.dramaCode, .index = talk.dramaIndex, .result = [end](const DramaEnd& played) {
                       if (played.isCutShort) return;
                       WindowManager::Close(WindowIndex::Drama);
                       end();
                   }});
    return true;
}

bool StoryReplays::PlayFromBookshelf(std::uint64_t sceneCode, std::uint64_t reportedCode, std::function<void()> then)
{
    // Tested before the server is told and the music paused, so that a false result leaves nothing
    // to undo.
    if (!EventSceneManager::GetInstance() || !FieldScene::GetInstance()) return false;
    BookshelfModel::SendRequestStartPlay(reportedCode);
    const int music = SoundManager::GetInstance() ? SoundManager::GetInstance()->PlayBGMID() : 0;
    SoundManager::PauseBGM(false);
    WindowManager::IgnoreEffectBlurUser();
    // Captures copies, because it can run after this function has returned.
    const auto restore = [=] {
        BookshelfModel::SendRequestEndPlay(reportedCode);
        SoundManager::UnPauseBGM(false);
        if (music != 0) SoundManager::PlayBGM(music);
        WindowManager::ClearIgnoreEffectBlurUserList();
    };
    FieldScene::GetInstance()->PlayMemoriesEventScene(sceneCode, HoweverItEnds(restore, std::move(then)), false);
    return true;
}

void StoryReplays::ShowRewards(const CharacterStoryData& episode)
{
    if (const auto items = StoryRewardStrip::RewardsOf(episode); !items.empty())
        WindowManager::CreateAndOpen<&UIQuestRewardWindow::SetUp>(episode.code, items);
}

} // namespace yondel
