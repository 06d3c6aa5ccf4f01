#pragma once

namespace yondel {
class TestWorld;

/// The world as its players find it: with all that the pieces keep back from most tests.
void OpenToPlayers(TestWorld& world);

} // namespace yondel
