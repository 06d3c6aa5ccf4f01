#pragma once
#include "core/common.h"
#include "masterdata/records.h"

namespace yondel {

/// Playing once more what the player has seen.
namespace StoryReplays {

/// He is told when he is in the enigma.
bool CheckNotInEnigma();
/// A cutscene of a species is played with his avatar of it; false, and no `then`, when he has none.
bool PlayOwnCutscene(std::int32_t code, std::function<void()> then);
/// The callback for a scene or a drama that takes something: does the first before the second. One that a battle,
/// another area or another drama cuts short drops its callback unheard: then the first alone.
std::function<void()> HoweverItEnds(std::function<void()> restore, std::function<void()> then = {});
/// The drama, event scene or cutscene of a talk; false, and no `then`, when there is nothing to play.
bool PlayTalk(const YondelFacilityTalkData& talk, std::function<void()> then);
/// An event scene of the bookshelf. The server is told of its start and end by `reportedCode`; the music pauses.
bool PlayFromBookshelf(std::uint64_t sceneCode, std::uint64_t reportedCode, std::function<void()> then);
/// What the episode brings, as if he had just got it.
void ShowRewards(const CharacterStoryData& episode);

} // namespace StoryReplays

} // namespace yondel
