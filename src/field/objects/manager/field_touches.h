#pragma once
#include "core/common.h"
#include "field/effects/effect_handle.h"

#include "engine/math.h"

namespace yondel {

class FieldManager;
class FieldObjectData;
enum class CharacterMaterialColorID : std::int32_t;

/// Finds the characters that the player's character focuses, touches or talks to. Each touch is reported to the server,
/// which decides what happens.
class FieldTouches : public Tracked {
public:
    explicit FieldTouches(FieldManager& field) : field(field) {}
    void Initialize();
    void Update(float delta);

    FieldObjectData* Focused() const;
    void Focus(FieldObjectData* character);
    /// Called when the player has tapped an NPC or a monster: touches it, or walks there first.
    void Approach(FieldObjectData& character);
    /// Called when the player has tapped another player or a yondel.
    void Greet(FieldObjectData& character);

    // For a while the player touches nobody, or with SetTouchInvincible only the focused character. The colour of the
    // player's character shows this.
    void Pause();
    bool IsPaused() const { return pauseTime > 0; }
    void SetTouchInvincible();
    bool IsInvincible() const { return invincibleTime > 0; }

private:
    bool CanTouch() const;
    /// TryTalk and TryContact return true if no further characters need to be checked.
    bool TryTalk(FieldObjectData& character);
    bool TryContact(FieldObjectData& character, const BoundingBox& selfBounds);
    std::optional<BoundingBox> TouchBounds(const FieldObjectData& character) const;
    void OnTouchYondel(FieldObjectData& yondel);
    void Begin(float& timer, float seconds, CharacterMaterialColorID color);
    void RunDown(float& timer, float delta, CharacterMaterialColorID color);

    FieldManager& field;
    Ref<FieldObjectData> focused;
    EffectHandle focusRing;
    float chasingAddBounds = 0, addBounds = 0;
    float addTalkRange = 0; // talk range of the NPC that was checked last
    float pauseTime = 0, invincibleTime = 0;
    bool isYondelTalking = false;
};

} // namespace yondel
