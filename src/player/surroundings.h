#pragma once
#include <cstdint>
#include <optional>
#include <string>

/// The functions of the features above that the lower layers may call. They are implemented in boot/surroundings.cpp.
namespace yondel::Surroundings {

/// Whether settings, texts and managers are ready.
bool IsGlobalSetupFinished();

bool IsInArea();
bool IsInEnigma();
bool IsPlayingEventScene();
bool IsLoadingScreenShown();
/// The id of the loaded map; 0 when there is none.
std::uint32_t MapId();

/// The character who leads the player's team.
std::optional<std::uint32_t> LeaderSerial();
/// The name of the player's avatar of this species, if there is one.
std::optional<std::string> AvatarName(std::int32_t species);

/// Blurs the picture of the field behind the interface, or ends that.
void BlurField(bool isBlurred);
/// Stops the player's character, for a window that disables the virtual stick.
void StopWalking();

} // namespace yondel::Surroundings
