#pragma once
#include "characters/character_inventory_info.h"
#include "masterdata/records.h"

#include <map>

namespace engine {
class SceneObject;
}

namespace yondel {

class ActionController;
class CharacterMaterialColorController;
class EventCharacterAttentionController;
class MotionController;

/// Whether the player creates an avatar or changes the look of one that they own.
enum class AvatarSelectMode { Initial, Makeover };

/// The look and name that the player gives an avatar: codes of avatar items, 0 for none.
struct AvatarParameters {
    std::string name;
    std::uint32_t species = 0;
    GENDER gender = GENDER::UNKNOWN;
    std::uint64_t hairColor = 0, hairStyle = 0, eyeColor = 0, face = 0, uniform = 0, Slot1 = 0, Slot2 = 0;
    bool IsHeadInvisible = true;

    std::uint64_t HeadInvisible() const { return IsHeadInvisible ? 1 : 0; }
    /// The look as servers store it, indexed by enum_avatar_index.
    std::vector<std::uint64_t> GetAvatarIndexArray() const;
};

/// An avatar that the player can choose: its preset, its current look and its model.
class CharacterAvatar : public Tracked {
public:
    explicit CharacterAvatar(const NewAccountSettingData& setting) : Setting(setting) {}
    const NewAccountSettingData Setting;
    AvatarParameters Params;
    std::uint64_t CharacterCode() const { return Setting.characterCode; }
    /// The character's data for the chosen gender.
    Row<CharacterData> Data() const;

    /// The player's own character of this kind, if they have one.
    Shared<CharacterInventoryInfo> InventoryInfo;
    bool IsCustomizableAvatar() const { return bool(InventoryInfo); }
    bool IsCreated = false, IsCanNotSelect = false, IsUnlocked = false;

    Ref<SceneObject> Model; // null until it has loaded
    Ref<MotionController> Motion;
    Ref<ActionController> Action;
    Ref<EventCharacterAttentionController> Attention;
    Ref<CharacterMaterialColorController> ColorController;
    bool IsMotioning = false; // plays a motion and doesn't look at the camera meanwhile
};

/// Whether the player may use the item.
bool IsUnlocked(const AvatarItemData& item);
bool IsUnlocked(Row<AvatarItemData> item);
/// The same part for the other gender, or none.
Row<AvatarItemData> ForOtherGender(const AvatarItemData& item);

} // namespace yondel
