// One frame, without drawing, of 50 avatars of 60 bones and three skinned parts who idle, run and blink, while a
// monster changes between its near and its distant model. The reference is the same bones, turned in a plain loop.
#include "characters/models/field/field_mob_character.h"
#include "characters/models/field/field_player_characters.h"
#include "characters/models/rig/range_switch_model_controller.h"
#include "client/components.h"
#include "field/objects/testing/field_stage.h"
#include "field/presentation/character_base_model_setting.h"
#include "masterdata/helpers/person_table_helper.h"
#include "resources/resource_store.h"

#include "engine/animation/animation_player.h"

#include <benchmark/benchmark.h>

using namespace yondel;

namespace {

constexpr int characters = 50, bones = 60;
constexpr std::uint64_t traveller = 60102000203;

std::string ExtraBone(int index) { return "extra" + std::to_string(index); }

/// Loads the small world's files, and extends the characters' clips so that they turn all 60 bones.
struct Content {
    Content()
    {
        builtIn.Serve("content");
        world.Serve("testworld/content");
        // The second function calls back before it returns, so a load in the background is
        // complete at once and no frame waits for files.
        SetAssetSource([this](const std::string& path) { return Load(path); },
            [this](const std::string& path, auto loaded) { loaded(Load(path)); });
    }
    // The functions above hold a pointer to this object, so they must be taken out before it goes.
    ~Content() { SetAssetSource({}); }

    // Looks in the built-in content first, then in that of the small world. Each path is loaded
    // once and then shared, so a clip is also extended only once. A file that neither has is
    // remembered as null.
    std::shared_ptr<Asset> Load(const std::string& path)
    {
        const auto [file, isNew] = files.try_emplace(path);
        if (!isNew) return file->second;
        file->second = builtIn.LoadBuiltIn(path);
        if (!file->second) file->second = world.LoadBuiltIn(path);
        if (const auto clip = std::dynamic_pointer_cast<AnimationClip>(file->second);
            clip && path.starts_with("Chara/000")) {
            // A copy, because push_back may move the channels while new ones are made from it.
            // Each clip under Chara/000 needs at least one turn channel to copy from.
            AnimationClip::Channel swing = *std::ranges::find(clip->channels, "turn", &AnimationClip::Channel::field);
            // Fills up to 60 turning channels, counting the names down: a clip with 12 of its own
            // gets extra48 to extra1. The last one added is therefore always extra1, and a clip
            // that has 60 already stays as it is.
            for (auto turned = std::ranges::count(clip->channels, "turn", &AnimationClip::Channel::field);
                turned < bones; ++turned) {
                swing.path = ExtraBone(static_cast<int>(bones - turned));
                clip->channels.push_back(swing);
            }
        }
        return file->second;
    }

    ResourceStore builtIn, world;
    std::map<std::string, std::shared_ptr<Asset>> files;
};

void PlainBones(benchmark::State& state)
{
    std::vector<Quat> turns(characters * bones);
    const Quat from = glm::angleAxis(0.2f, upAxis), to = glm::angleAxis(1.0f, upAxis);
    for (auto _ : state) {
        float share = 0;
        // The share rises by 1/3000 from bone to bone, so that each slerp gets a different input
        // and none can be computed in advance for all.
        for (Quat& turn : turns) turn = glm::slerp(from, to, share += 1.0f / (characters * bones));
        benchmark::ClobberMemory();
    }
}
BENCHMARK(PlainBones)->Unit(benchmark::kMicrosecond);

void CharactersFrame(benchmark::State& state)
{
    RegisterComponents();
    FieldStage stage;
    Content content;
    // The rows differ only in code and model. A person with model 0 has no complete model of its
    // own, only the default body.
    const auto person = [&](std::uint32_t code, std::uint32_t model) {
        return stage.master.One(PersonTableData{.code = code,
            .defaultBodyModel = 1000100,
            .defaultAllModel = model,
            .height = 1.6f,
            .colliderHeight = 1.6f,
            .modelScale = 1});
    };
    stage.master.Set(&YondelDatabase::CharacterTable, {{traveller, {.code = traveller,
                                                                       .gender = GENDER::FEMALE,
                                                                       .species = 1,
                                                                       .radiusPhysique = 0.4f,
                                                                       .personCode = 1020002,
                                                                       .personData = person(1020002, 0)}}});
    // The near model comes from the person, 200000100, and the distant one from the NPC's row,
    // 200000101. Two different models are needed for the switching in the loop.
    stage.master.Set(&YondelDatabase::FieldNpcTable,
        {{2, {.code = 2, .distantAllModel = 200000101, .distantModelScale = 1, .personData = person(2, 200000100)}}});
    const CharacterFacePatternData blinking{
        .blendShapsParamList = stage.master.Entries<std::string_view, float>({{"eye", 0}, {"mouth", 0}}),
        .enableAutoWink = true,
        .winkWaitTimeMin = 1,
        .winkWaitTimeMax = 3,
        .winkSpeed = 8};
    stage.master.Set(&YondelDatabase::CharacterFacePatternTable,
        {{1, stage.master.Entries<std::uint64_t, CharacterFacePatternData>({{0, blinking}})}});
    // The tables above are complete before the field is entered and the characters are made from
    // them.
    stage.Enter();

    std::vector<FieldObjectData*> avatars;
    for (int i = 0; i < characters; ++i) {
        field_another_playerinformation_struct player;
        player.displayinfo.displayercharacter = {.code = traveller, .avatar = {2}};
        SceneObject& avatar = FieldAnotherPlayerCharacter(player).MakePlayerCharacter();
        // Rows of ten: avatar 23 stands at x = 3 - 5 = -2 and z = 5 + 2 = 7.
        avatar.transform.SetPosition({i % 10 - 5, 0, 5 + i / 10});
        avatars.push_back(avatar.Get<FieldObjectData>());
    }
    blockobject_struct imp;
    imp.baseinformatin.code = 2;
    // Only the part that switches the models is kept, since the loop drives it directly instead of
    // moving the monster.
    const auto range = FieldMobCharacter(imp, FieldNpcTableHelper::GetFieldNpcData(2), {})
                           .MakeCharacter()
                           ->Get<FieldObjectData>()
                           ->RangeSwithModelCtrl;
    // Gives the models time to appear. The loop below relies on MotionCtrl and gives up if an
    // avatar has none.
    stage.Pass(0.2f);
    for (FieldObjectData* avatar : avatars) {
        if (!avatar->MotionCtrl) return state.SkipWithError("an avatar has no model");
        avatar->IsEnable = true;
        // Nothing is drawn here, so the animation must not depend on whether an avatar is seen.
        avatar->MotionCtrl->ChangeAnimationCullingType(AnimationCullingType::AlwaysAnimate);
        // Creates the objects that the added channels name. Each avatar gets all 60, though a clip
        // turns only as many as it lacked: with 12 channels of its own, extra1 to extra48.
        for (int i = 1; i <= bones; ++i) stage.scene.Create(ExtraBone(i), &avatar->MotionCtrl->transform);
    }

    for (FieldObjectData* avatar : avatars) avatar->ActionCtrl->StartAction(50);
    stage.Pass(0.2f);
    // extra1 stands for all the added bones, as it is the last channel that Load appends. If it
    // turns between the two readings, the extended clips are really playing; otherwise the
    // benchmark would measure far fewer bones than it claims.
    const Transform& lastBone = *avatars.back()->MotionCtrl->transform.Find(ExtraBone(1));
    const Quat before = lastBone.LocalRotation();
    stage.Pass(0.1f);
    if (lastBone.LocalRotation() == before) return state.SkipWithError("the further bones don't move");

    std::size_t frames = 0;
    for (auto _ : state) {
        // Each one changes between standing and running once a second.
        avatars[frames % characters]->ActionCtrl->StartAction(frames / characters % 2 == 0 ? 50 : 0);
        // Counts the frame, so it has to come after the line above, which still uses the old
        // number. The monster changes its model in each frame: the first goes to the distant one,
        // the second to the near one.
        range->UpdateRangeInfo(++frames % 2 == 0 ? OBJECT_APPEARANCE_TYPE::NEAR : OBJECT_APPEARANCE_TYPE::FAR);
        stage.Pass(FieldStage::frame);
    }
}
BENCHMARK(CharactersFrame)->Unit(benchmark::kMicrosecond);

} // namespace

BENCHMARK_MAIN();
