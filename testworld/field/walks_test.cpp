// Automatic walks in the meadow, which arrive only if the way points, the map's solids and the player's body fit
// together.
#include "core/settings/game_settings_helper.h"
#include "field/map/block_manager.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/data/yondel_field_data.h"
#include "field/objects/field_manager.h"
#include "field/objects/ground.h"
#include "net/vectors.h"
#include "testworld/field/area_world.h"
#include "testworld/open_world.h"
#include "testworld/playing.h"

#include "engine/physics/mover.h"

namespace yondel {
namespace {

/// Moves the player's body by the rules of automatic walks, but without frames, so that a test can try many ways.
class WalksTest : public Playing {
protected:
    using Settings = GameSettingsHelper;
    static SelfPlayerFieldData& Self() { return *FieldManager::GetInstance()->Self; }

    /// Places the player on the grass. False where a wall, a tree or another solid stands.
    static bool Stand(Vec3 place)
    {
        const auto ground = GroundUnder(place, 20);
        if (!ground || !ground->collider->object.Get<MeshCollider>()) return false;
        Self().transform.SetPosition(ground->point);
        Self().CharacterCtrl->Move({0, -0.1f, 0});
        return HorizontalDistance(Self().Position(), place) < 0.05f;
    }
    /// A player who comes no further looks for another route once.
    static void Walk(Vec3 goal)
    {
        const auto search = [&] { return BlockManager::GetInstance()->WayPoint.FindRoute(goal, Self()); };
        if (!Follow(search())) Follow(search());
    }
    static bool Follow(const std::vector<Vec3>& route)
    {
        constexpr float frame = 1 / 30.0f, speed = 6.25f, near = 0.05f, patience = 2;
        Mover& body = *Self().CharacterCtrl;
        float untilCheck = Settings::AutoMovePositionUpdateCheckDefaultInterval;
        Vec3 checked = Self().Position();
        for (const Vec3 corner : route) {
            Vec3 last = Self().Position();
            // A corner that can't be reached is left out after a while.
            for (float still = 0; still < patience && HorizontalDistance(Self().Position(), corner) > near;) {
                const Vec3 from = Self().Position(),
                           to = MoveTowards(from, {corner.x, from.y, corner.z}, speed * frame);
                body.Move({to.x - from.x, body.Grounded() ? 0 : -0.15f, to.z - from.z});
                still += frame;
                if (HorizontalDistance(last, Self().Position()) >= near) last = Self().Position(), still = 0;
                untilCheck -= frame;
                if (untilCheck > 0) continue;
                if (HorizontalDistance(checked, Self().Position()) < Settings::AutoMovePositionUpdateCheckDistance)
                    return false;
                checked = Self().Position();
                untilCheck = Settings::AutoMovePositionUpdateCheckDefaultInterval;
            }
        }
        return true;
    }
};

TEST_F(WalksTest, LeadFromEverywhereInTheMeadowToAllCharactersAndToTheArch)
{
    OpenPlaces(world);
    EnterField();
    Wait(2);
    std::vector<std::pair<std::string, Vec3>> goals{
        {"the arch", {0, 0, 38}}, {"the leaves", s3cVector(AreaWorld::gatheringPlace)}};
    // Characters and yondels stand in each other's way, but not for long.
    const auto stepAside = [](const auto& one) {
        for (Collider* collider : one->object.template Below<Collider>()) collider->SetEnabled(false);
    };
    for (const auto& [id, character] : FieldManager::GetInstance()->CharacterList) {
        if (!character || character->IsSelf()) continue;
        goals.emplace_back(character->object.name, character->Position());
        stepAside(character);
    }
    for (const auto& [owner, yondel] : FieldManager::GetInstance()->YondelList)
        if (yondel) stepAside(yondel);
    ASSERT_GT(goals.size(), 8u);

    Self().CharacterCtrl->radius = 0.55f; // a wider body than the player's, so that no way is only just wide enough
    constexpr int edge = 42, step = 7;
    int walks = 0;
    for (int x = -edge; x <= edge; x += step) {
        for (int z = -edge; z <= edge; z += step) {
            for (const auto& [name, goal] : goals) {
                if (!Stand({x, 0, z})) break;
                Walk(goal);
                ++walks;
                const Vec3 end = Self().Position();
                EXPECT_LT(HorizontalDistance(end, goal), Settings::AutoMoveReachingDistance)
                    << "the walk from " << x << ", " << z << " to " << name << " ends at " << end.x << ", " << end.z;
            }
        }
    }
    EXPECT_GT(walks, 1000);
}

/// The edge is low, so that the camera can look over it. Trees beside it must not help the player to climb it.
TEST_F(WalksTest, DoNotLeadOverTheEdgeOfTheMeadow)
{
    EnterField();
    Wait(2);
    constexpr int start = 43, steps = 17;
    constexpr float edge = 44.5f, step = 0.42f; // at 15 frames per second
    int walks = 0;
    for (const Vec3 out : {Vec3(1, 0, 0), Vec3(-1, 0, 0), Vec3(0, 0, 1), Vec3(0, 0, -1)}) {
        for (const float slant : {-2, 2}) {
            const Vec3 along(out.z, 0, out.x), way = Normalized(out + along * slant) * step;
            for (int at = -start; at <= start; ++at) {
                const Vec3 from = out * float(start) + along * float(at);
                if (!Stand(from)) continue;
                Mover& body = *Self().CharacterCtrl;
                for (int i = 0; i < steps; ++i) body.Move(way - upAxis * (body.Grounded() ? 0.02f : 0.15f));
                ++walks;
                const Vec3 end = Self().Position();
                EXPECT_LT(std::max(std::abs(end.x), std::abs(end.z)), edge) << "from " << from.x << ", " << from.z;
            }
        }
    }
    EXPECT_GT(walks, 500);
}

} // namespace
} // namespace yondel
