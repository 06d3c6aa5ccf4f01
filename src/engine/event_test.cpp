/*
 * Checks whom an event calls, in which order, and what happens when subscribers or referenced
 * objects are destroyed. The listeners append to one string, so a single comparison shows callers,
 * order and values.
 */
#include "engine/event.h"

#include <gtest/gtest.h>
#include <string>

namespace engine {
namespace {

struct Listener : Tracked {
    Listener(std::string name, std::string& said) : name(std::move(name)), said(said) {}
    void Hear(int value) { said += name + std::to_string(value); }
    void Wake() { said += name; }
    std::string name;
    std::string& said;
};

TEST(Event, CallsSubscribersInOrderAndAsOftenAsTheyWereAdded)
{
    std::string said;
    Event<int> event;
    Listener a("a", said), b("b", said);
    event.Add<&Listener::Hear>(a);
    event.Add<&Listener::Hear>(b);
    event.Add<&Listener::Hear>(a);
    event(1);
    EXPECT_EQ(said, "a1b1a1");
    event.Remove<&Listener::Hear>(a);
    event(2);
    EXPECT_EQ(said, "a1b1a1a2b2") << "Remove ends the subscription that was added last";
    event.Add<&Listener::Wake>(b);
    event(3);
    EXPECT_EQ(said, "a1b1a1a2b2a3b3b");
}

TEST(Event, SkipsSubscribersThatHaveBeenDestroyed)
{
    std::string said;
    Event<int> event;
    Listener keeper("k", said);
    auto gone = std::make_unique<Listener>("g", said);
    // This closure runs first and destroys the second subscriber during the call. The event checks
    // each life just before calling, so it skips that one and still reaches the third.
    event.Add(keeper, [&](int) { gone.reset(); });
    event.Add<&Listener::Hear>(*gone);
    event.Add<&Listener::Hear>(keeper);
    event(1);
    EXPECT_EQ(said, "k1") << "destroyed while the event is raised";
    // The entry of the destroyed listener may still be in the list, but Empty counts only living
    // subscribers.
    event.RemoveAll(keeper);
    EXPECT_TRUE(event.Empty());
}

TEST(Ref, IsEmptyAfterItsObjectIsDestroyedAndThrowsOnUse)
{
    std::string said;
    auto object = std::make_unique<Listener>("o", said);
    Ref<Listener> ref(object.get());
    auto callback = WhileAlive(*object, [&](int value) { said += std::to_string(value); });
    callback(5);
    object.reset();
    // The object is gone, so the wrapped closure must not run: "56" would mean that it did.
    callback(6);
    EXPECT_EQ(said, "5");
    EXPECT_FALSE(ref);
    EXPECT_THROW(ref->Hear(1), Error);
}

} // namespace
} // namespace engine
