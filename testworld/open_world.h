#pragma once

namespace yondel {
class TestWorld;

/// The world as its players find it: with all that the pieces keep back from most tests, and with what he who comes
/// back has left there.
void OpenToPlayers(TestWorld& world);
/// Of that only who and what is there to go to.
void OpenPlaces(TestWorld& world);

} // namespace yondel
