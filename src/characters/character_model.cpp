/*
 * Puts a character's model into an avatar view and runs its actions. AvatarModelOf describes the
 * model, BuildModel loads it, PlaceModel frames it and LoadActions readies its motions. The two
 * loading coroutines answer with an empty reference on failure; LoadActions and ActionEnd accept
 * one, while PlaceModel needs an object that exists.
 */
#include "characters/character_model.h"

#include "characters/character_inventory_info.h"
#include "characters/models/actions/action_controller.h"
#include "characters/models/actions/motion_controller.h"
#include "core/object_helpers.h"
#include "yondel/parts/yondel_pose_controller.h"

namespace yondel {

UIAvatarModel AvatarModelOf(const CharacterInventoryInfo& character, std::string_view addActionPath)
{
    UIAvatarModel model;
    model.Index = 1;
    model.CharacterCode = character.ItemCode;
    model.Avatar = character.Avatars;
    model.Weapons = character.EquipmentIds;
    model.AddActionPath = addActionPath;
    model.PersonData = OrEmpty(character.Data()).personData;
    return model;
}

void PlaceModel(UIAvatarComponent& avatar, Transform& modelRoot, const PersonTableData& person, float width)
{
    // A distance of 0 or less doesn't count as a setting on its own: with height 0 and distance -2
    // the camera framing below is used.
    if (person.modelViewHeight != 0 || person.modelViewDistance > 0)
        return modelRoot.SetLocalPosition({0, person.modelViewHeight, person.modelViewDistance});
    for (YondelPoseController* pose : modelRoot.object.Below<YondelPoseController>()) pose->SetEnabled(false);
    avatar.PutCharacterInCamera(modelRoot, person.height * person.modelScale, width);
}

RoutineOf<Ref<Transform>> BuildModel(Ref<UIAvatarComponent> avatar, UIAvatarModel model)
{
    constexpr float longestLoad = 15;
    if (!avatar) co_return nullptr;
    // Shared with the callback, so a load that ends after the time limit still writes to live
    // memory, not to the frame of a finished coroutine.
    const auto root = std::make_shared<Ref<Transform>>();
    avatar->object.SetActive(true);
    avatar->BuildAvatar(model, [root](Transform& loaded) { *root = &loaded; });
    co_await WaitAtMost(longestLoad, [&] { return root->WasSet() || !avatar || !avatar->View(); });
    co_return *root;
}

RoutineOf<Ref<ActionController>> LoadActions(Ref<Transform> modelRoot, std::vector<std::uint32_t> actionIds)
{
    const Ref<ActionController> actions = modelRoot ? modelRoot->object.FirstBelow<ActionController>(true) : nullptr;
    const auto* motions = modelRoot ? modelRoot->object.FirstBelow<MotionController>(true) : nullptr;
    if (!actions || !motions) co_return nullptr;
    // Copied before the wait, since the raw pointer motions may dangle once the coroutine resumes.
    const IMotionLoader loader = motions->motionLoader;
    co_await loader.PreloadMotionAsync(actions->GetMotionFromActionList(LOAD_TYPE::BATTLE));
    // The model can disappear during the preload.
    if (actions) actions->LoadMotionFromActionList(actionIds);
    co_return actions;
}

Routine ActionEnd(Ref<ActionController> actions)
{
    constexpr float longestAction = 6;
    co_await WaitAtMost(longestAction, [&] { return !actions || actions->IsActionDone(); });
}

} // namespace yondel
