#pragma once
#include "protocol/field_forward.h"

#include "core/common.h"

#include <memory>
#include <vector>

namespace yondel {
class Memory;
class TestWorld;

/// What one feature adds to the small world: scripted answers, given with `world.On` in its constructor. Every world
/// has one of each class that has joined.
///     const WorldPiece::Joins<ShopWorld> joins;
class WorldPiece {
public:
    explicit WorldPiece(TestWorld& world) : world(world) {}
    virtual ~WorldPiece() = default;

    /// Adds this feature's data to the message with the area that the player enters.
    virtual void Describe(A2C_area_initialize&) {}
    /// Called after the area was sent, for messages that a server sends without a request.
    virtual void OnEnter() {}
    /// Called in every frame of the world.
    virtual void Update() {}
    /// Saves or loads the data that the player would otherwise lose when the world restarts.
    virtual void Keep(Memory&) {}
    /// Gives the player scores, records and rewards from earlier days, as most tests need them. Without it the player
    /// is new: whatever a player has to earn belongs here, and not into a constructor.
    virtual void HavePast() {}

    using Maker = std::unique_ptr<WorldPiece> (*)(TestWorld&);
    static std::vector<Maker>& Makers()
    {
        static std::vector<Maker> makers;
        return makers;
    }
    template <class T> struct Joins {
        Joins()
        {
            Makers().push_back([](TestWorld& in) -> std::unique_ptr<WorldPiece> { return std::make_unique<T>(in); });
        }
    };

protected:
    TestWorld& world;
};

} // namespace yondel
