/*
 * Shows message and fishing balloons over characters, with one cache for each kind. A call finds
 * the character by its object id, then reuses the balloon that already targets it or takes
 * another, and gives up quietly if either is missing. InitializeUI has to load the prefabs first,
 * and FinalizeUI deletes the balloons. IsSelfFishBalloonOn follows the player's own fishing
 * balloon, which is kept between uses.
 */
#include "field/map/block_balloons.h"

#include "battle/battle_manager.h"
#include "battle/battle_object_data.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "field/objects/own_player.h"
#include "menus/field_menu/ui_fish_balloon.h"
#include "player/user_flag_model.h"
#include "social/chat/ui_message_balloon.h"
#include "ui/layout/active_3d_ui_root.h"

namespace yondel {

namespace {

template <class T> using Cache = Active3DUIRoot::ActiveUICache<T>;

/// The balloon that is over this character already, or a free one.
template <class T> T* BalloonFor(Cache<T>& cache, const YondelObjectData& character)
{
    // Looking for the character first means that a new message replaces the old one instead of
    // covering it with a second balloon.
    T* own = cache.GetNext([&](T*, T& balloon, int) { return balloon.Target() == &character; }, false);
    return own ? own : cache.GetNext();
}

YondelObjectData* FindCharacter(std::uint32_t objectId, bool isField)
{
    if (isField) return FieldManager::GetInstance() ? FieldManager::GetInstance()->GetFieldData(objectId) : nullptr;
    const auto& battle = BattleManager::GetInstance();
    // Gives null as well for a battle object that is no YondelObjectData.
    return battle ? dynamic_cast<YondelObjectData*>(battle->GetBattleData(objectId)) : nullptr;
}

} // namespace

struct BlockBalloons::Caches {
    Cache<UIMessageBalloon> messages{Active3DUIRoot::MakeActive3DUIPart1};
    Cache<UIFishBalloon> fishing{Active3DUIRoot::MakeActive3DUIPart1};
};

BlockBalloons::BlockBalloons() : caches(std::make_unique<Caches>()) {}
// Has to stand where Caches is complete, since unique_ptr deletes it here.
BlockBalloons::~BlockBalloons() = default;

void BlockBalloons::InitializeUI()
{
    caches->messages.LoadPrefab(ResourceID::MessageBalloon);
    caches->fishing.LoadPrefab(ResourceID::FishBalloon);
    IsSelfFishBalloonOn = false;
}

void BlockBalloons::FinalizeUI()
{
    caches->messages.Delete();
    caches->fishing.Delete();
    IsSelfFishBalloonOn = false;
}

void BlockBalloons::ShowMessageBalloon(std::uint32_t objectId, const std::string& message, bool isField, float duration)
{
    YondelObjectData* character = FindCharacter(objectId, isField);
    UIMessageBalloon* balloon = character ? BalloonFor(caches->messages, *character) : nullptr;
    if (!balloon) return;
    balloon->SetMessage(message, duration, isField);
    balloon->SetTarget(character);
}

UIFishBalloon* BlockBalloons::CreateFishBallon(std::uint32_t objectId)
{
    YondelObjectData* character = FindCharacter(objectId, true);
    UIFishBalloon* balloon = character ? BalloonFor(caches->fishing, *character) : nullptr;
    if (!balloon) return nullptr;
    balloon->object.SetActive(true);
    balloon->SetTarget(character);
    return balloon;
}

void BlockBalloons::SetSelfFishBalllonActive(bool active)
{
    auto* self = OwnPlayer();
    if (active == IsSelfFishBalloonOn || !self) return;
    if (selfFishBalloon) {
        selfFishBalloon->object.SetActive(active);
        // A balloon that has lost its target gets the player again.
        if (!selfFishBalloon->Target()) selfFishBalloon->SetTarget(self);
        if (active) selfFishBalloon->UpdateCharacter();
    } else if (active) {
        // While fishing is not available, or no balloon is to be had, the state stays off, so the
        // next call tries again.
        if (UserFlagModel::GetInstance().IsFishAvlaible()) selfFishBalloon = CreateFishBallon(self->ObjectID);
        if (!selfFishBalloon) return;
        // If the balloon goes dormant by another way, the state must follow, or the next request
        // to show it would be ignored as no change.
        selfFishBalloon->onDormancy = WhileAlive(caches->fishing, [this] { IsSelfFishBalloonOn = false; });
    }
    IsSelfFishBalloonOn = active;
}

} // namespace yondel
