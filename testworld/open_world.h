#pragma once

namespace yondel {
class TestWorld;

/// Prepares the world for a person to play: switches on all that the pieces leave out for tests, and loads what the
/// player has left there. Tests call Playing::StartWorld first, since the player of their first world isn't new.
void OpenToPlayers(TestWorld& world);
/// Switches on only the characters and places that can be visited.
void OpenPlaces(TestWorld& world);

} // namespace yondel
