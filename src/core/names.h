/*
 * Gathers names as constants, so that code refers to a layer, scene, tag or event without spelling
 * its text again. Layers go further: their numbers and masks are looked up in the table of names
 * at compile time, and the camera and map masks are combined from those. Reordering that table
 * therefore changes every number and mask derived from it.
 */
#pragma once
#include "engine/numbers.h"

#include <algorithm>
#include <string_view>

// Names that templates, scenes and the code use for the same thing.
namespace yondel {

namespace LayerName {
/// The names of the layers, indexed by their numbers.
inline constexpr std::string_view names[32] = {"Default", "TransparentFX", "Ignore Raycast", "", "Water", "UI", "", "",
    "gui back", "gui front", "gui common", "Camera", "MapHit", "Friend", "Enemy", "Hide", "MapHitAndRay", "MyCharacter",
    "Ray", "FieldTapObject", "UIModelView", "JammerObject", "MyCharacterEventHit", "FishingTapHit", "", "", "", "", "",
    "", "PointLightCollision", "Skydoom"};
} // namespace LayerName

namespace LayerUtility {
// Finds a layer's number by its place in the table: "Water" is entry 4, so Layer is 4 and Mask has
// bit 4 set. An empty name is turned away first, because it would match the first unused entry, 3.
struct LayerCache {
    int Layer;     // -1 when there is no such layer
    unsigned Mask; // 0 when there is no such layer
    constexpr explicit LayerCache(std::string_view name)
        : Layer(name.empty() ? -1 : static_cast<int>(std::ranges::find(LayerName::names, name) - LayerName::names))
    {
        // The search ends one past the last entry when nothing matches.
        if (Layer == 32) Layer = -1;
        Mask = Layer < 0 ? 0 : engine::Bit(Layer);
    }
};
// A name that is misspelt here still compiles, but gets layer -1 and an empty mask, and so selects
// nothing.
inline constexpr LayerCache Default{"Default"}, TransparentFX{"TransparentFX"}, IgnoreRaycast{"Ignore Raycast"},
    Water{"Water"}, UI{"UI"}, GuiBack{"gui back"}, GuiFront{"gui front"}, GuiCommon{"gui common"}, Camera{"Camera"},
    MapHit{"MapHit"}, Friend{"Friend"}, Enemy{"Enemy"}, Hide{"Hide"}, MapHitAndRay{"MapHitAndRay"},
    MyCharacter{"MyCharacter"}, Ray{"Ray"}, FieldTapObject{"FieldTapObject"}, UiModel{"UIModelView"},
    JammerObject{"JammerObject"}, MyCharacterEventHit{"MyCharacterEventHit"}, FishingTapHit{"FishingTapHit"},
    PointLightCollision{"PointLightCollision"}, Skydoom{"Skydoom"};

inline constexpr unsigned MapCollision = MapHit.Mask | MapHitAndRay.Mask;
// Leaves out the interface layers, and also IgnoreRaycast, Camera, FieldTapObject, UiModel,
// MyCharacterEventHit and PointLightCollision. Hide is included.
inline constexpr unsigned DefaultCameraLayerMask =
    Default.Mask | TransparentFX.Mask | Water.Mask | MapHit.Mask | Friend.Mask | Enemy.Mask | Hide.Mask |
    MapHitAndRay.Mask | MyCharacter.Mask | Ray.Mask | JammerObject.Mask | Skydoom.Mask | FishingTapHit.Mask;
// Neither the map nor MyCharacter is part of it.
inline constexpr unsigned BattleCameraLayerMask = Enemy.Mask | Friend.Mask | JammerObject.Mask;
// Takes a layer's number, not a mask. MapHitAndRay counts both here and in IsMapRayLayer.
constexpr bool IsMapLayer(int layer) { return layer == MapHit.Layer || layer == MapHitAndRay.Layer; }
constexpr bool IsMapRayLayer(int layer) { return layer == Ray.Layer || layer == MapHitAndRay.Layer; }
} // namespace LayerUtility

namespace SceneName {
inline constexpr const char *TitleScene = "TitleScene", *FieldScene = "FieldScene", *IntervalScene = "IntervalScene",
                            *iosTest = "iosTest";
// Lists the constants above by hand, so a new scene has to be added in both places.
inline constexpr const char* names[] = {TitleScene, FieldScene, IntervalScene, iosTest};
} // namespace SceneName

namespace TagName {
// These are plain pointers: == between two of them compares addresses, so compare the text through
// a string_view.
inline constexpr const char *Untagged = "Untagged", *Respawn = "Respawn", *Finish = "Finish",
                            *EditorOnly = "EditorOnly", *MainCamera = "MainCamera", *Player = "Player",
                            *GameController = "GameController", *FieldCharacter = "FieldCharacter",
                            *BattleCharacter = "BattleCharacter", *EventCamera = "EventCamera",
                            *EffectRoot = "EffectRoot", *BattleCharacterIndicator = "BattleCharacterIndicator",
                            *BattleCharacterSkillButton = "BattleCharacterSkillButton",
                            *BattleCharacterTargetButton = "BattleCharacterTargetButton";
// Has to be extended together with the constants above.
inline constexpr const char* names[] = {Untagged, Respawn, Finish, EditorOnly, MainCamera, Player, GameController,
    FieldCharacter, BattleCharacter, EventCamera, EffectRoot, BattleCharacterIndicator, BattleCharacterSkillButton,
    BattleCharacterTargetButton};
} // namespace TagName

/// The names that FieldManager::NotifyFieldUIEvent passes, for example to the labels over characters.
namespace EventActionName {
inline constexpr const char *Delete = "delete", *Active = "active", *UpdateBlockObjectState = "updateBlockObjectState",
                            *BattleStart = "battleStart", *BattleEnd = "battleEnd",
                            *ChangeAutopilotMode = "changeAutopilotMode";
} // namespace EventActionName

} // namespace yondel
