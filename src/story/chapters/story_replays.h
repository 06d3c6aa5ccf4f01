#pragma once
#include "core/common.h"
#include "masterdata/records.h"

namespace yondel {

/// Replays of scenes that the player has already seen.
namespace StoryReplays {

/// False inside an enigma, where replays aren't possible; the player is told so.
bool CheckNotInEnigma();
/// Plays a cutscene with the player's own avatar of its species. Returns false, without calling `then`, if the player
/// has no such avatar.
bool PlayOwnCutscene(std::int32_t code, std::function<void()> then);
/// Returns a callback for a scene or drama that first calls `restore` and then `then`. If a battle, a change of area or
/// another drama cuts the scene short, the callback is destroyed without having been called; then only `restore` runs.
std::function<void()> HoweverItEnds(std::function<void()> restore, std::function<void()> then = {});
/// Plays the drama, event scene or cutscene of a talk. Returns false, without calling `then`, if there is nothing to
/// play.
bool PlayTalk(const YondelFacilityTalkData& talk, std::function<void()> then);
/// Plays an event scene of the bookshelf with the music paused. The server is told about start and end with
/// `reportedCode`.
bool PlayFromBookshelf(std::uint64_t sceneCode, std::uint64_t reportedCode, std::function<void()> then);
/// Shows the episode's rewards as if the player had just received them.
void ShowRewards(const CharacterStoryData& episode);

} // namespace StoryReplays

} // namespace yondel
