/*
 * Plays footstep sounds and shows dust for a character's feet. The controller searches the bones
 * below it for feet by name and makes a FootControl for each, which it updates every frame while
 * the character is enabled. A foot probes the ground and then detects steps in one of three ways:
 * by walking time, by the foot coming down, or, for a living battle walker, by time and, for the
 * player's own, also by contact. The ground decides which dust appears and, except for battle
 * walkers, which sounds can be heard.
 */
#include "characters/models/rig/character_foot_controller.h"

#include "characters/models/rig/ground_probe.h"
#include "core/easing.h"
#include "core/ui_utility.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_root_controller.h"
#include "field/objects/yondel_object_data.h"
#include "input_sound/sound/sound_manager.h"
#include "yondel/battle/driving/yondel_battle_field_character_controller.h"

namespace yondel {

namespace {

using FootSeTypes = PersonTableData::FootSeTypes;
using SoundIds = std::span<const std::uint32_t>;

constexpr std::uint32_t orther_yondel_foot_se_id[] = {280110, 280120, 280130};
constexpr std::uint32_t self_yondel_foot_se_id[] = {130010, 130020, 130030};

// Normal and NormalCustom share their sounds but differ in timing: Normal steps when the foot
// comes down, NormalCustom after a stretch of walking. A gait without a case gets no sounds.
List<std::uint32_t> StepsOf(const MapGroundAttributeInfo& ground, FootSeTypes gait)
{
    switch (gait) {
    case FootSeTypes::Normal:
    case FootSeTypes::NormalCustom:
        return ground.footSteps;
    case FootSeTypes::FourLeggedWalk:
        return ground.beastFootSteps;
    case FootSeTypes::WingFly:
        return ground.wingFootSteps;
    case FootSeTypes::MagicFly:
        return ground.magicFootSteps;
    case FootSeTypes::Wheel:
        return ground.wheelFootSteps;
    case FootSeTypes::NatureFly:
        return ground.natureFootSteps;
    default:
        return {};
    }
}

} // namespace

/// One foot. Dust effects that load after its destruction aren't shown.
class CharacterFootController::FootControl : public Tracked {
public:
    FootControl(CharacterFootController& controller, Transform& bone)
        : controller(controller), data(*controller.ObjectData), personData(OrEmpty(data.PersonData())),
          legTransform(&bone), isOwnGround(!controller.UseRootGroundInfo || !data.GroundInfo),
          groundInfo(isOwnGround ? std::make_shared<HitGroundInfo>() : data.GroundInfo), prevPos(data.Position())
    {
    }

    void Update(float delta)
    {
        if (!legTransform) return;
        // A foot with its own ground info is probed at its bone. With the shared one, the
        // character's position is used, so all feet get the same ground.
        UpdateGroundInfo(*groundInfo, isOwnGround ? legTransform->Position() : data.Position(), data.Height);
        effectWaitTime -= delta;
        seWaitTime -= delta;
        frames = FramesIn(delta);
        const auto& walker = controller.yondelBattleCharaCtrl;
        // A living walker takes precedence over the gait of the person data. Once it is dead, that
        // gait applies again.
        if (walker && !walker->IsDead())
            UpdateYondel(*walker);
        else if (personData.FootSeType() == FootSeTypes::Normal)
            UpdateContact();
        else if (personData.FootSeType() != FootSeTypes::Mute)
            UpdateStride();
    }

private:
    enum class Step { None, Stride, Stop };

    /// Counts the walking time.
    Step CountStride(bool isMoving)
    {
        if (!isMoving) {
            isFirstInterval = true;
            intervalCount = 0;
            // Reports Stop once, in the first update without movement, and None after that.
            return std::exchange(isWalking, false) ? Step::Stop : Step::None;
        }
        isWalking = true;
        const std::uint32_t interval = isFirstInterval ? personData.footSeIntervalFirst : personData.footSeInterval;
        // With a first interval of 10 and then 20 frames, strides come after 10, 30 and 50 frames.
        // An interval of 0 gives no strides, though the stop is still reported.
        if (interval == 0 || (intervalCount += frames) < static_cast<float>(interval)) return Step::None;
        isFirstInterval = false;
        // Keeps the frames beyond the interval, so that the rhythm doesn't drift with the frame
        // rate.
        intervalCount -= static_cast<float>(interval);
        return Step::Stride;
    }

    void UpdateStride()
    {
        const Vec3 place = data.Position();
        // The exchange stores the new place and compares the old one with it. Both a stride and
        // the stop make a sound.
        if (CountStride(!Near(std::exchange(prevPos, place), place)) != Step::None) PlaySeRandom(GroundSounds());
    }

    void UpdateContact()
    {
        const float dif = legTransform->Position().y - data.Position().y;
        maxGroundDistance = std::max(maxGroundDistance, dif);
        if (!ComesDown(dif < controller.footDistance && data.FallVelocity < 0.1f)) return;
        // The foot must have risen above footDistance since it last came down. A character that is
        // created standing, or lands with its feet held low, therefore makes no step. The height
        // is reset in either case.
        if (std::exchange(maxGroundDistance, 0.0f) > controller.footDistance) Tread(GroundSounds());
    }

    void UpdateYondel(const YondelBattleFieldCharacterController& walker)
    {
        const bool isSelf = controller.isSelfYondel;
        const Step step = CountStride(walker.IsMoving() && !walker.IsFlowing());
        // Other walkers also sound when they stop; the player's own doesn't, but has the contact
        // check below.
        if (step == Step::Stride || (step == Step::Stop && !isSelf))
            PlaySeRandom(isSelf ? self_yondel_foot_se_id : orther_yondel_foot_se_id);
        if (!isSelf) return;
        const float height = legTransform->Position().y - walker.transform.Position().y;
        // The lowest height so far serves as the floor, since a foot bone can be below the
        // walker's origin: with a lowest height of -0.2 and a distance of 0.05, the foot is down
        // below -0.15.
        lowestFootHeight = std::min(lowestFootHeight, height);
        if (ComesDown(height - lowestFootHeight < controller.yondelFootDistance && walker.IsGroundActionLevel()))
            Tread(self_yondel_foot_se_id);
    }

    // True just in the update in which the foot goes from up to down. It stores the state, so it
    // has to be called in every update, even while the foot is up.
    bool ComesDown(bool isDown) { return !std::exchange(isGrounded, isDown) && isDown; }

    void Tread(SoundIds sounds)
    {
        // Dust and sound have separate waiting times, so either can be left out while the other
        // still comes.
        if (effectWaitTime < 0) {
            CreateEffect();
            effectWaitTime = controller.effectWaitTime;
        }
        if (seWaitTime < 0) {
            PlaySeRandom(sounds);
            seWaitTime = controller.physicalSeWaitTime;
        }
    }

    SoundIds GroundSounds() const
    {
        const auto steps = StepsOf(OrEmpty(groundInfo->groundAttributeTableInfo()), personData.FootSeType());
        return {steps.begin(), steps.size()};
    }

    void PlaySeRandom(SoundIds sounds) const
    {
        // Without this, the random index would be taken from the range 0 to -1. An id of 0 in the
        // list means silence for this step.
        if (sounds.empty()) return;
        const std::uint32_t id = sounds[UIUtility::Random(0, static_cast<int>(sounds.size()) - 1)];
        if (id != 0) SoundManager::OneShotSE(static_cast<int>(id), groundInfo->point, "foot");
    }

    void CreateEffect()
    {
        const auto id = static_cast<int>(OrEmpty(groundInfo->groundAttributeTableInfo()).groundEffect);
        if (id == 0 || !data.EffectRoot) return;
        // Runs when the effect has been created, and reads the ground point and scale at that
        // moment, not those at the time of the step.
        const auto place = [this](EffectController* effect) {
            if (!effect) return;
            effect->transform.SetPosition(groundInfo->point);
            effect->transform.SetLocalScale(Vec3(data.FxScale));
        };
        data.EffectRoot->CreateEffectToController({.id = id}, {*this, place});
    }

    const CharacterFootController& controller;
    const YondelObjectData& data; // outlives the feet
    const PersonTableData personData;
    const Ref<Transform> legTransform;
    // Declared before groundInfo, whose initializer reads it; members are initialized in the order
    // of their declaration.
    const bool isOwnGround;
    const std::shared_ptr<HitGroundInfo> groundInfo;
    Vec3 prevPos;
    bool isGrounded = false, isWalking = false, isFirstInterval = true;
    float maxGroundDistance = 0, lowestFootHeight = 0, effectWaitTime = 0, seWaitTime = 0;
    float frames = 0, intervalCount = 0; // counted at 60 frames per second
};

void CharacterFootController::OnEnable()
{
    // Must be set before Registration, because each FootControl dereferences it in its
    // constructor.
    ObjectData = object.Get<YondelObjectData>();
    Registration();
}

void CharacterFootController::Registration()
{
    ControlList.clear();
    if (ObjectData) RegisterSockets(transform);
}

void CharacterFootController::RegisterSockets(Transform& bone)
{
    const std::string& name = bone.object.name;
    const bool isFoot = isYondelFoot
                            ? name == "L_F_Foot" || name == "L_B_Foot" || name == "R_F_Foot" || name == "R_B_Foot"
                            : name == "LeftToeBase" || name == "RightToeBase";
    // The search goes on below a foot, since a bone that matches doesn't end the recursion.
    if (isFoot) ControlList.push_back(std::make_shared<FootControl>(*this, bone));
    // Skips the hidden bodies of a character that has several.
    for (Transform* child : bone.Children())
        if (child->object.ActiveSelf()) RegisterSockets(*child);
}

void CharacterFootController::SetupInYondelBattle(YondelBattleFieldCharacterController& controller)
{
    // Read while the bones are searched, so it has no effect on feet that are already registered
    // until the next Registration.
    isYondelFoot = true;
    yondelBattleCharaCtrl = &controller;
}

void CharacterFootController::OnUpdate()
{
    if (!ObjectData || !ObjectData->IsEnable) return;
    for (const auto& foot : ControlList) foot->Update(object.GetScene().time.delta);
}

} // namespace yondel
