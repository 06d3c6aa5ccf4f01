/*
 * Shows stamps and markers at places in the battlefield for a limited time. A subclass calls Show
 * to set the sender, time and picture; OnUpdate then asks its Position for the place and moves the
 * screen image and the map stamps there. When the time is up the object deactivates itself, and
 * OnDisable hides what belongs to it elsewhere.
 */
#include "yondel/hud/stamps/battle_stamps.h"

#include "core/ui_utility.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "ui/widgets.h"
#include "yondel/battle/fighters/yondel_battle_battle_data.h"
#include "yondel/battle/fighters/yondel_battle_field_character_base.h"
#include "yondel/hud/maps/battle_maps.h"
#include "yondel/hud/yondel_battle_field_menu.h"

namespace yondel {

// The subclasses pass the field names because they store the same settings under different names.
BattleStamp::BattleStamp(const char* spriteField, const char* heightField, float height, float sizeOffset)
    : sprite(spriteField), height(heightField, height), offscreenSizeOffset("offscreenSizeOffset", sizeOffset)
{
}
BattleStamp::~BattleStamp() = default;

void BattleStamp::Show(YondelBattleFieldCharacterBase* sender, float seconds, const std::string& spriteName)
{
    yondel = sender;
    timeout = seconds;
    sprite->SetSpriteName(spriteName);
    auto* maps = object.Above<YondelBattleMapStampManager>();
    // The map stamps are created once and kept, so showing this stamp again only reactivates them.
    if (maps && mapStamps.empty()) mapStamps = maps->AddStamp();
    for (MapStampStruct& stamp : mapStamps) stamp.Activate();
}

void BattleStamp::OnUpdate()
{
    const auto* hud = object.Above<YondelBattleFieldMenu>();
    // Tested before the time is reduced, so the update in which the time runs out still places the
    // stamp, and the next one hides it.
    if (timeout <= 0 || !hud) return object.SetActive(false);
    timeout -= object.GetScene().time.delta;
    const auto seen = hud->CalcuateScreenPosition(Position(), height, offscreenSizeOffset, offscreenHeightOffset);
    transform.SetLocalPosition(seen.position);
    // The extra sprite appears only while the place is out of view.
    UIUtility::SetActive(offscreenSprite, !seen.isVisible);
    offscreenRotateObject->transform.SetLocalAngles({0, 0, seen.angle});
    for (MapStampStruct& stamp : mapStamps) stamp.Update(sprite->SpriteName(), Position());
}

void BattleStamp::OnDisable()
{
    for (MapStampStruct& stamp : mapStamps) stamp.Activate(false);
}

UIYondelBattleStampPopup::UIYondelBattleStampPopup() : BattleStamp("stampSprite", "heightOverYondel", 4.5f, 160) {}

Vec3 UIYondelBattleStampPopup::Position() const
{
    // Falls back to the origin if there is no yondel or it has no battle data.
    return yondel && yondel->BattleData ? yondel->BattleData->Position() : Vec3(0);
}

UIYondelBattleMarker::UIYondelBattleMarker()
    : BattleStamp("iconSprite", "height", 3, 140), effectID("effectID", EffectID::YondelBattleMarker)
{
}

void UIYondelBattleMarker::Setup(YondelBattleFieldCharacterBase* sender, Vec3 place, const std::string& spriteName)
{
    // Must be set before the effect is created, which starts at this position.
    position = place;
    Show(sender, lifeTime, spriteName);
    if (auto* effects = EffectRootController::FindEffectRoot())
        effects->CreateEffectToController({.id = effectID, .pos = position}, effectController.Expect());
}

void UIYondelBattleMarker::OnDisable()
{
    // This override replaces the base method, so without the call the map stamps would stay
    // visible.
    BattleStamp::OnDisable();
    // The effect is separate from this object and has to be ended along with it.
    effectController.Release();
}

} // namespace yondel
