/*
 * Serves the client damaged content and checks that it reports the trouble or carries on instead
 * of crashing. The first test breaks the list, the sizes, the master data or a download, one at a
 * time, and logs in again once sound content is back. The second damages files at random and tries
 * the modes in the field. The last one works on a bare stage and creates the registered components
 * without their fields.
 */
#include "client/components.h"
#include "testworld/every_window.h"
#include "testworld/traveller.h"

#include <random>

namespace yondel {
namespace {

using Damage = std::function<void(std::string&)>;
using Fault = ServedAnswer::Fault;

/// Keeps the first half.
void CutShort(std::string& bytes) { bytes.resize(bytes.size() / 2); }

class HostileContent : public Traveller {
protected:
    // Overwrites about one byte in 128. The first lies within 64 bytes of the start and each next
    // one 1 to 256 bytes further, so a very short file may stay whole.
    void Garble(std::string& bytes)
    {
        for (std::size_t at = random() % 64; at < bytes.size(); at += 1 + random() % 256)
            bytes[at] = static_cast<char>(random());
    }
    // The seed is fixed, so that a failing run can be repeated with the same damage.
    std::mt19937 random{1};
};

TEST_F(HostileContent, MissingOrDamagedMasterDataShowsAnErrorAndALaterLoginWorks)
{
    EnterField();
    const PackedContent sound = PackContent(world.Content());
    const std::string master = "masters/yondeldata.common";
    const auto damaged = [&](const Damage& damage) {
        ContentFiles files = world.Content();
        damage(files.at("Masters/YondelData.bytes"));
        return PackContent(files);
    };
    // The sound content is published first, so only this one answer is at fault.
    const auto with = [&](const std::string& file, const ServedAnswer& answer) {
        world.content.Publish(sound);
        world.content.Answer(file, answer);
    };
    const std::pair<const char*, std::function<void()>> faults[] = {
        {"no list", [&] { with("Android", {.body = "no bundle"}); }},
        {"half a list", [&] { with("Android", {.body = sound.files.at("Android"), .fault = Fault::Cut}); }},
        {"no sizes", [&] { with("AssetInfo/AssetBundleAdditionalInfo_V1.gz", {.body = "no sizes"}); }},
        // Only the last byte is missing: half of the data could end after a complete row and be valid.
        {"data without their end", [&] { world.content.Publish(damaged([](auto& bytes) { bytes.pop_back(); })); }},
        {"garbled data", [&] { world.content.Publish(damaged([&](std::string& bytes) { Garble(bytes); })); }},
        {"the download ends early",
            [&] {
                const PackedContent next = damaged([](std::string& bytes) { bytes += bytes; });
                world.content.Publish(next);
                world.content.Answer(master, {.body = next.files.at(master), .fault = Fault::Cut});
            }},
    };
    for (const auto& [name, publish] : faults) {
        SCOPED_TRACE(name);
        publish();
        GameMainObject::GoToTitle();
        EXPECT_EQ(Read(), "The server can't be reached. Please try again where the reception is good.");
        world.content.Publish(sound);
        ReachTitle();
        Tap("OnClickBackGround"); // the player tries again
        ASSERT_TRUE(Until([this] { return IsTitleReady(); }));
        EnterFieldAgain();
        EXPECT_EQ(Dialog(), "");
    }
}

/// The player gets into the field and as far as the files allow, or is told why not.
TEST_F(HostileContent, DamagedFilesDoNotCrashTheClient)
{
    const Damage garble = [this](std::string& bytes) { Garble(bytes); };
    const std::pair<Damage, const char*> faults[] = {
        {&CutShort, ""}, {garble, ""}, {&CutShort, "Chara/"}, {garble, "Chara/"}};
    for (const auto& [damage, soundFolder] : faults) {
        ContentFiles files = world.Content();
        for (auto& [path, bytes] : files) {
            // An empty soundFolder exempts no folder. Without the check for it, starts_with would
            // match each path and nothing would be damaged.
            const bool isSound = path == "Masters/YondelData.bytes" || (*soundFolder && path.starts_with(soundFolder));
            if (!isSound && random() % 3 == 0) damage(bytes);
        }
        world.content.Publish(PackContent(files));
        try {
            EnterField();
            for (const Mode& mode : modes)
                if (FieldScene::GetInstance()) EXPECT_TRUE(Begins(mode) || !Dialog().empty()) << mode.name;
        } catch (const Error& error) {
            // Loading may fail outright, but only with this message; the remaining modes are then
            // left out for this kind of damage.
            EXPECT_STREQ(error.what(), "no field: Something the game needs could not be loaded.");
        }
    }
    world.PublishContent();
    EnterField();
}

/// A template may lack any field that its classes need; this is logged as an error.
TEST(HostileTemplate, AComponentWithEmptyFieldsDoesNotCrashTheClient)
{
    // Static, so that the callback below can read it: only a lambda without captures converts to a
    // plain function pointer.
    static std::string name;
    RegisterComponents();
    UIStage stage;
    __sanitizer_set_death_callback([] { std::fprintf(stderr, "while %s was alone\n", name.c_str()); });
    for (const ComponentType* type : AllComponentTypes()) {
        name = type->name;
        Guard(name, [&] { stage.Make(R"({ "components": [ { "type": ")" + name + R"(" } ] })"); });
        stage.Frames(2);
        // The loop runs over a copy of the roots, since destroying an object may change the
        // scene's own list.
        for (Transform* left : std::vector(stage.scene.Roots())) stage.scene.DestroyNow(&left->object);
    }
    // The callback would otherwise blame this test's last component for a later crash.
    __sanitizer_set_death_callback(nullptr);
}

} // namespace
} // namespace yondel
