#pragma once
#include <cstdint>
#include <optional>
#include <string>

/// All that the base has to ask of the features above it, or to tell them. boot/surroundings.cpp answers.
namespace yondel::Surroundings {

/// Settings, texts and managers are there.
bool IsGlobalSetupFinished();

bool IsInArea();
bool IsInEnigma();
bool IsPlayingEventScene();
bool IsLoadingScreenShown();
/// Of the map that is loaded; 0 without one.
std::uint32_t MapId();

/// The character who leads the player's team.
std::optional<std::uint32_t> LeaderSerial();
/// Of the player's avatar of this species, when he has one.
std::optional<std::string> AvatarName(std::int32_t species);

/// Whether the picture behind the interface is blurred.
void BlurField(bool isBlurred);
/// The player's character stands still, for a window that takes the stick away.
void StopWalking();

} // namespace yondel::Surroundings
