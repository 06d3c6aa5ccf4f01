/*
 * Checks the order in which queued notices play, give way to one another and end. Add queues a
 * notice whose callbacks write to a shared log and keep its finish function. Step runs one update
 * and hands back all that was logged since the previous Step, which the tests compare after each
 * change.
 */
#include "menus/notices/notification_manager.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

using Type = UINotificationManager::NotificationType;

struct NotificationManagerTest : testing::Test {
    /// Logs "+name" when the notice plays and "-name" when it is closed.
    void Add(Type type, const std::string& name)
    {
        queue.Add(
            type, [this, name](auto finish) { log += "+" + name, finishes[name] = finish; },
            [this, name] { log += "-" + name; });
    }
    std::string Step()
    {
        queue.OnUpdateAction();
        return std::exchange(log, {});
    }

    UINotificationManager queue;
    std::map<std::string, UINotificationManager::Finish> finishes;
    std::string log;
};

TEST_F(NotificationManagerTest, AMoreImportantNoticePostponesTheCurrentOneAndOneOfTheSameTypeReplacesIt)
{
    Add(Type::Library, "library");
    Add(Type::Material, "ore");
    Add(Type::Material, "leaf");
    EXPECT_EQ(Step(), "+ore");
    // Leaf takes the place of ore for good: ore doesn't come back below, while leaf does after
    // power.
    EXPECT_EQ(Step(), "-ore+leaf");
    Add(Type::BattlePower, "power");
    EXPECT_EQ(Step(), "-leaf+power");
    finishes["leaf"](); // has no effect, since the notice has been interrupted
    EXPECT_EQ(Step(), "");
    finishes["power"]();
    EXPECT_EQ(Step(), "+leaf");
    // The second play of leaf has put a new finish function into the map, so this call ends the
    // notice.
    finishes["leaf"]();
    EXPECT_EQ(Step(), "+library");
}

TEST_F(NotificationManagerTest, NoticesThatEndAtOnceOrFailDoNotBlockOthersAndAPauseEndsOnlyTheCurrentOne)
{
    queue.Add(Type::Material, [](auto finish) { finish(); }, {});
    queue.Add(Type::Material, [](auto) { throw std::runtime_error("no view"); }, {});
    Add(Type::Material, "ore");
    Add(Type::Library, "library");
    // A single update gets past the notice that ends within its own play and the one that throws.
    EXPECT_EQ(Step(), "+ore");
    queue.Pause();
    EXPECT_EQ(Step(), "-ore");
    queue.Resume();
    EXPECT_EQ(Step(), "+library");
    Add(Type::FieldSight, "sight");
    queue.Clear();
    EXPECT_EQ(Step(), "-library");
}

} // namespace

} // namespace yondel
