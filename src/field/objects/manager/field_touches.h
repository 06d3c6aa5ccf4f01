#pragma once
#include "core/common.h"
#include "field/effects/effect_handle.h"

#include "engine/math.h"

namespace yondel {

class FieldManager;
class FieldObjectData;
enum class CharacterMaterialColorID : std::int32_t;

/// Whom the player's character has in view, walks into and talks to. The server is told of each touch, and decides
/// what comes of it.
class FieldTouches : public Tracked {
public:
    explicit FieldTouches(FieldManager& field) : field(field) {}
    void Initialize();
    void Update(float delta);

    FieldObjectData* Focused() const;
    void Focus(FieldObjectData* character);
    /// The player has tapped an NPC or a monster: he talks to it, or goes there first.
    void Approach(FieldObjectData& character);
    /// He has tapped a player or a yondel.
    void Greet(FieldObjectData& character);

    // For a while he touches nobody, or nobody but the one in view; his colour shows it.
    void Pause();
    bool IsPaused() const { return pauseTime > 0; }
    void SetTouchInvincible();
    bool IsInvincible() const { return invincibleTime > 0; }

private:
    bool CanTouch() const;
    /// Both answer whether the search ends with this one.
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
    float addTalkRange = 0; // that of the NPC who was measured last
    float pauseTime = 0, invincibleTime = 0;
    bool isYondelTalking = false;
};

} // namespace yondel
