/*
 * Checks which files are listed for a model and how they are requested. The first test compares
 * path lists with the results of ResourcesPath, using settings read from a small base model. The
 * second replaces the asset source by one that records requests and holds back its answers, then
 * runs the routines in a scene and answers between frames.
 */
#include "resources/resources_load_helper.h"

#include "engine/object_template.h"
#include "engine/scene.h"
#include "masterdata/records.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

using P = ResourcesPath;
using Helper = ResourcesPathHelper;
using Paths = Helper::Paths;

// The socket lies three levels deep and has an id but no name, so finding it takes both the
// recursion and the fallback to the id.
constexpr const char* body = R"({ "components": [ { "type": "CharacterBaseModelSetting", "useFaceModelForHero": true,
    "useHairModelForHero": true } ],
    "children": [ { "id": "Root", "children": [ { "id": "Hips", "children": [ { "id": "S03" } ] } ] } ] })";

TEST(ModelPaths, TheBaseModelDefinesWhichPartsAreNeeded)
{
    const BaseModelParts settings = BaseModelParts::Of(*ObjectTemplate::Parse(body, "body.prefab"));
    EXPECT_EQ(settings.sockets, std::set<std::uint32_t>{3});

    EXPECT_EQ(Helper::GetAvatarModelRequirePaths(12, 0, 1000100, 7, {}, 2, 0, 0, {0, 0}, settings),
        (Paths{P::AvatarBaseModelPath(12), P::AvatarModelPartsPath(1000100, 12), P::FacePath(7, 12),
            P::HairstylePath(2, 12)}));
    // The eye colour is fourth, after base model, body and face. Face 7 is passed but the path for
    // face 1 is expected, so both must share one eye texture.
    EXPECT_EQ(Helper::GetAvatarModelRequirePaths(12, 0, 1000100, 7, 3, 2, 1200305, 0, {}, settings).at(3),
        P::EyeColorPath(3, 1, 12));

    // Of the three weapons, 500102 is a part of the model, and 4000100 has no socket.
    const Paths usual{P::AllyBaseModelPath(101, 5), P::AllyModelPath(101, 5, 1, 1, 4),
        P::AllyModelPath(101, 5, 10, 6, 0), P::AllyModelPath(101, 5, 11, 8, 0), P::PartWeaponPath(500102, 101, 5),
        P::WeaponPath(3000100)};
    // With a null display setting, categories 1 and 10 are listed but 14 and 30 are not.
    EXPECT_EQ(Helper::GetAllyModelRequirePaths(101, 5, 4, 6, 8, 0, 0, nullptr, {0, 500102, 3000100, 4000100}, settings),
        usual);

    // Category 10 isn't set here, so its face is missing although the base model asks for it.
    // Hair, 11, remains, and the body has index 2 from `bodyVariation`.
    PartCategoryDisplaySettingData person;
    person.showPartCategory1 = person.showPartCategory14 = person.showPartCategory30 = true;
    EXPECT_EQ(Helper::GetAllyModelRequirePaths(101, 5, 4, 6, 8, 0, 0, &person, {}, settings, 2),
        (Paths{P::AllyBaseModelPath(101, 5), P::AllyModelPath(101, 5, 1, 2, 4), P::AllyModelPath(101, 5, 11, 8, 0),
            P::AllyModelPath(101, 5, 14, 6, 0), P::AllyModelPath(101, 5, 30, 1, 4)}));
}

TEST(ModelPreload, LoadsTheFilesOfEachKindOfModelFiveAtATime)
{
    std::vector<std::string> asked;
    std::vector<std::function<void(std::shared_ptr<Asset>)>> waiting;
    std::size_t most = 0;
    // Since callbacks are kept and not called here, the size of `waiting` is the number of
    // requests under way, and `most` its peak.
    SetAssetSource({}, [&](const std::string& path, auto loaded) {
        asked.push_back(path);
        waiting.push_back(std::move(loaded));
        most = std::max(most, waiting.size());
    });
    Scene scene;
    struct Runner final : Component {};
    auto& runner = scene.Create("runner").Add<Runner>();
    const auto run = [&](Routine routine) {
        asked.clear();
        const Running running = runner.StartRoutine(std::move(routine));
        // The limit turns a routine that never finishes into a failed test instead of an endless
        // loop. Twelve files, five at a time, need three rounds: 5, 5 and 2.
        for (int i = 0; i < 30 && !running.Done(); ++i) {
            // An answer can cause new requests, which are added to `waiting`. Taking the old list
            // out first keeps the loop valid and leaves the new ones for the next round.
            const auto answered = std::exchange(waiting, {});
            for (std::size_t j = 0; j < answered.size(); ++j) {
                // Only the first request for the base model of 105 gets a template; the others
                // count as missing.
                const bool isBody = asked.size() == 1 && asked[0] == P::AllyBaseModelPath(105, 1);
                answered[j](isBody ? std::const_pointer_cast<ObjectTemplate>(ObjectTemplate::Parse(body, "body.prefab"))
                                   : nullptr);
            }
            scene.Frames(1);
        }
        EXPECT_TRUE(running.Done());
        return asked;
    };
    const auto model = [&](std::uint32_t type) {
        return run(ResourcesLoadHelper::PreloadModel(type, 1, 2, 3, 4, 0, 0, nullptr, {}, 6));
    };
    EXPECT_EQ(model(701), Paths{P::PartMobModelPath(701, 1, 2, 6)});
    EXPECT_EQ(model(410), Paths{P::AllInOneModelPath(410, 1, 2)});
    // The base model is requested alone, then again at the head of the list with body, face and
    // hair: 1 + 4 = 5. This source has no cache that would absorb the repetition.
    EXPECT_EQ(model(105).size(), 5u) << "the base model, and then the parts that it defines";
    EXPECT_EQ(model(106), Paths{P::AllyBaseModelPath(106, 1)}) << "without a base model no parts are loaded";

    const Helper::Motions motions(12, MOTION_ID(7));
    EXPECT_EQ(run(ResourcesLoadHelper::PreloadModelMotion(motions, 300, 1)).size(), 12u);
    EXPECT_EQ(most, 5u);
    EXPECT_EQ(run(ResourcesLoadHelper::PreloadModelMotion({}, 101, 1)), Paths());
    // The source refers to local variables, so it must be removed before they go out of scope.
    SetAssetSource({});
}

} // namespace
} // namespace yondel
