/*
 * Gathers the registration of the story area's cutscenes, dramas, event scenes, movie players and
 * windows in one call, and registers the emotion window and its cell directly.
 */
#include "story/register.h"
#include "resources/resources_manager.h"
#include "story/cutscene_manager.h"
#include "story/emotions/ui_emotion_window.h"
#include "story/event_scene_manager.h"

#include "story/chapters/register.h"
#include "story/movie/ui_movie_player.h"
#include "story/quests/register.h"
#include "story/ui_drama.h"

namespace yondel {

void RegisterStoryComponents()
{
    RegisterCutscenes();
    RegisterDrama();
    RegisterFor<UIEmotionWindow, UIEmotionWindowCell>(WindowIndex::EmotionWindow);
    RegisterEventScenes();
    RegisterMoviePlayers();
    RegisterQuestWindows();
    RegisterStoryWindows();
}

} // namespace yondel
