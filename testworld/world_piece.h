#pragma once
#include "protocol/forward.h"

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

    /// Adds to the area that the player is about to get.
    virtual void Describe(A2C_area_initialize&) {}
    /// The area is on its way: for what a server tells unasked.
    virtual void OnEnter() {}
    /// In every frame of the world.
    virtual void Update() {}
    /// What the player would miss if the world forgot it at its end.
    virtual void Keep(Memory&) {}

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
