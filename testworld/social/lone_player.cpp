#include "testworld/social/social_world.h"
#include "testworld/test_world.h"

namespace yondel {
namespace {

/// The player's chat, mails and searches are answered, although nobody else is there.
class LonePlayer : public WorldPiece {
public:
    using WorldPiece::WorldPiece;
    void OnEnter() override
    {
        if (!std::exchange(hasJoined, true)) social.Join(world.area, 1, world.Visitor().name);
    }

private:
    SocialWorld social;
    bool hasJoined = false;
};
const WorldPiece::Joins<LonePlayer> joins;

} // namespace
} // namespace yondel
