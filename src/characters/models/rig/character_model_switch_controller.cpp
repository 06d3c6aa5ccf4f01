/*
 * Lets a fighter wear another one's body, actions and skills, and go back to its own. SwitchModel
 * starts a coroutine that waits for Initialize and for the target; SwitchModelCore then hides the
 * active body, picks the own, a stored or a new one, and shows it. A player body loads over time,
 * so its IsVisible flag decides on arrival whether it appears. The bodies share the fighter's one
 * ActionCtrl, so each attaches its own action list before it loads or plays actions.
 */
#include "characters/models/rig/character_model_switch_controller.h"

#include "battle/conditions/condition_controller.h"
#include "battle/find_fighter.h"
#include "battle/objects/object_kinds.h"
#include "characters/models/actions/action_controller.h"
#include "characters/models/actions/battle_action_sets.h"
#include "characters/models/actions/motion_controller.h"
#include "characters/models/mob_character.h"
#include "characters/models/mob_model.h"
#include "characters/models/player/player_character.h"
#include "characters/models/player/player_model_loader.h"
#include "characters/models/rig/foot_grounder.h"
#include "colosseum/colosseum_manager.h"
#include "core/object_helpers.h"
#include "core/ui_utility.h"
#include "field/field_scene.h"
#include "field/objects/data/mob_part_object_controller.h"

#include "engine/scene.h"

namespace yondel {

/// One body of a fighter, with the actions that go with it.
class CharacterModelSwitchController::CharacterModelCache : public Tracked {
public:
    explicit CharacterModelCache(YondelObjectData& parent)
        : Parent(&parent), outfit{.personCode = OrEmpty(parent.PersonData()).code}
    {
    }
    // The loading routine runs on the fighter and uses this object when it resumes, so it must not
    // outlive it.
    ~CharacterModelCache() { loading.Stop(); }

    /// Uses the fighter's own model, which exists already, instead of building one.
    void TakeOwn(MotionController& motionCtrl)
    {
        MotionCtrl = &motionCtrl;
        // Copies the entries, because other bodies attach their own lists to the controller later
        // and Show has to bring this one back. Without a current list, ActionDataList stays empty.
        if (const SharedActions& actions = Parent->ActionCtrl->ActionList()) *ActionDataList = *actions;
        IsVisible = true;
    }

    void CreateModel(const BattleObjectData& like, bool isColosseumMode)
    {
        if (isColosseumMode)
            MakePlayerModel(PlayerModelData(ColosseumManager::CharacterInformationOf(like)));
        else if (const auto* player = dynamic_cast<const PlayerBattleData*>(&like))
            MakePlayerModel(PlayerModelData(player->PlayerInformation));
        else
            MakeMobModel(BuildBattleMobData(like.mobData));
    }

    SceneObject* Model() const { return MotionCtrl ? &MotionCtrl->object : nullptr; }

    /// A body that is still loading is shown when it is ready.
    void Show()
    {
        // Set before the test for a model: a body that is still loading returns here, and OnModel
        // calls Show again when it sees the flag.
        IsVisible = true;
        if (!Model()) return;
        Model()->SetActive(true);
        ActionController& action = *Parent->ActionCtrl;
        action.PauseAction();
        Parent->MotionCtrl = MotionCtrl;
        action.AttachAnimationController(MotionCtrl);
        BindActions();
        action.RestartAction();
        CharacterBase::OnModelSwitch(*Parent, MotionCtrl.Get(), outfit);
    }

    void Hide()
    {
        // Clearing the flag doesn't stop a load; the body finishes in the background and stays
        // hidden until the next Show.
        IsVisible = false;
        UIUtility::SetActive(Ref(Model()), false);
    }

private:
    void BindActions() const
    {
        Parent->ActionCtrl->AttachActionList(ActionDataList);
        Parent->ActionCtrl->SetVariationCode(outfit.personCode);
    }

    /// Loads the actions into this body's own list, and returns its battle motions.
    MotionIds LoadActions(ActionBase&& actions) const
    {
        // The list has to be attached first, since the motions are read back from whichever list
        // the controller holds.
        BindActions();
        actions.OnStart(*Parent->ActionCtrl);
        actions.LoadAction();
        return Parent->ActionCtrl->GetMotionFromActionList(LOAD_TYPE::BATTLE);
    }

    void MakePlayerModel(const PlayerModelData& data)
    {
        outfit.weaponRight = data.weaponRight;
        outfit.weaponLeft = data.weaponLeft;
        loading = Parent->StartRoutine(LoadPlayerModel(data, LoadActions(BattlePlayerAction(data))));
    }

    // Takes data and motions by value: the object made in CreateModel is gone by the time the load
    // ends.
    Routine LoadPlayerModel(PlayerModelData data, MotionIds motions)
    {
        const auto motion = co_await PlayerModelLoader::MakeModelViaEmptyForLoadSync(&Parent->object, data, motions);
        if (!motion) co_return;
        Scene::Current().Destroy(motion->object.Get<FootGrounder>());
        motion->motionLoader = PlayerCharacter::MakeMotionLoader(data);
        OnModel(*motion, motions);
    }

    void MakeMobModel(const BuildBattleMobData& data)
    {
        outfit.weaponRight = data.weaponRight;
        outfit.weaponLeft = data.weaponLeft;
        const MotionIds motions = LoadActions(BattleMobAction(data));
        MobModel description(data);
        SceneObject* model = description.IsCached() ? description.MakeModelFromCache() : description.MakeModel();
        if (!model) return;
        CharacterBase::LinkCharacter(model, &Parent->object);
        // Only the motion loader gets this changed copy; the model was built with the real part
        // index.
        BuildMobData whole = data;
        whole.partIndex = 0; // a part that stands alone needs the monster's clips
        OnModel(MobCharacter(whole).SetMotionLoader(*model), motions);
    }

    /// Changes the fighter only if this body is still to be shown.
    void OnModel(MotionController& motionCtrl, const MotionIds& motions)
    {
        // A monster's body gets here inside CreateModel, before SwitchModelCore has called Show,
        // so it is hidden first and shown a moment later. A player's body that arrives after Show
        // is shown right here.
        MotionCtrl = &motionCtrl;
        for (const MOTION_ID id : motions) motionCtrl.RegisterMotion(id);
        if (IsVisible)
            Show();
        else
            Hide();
    }

    const Ref<YondelObjectData> Parent;
    CharacterOutfit outfit;
    Ref<MotionController> MotionCtrl;
    const SharedActions ActionDataList = SharedActions::Make();
    Running loading;
    bool IsVisible = false;
};

namespace {

/// A monster's active skill becomes the player's active skill.
BattleObjectData::SkillList SkillsTakenFrom(const BattleObjectData& target)
{
    constexpr std::uint32_t enemyActiveSkillIndex = 1, selfActiveSkillIndex = 10;
    // Works on a copy and keeps the old entry: skills {1: A, 2: B} become {1: A, 2: B, 10: A}.
    // Without an entry 1 the list comes back unchanged.
    BattleObjectData::SkillList skills = target.GetSkillList();
    if (const auto active = skills.find(enemyActiveSkillIndex); active != skills.end())
        skills[selfActiveSkillIndex] = active->second;
    return skills;
}

} // namespace

void CharacterModelSwitchController::Initialize(YondelObjectData& data, MotionController& motionCtrl)
{
    objectData = &data;
    activeModelCache = std::make_shared<CharacterModelCache>(data);
    activeModelCache->TakeOwn(motionCtrl);
    // Stored under its own code too, so a target with the same code gets this body unless a new
    // one is forced.
    modelCacheDict[OrEmpty(data.PersonData()).defaultAllModel] = ownModelCache = activeModelCache;
}

SceneObject* CharacterModelSwitchController::ActiveRootObject() const
{
    return activeModelCache ? activeModelCache->Model() : nullptr;
}

void CharacterModelSwitchController::SwitchModel(
    std::uint32_t targetObjectID, bool isStartMetamorphose, bool isFinishMetamorphose, bool isForceCreateModel)
{
    // This drops only a request that is still waiting; a body that has begun to load belongs to
    // its cache and goes on.
    waitCoroutine.Stop();
    waitCoroutine =
        StartRoutine(Switch({targetObjectID, isStartMetamorphose, isFinishMetamorphose, isForceCreateModel}));
}

void CharacterModelSwitchController::SwitchModelByFinishMetamorphose()
{
    if (objectData)
        SwitchModel(objectData->ObjectID, false, true, false);
    else
        waitCoroutine.Stop(); // the metamorphosis ended before the fighter's model was loaded
}

void CharacterModelSwitchController::SwitchDefaultModel()
{
    if (objectData) SwitchModel(objectData->ObjectID, false, false, false);
}

void CharacterModelSwitchController::ReturnToDefaultSkill()
{
    if (auto* fighter = dynamic_cast<BattleObjectData*>(objectData.Get())) fighter->ReturnToDefaultSkill();
}

Routine CharacterModelSwitchController::Switch(Request request)
{
    co_await Until([this] { return bool(objectData); });
    // Outside a battle there is no wait for the target, and SwitchModelCore gives up if it can't
    // be found.
    co_await Until([&] { return !FieldScene::IsInBattle() || FindFighter(request.targetObjectID); });
    SwitchModelCore(request);
}

void CharacterModelSwitchController::SwitchModelCore(const Request& request)
{
    const bool isColosseum = FieldScene::IsInColosseum();
    const BattleObjectData* target = FindFighter(request.targetObjectID);
    // Leaves before anything is hidden, so a failed switch keeps the current body. BodyOf relies
    // on the person data being there.
    if (!target || !target->PersonData()) return;
    objectData->ActionCtrl->PlayAction(true);
    if (activeModelCache) activeModelCache->Hide();
    // The fighter itself is compared first, because a forced copy of another one with the same
    // model code may have taken its place in the dictionary.
    activeModelCache =
        target == objectData.Get() ? ownModelCache : BodyOf(*target, request.isForceCreateModel, isColosseum);
    activeModelCache->Show();
    transform.SetLocalScale(Vec3(target->ModelScale));

    if (auto* fighter = dynamic_cast<BattleObjectData*>(objectData.Get())) {
        const auto& conditions = fighter->ConditionCtrl;
        if (request.isStartMetamorphose) {
            // The condition may have ended while the request waited; the skills then stay as they
            // are.
            if (conditions && conditions->IsCondition(enum_battle_condition_type::metamorphose))
                fighter->UpdateUseSkillsMetamorphose(SkillsTakenFrom(*target));
        } else if (request.isFinishMetamorphose) {
            fighter->ReturnToDefaultSkill();
        } else {
            fighter->UpdateUseSkills(fighter->GetSkillList());
        }
    }
    if (objectData->MobPartObjectCtrl) objectData->MobPartObjectCtrl->OnCreateRangeSwitchMobModel();
}

std::shared_ptr<CharacterModelSwitchController::CharacterModelCache> CharacterModelSwitchController::BodyOf(
    const BattleObjectData& target, bool isForceCreateModel, bool isColosseum)
{
    auto& stored = modelCacheDict[target.PersonData()->defaultAllModel];
    if (stored && !isForceCreateModel) return stored;
    // All avatars have the same key, so this may be the fighter's own body, which must be kept.
    if (stored && stored != ownModelCache) UIUtility::DeleteObject(stored->Model());
    stored = std::make_shared<CharacterModelCache>(*objectData);
    stored->CreateModel(target, isColosseum);
    return stored;
}

void CharacterModelSwitchController::ForEachCache(const std::function<void(CharacterModelCache&)>& work) const
{
    // With own code 5 the dictionary may hold {5: copy, 8: other}, so the own body is visited
    // apart from it. If entry 5 is the own body, the loop skips it, and it still gets one call.
    if (ownModelCache) work(*ownModelCache);
    for (const auto& [code, cache] : modelCacheDict)
        if (cache != ownModelCache) work(*cache);
}

void CharacterModelSwitchController::OnRecycleState() { ForEachCache(&CharacterModelCache::Hide); }

void CharacterModelSwitchController::OnHideStateCharacter(bool isHide)
{
    ForEachCache([&](CharacterModelCache& cache) { SetActiveForChildren(cache.Model(), !isHide); });
}

void CharacterModelSwitchController::OnDestroy()
{
    ForEachCache([this](CharacterModelCache& cache) { object.GetScene().Destroy(cache.Model()); });
    // The models had to go first, as they are reached through the caches. Dropping the last
    // pointers now stops loads that are still running.
    modelCacheDict.clear();
    activeModelCache = ownModelCache = nullptr;
}

} // namespace yondel
