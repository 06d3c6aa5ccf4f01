#pragma once
#include "colosseum/hud/colosseum_placement_area.h"
#include "colosseum/hud/ui_colosseum_card.h"
#include "protocol/structs_forward.h"

#include <map>

namespace yondel {

class UIColosseumTimerControllerOnline;

/// The player's hand. The player plays a card by dragging it onto the map, or by tapping the card and then the map. Its
/// character appears there at once, a little above the ground, until the server accepts or refuses it.
class UIColosseumCardsController final : public ColosseumHand {
public:
    UIColosseumCardsController(); // defined where its widgets' classes are complete
    void Initialize(const UIColosseumTimerControllerOnline& turnTimer);
    /// Raised when the server has accepted a character.
    Event<> OnCreateCharacter;

private:
    using State = UIColosseumCard::CardStateType;
    struct CharacterCreateSetting {
        Ref<ColosseumObjectData> character;
        bool IsReplacement = false;
    };

    void OnUpdate() override;
    void OnDisable() override { CancelSelection(); }
    void OnFocus(bool focused) override;
    void OnPause(bool) override { CancelSelection(); }
    void ChangeCardData(std::uint32_t place, std::uint32_t slotId) override;

    /// Whether the player can play this card now. Tells the player if the card isn't ready yet or costs too much.
    bool CanPlay(std::size_t place);
    void Select(std::size_t place, State own, State others);
    void CancelSelection();
    bool IsSelected(State state) const { return selected && GetCard(*selected)->CardState() == state; }

    void OnPressCard(std::size_t place);
    void OnDragStart(std::size_t place);
    void OnDragCard();
    void Drop();

    void OnScreenPressed(SceneObject* ui, bool isDown, Vec2 position);
    void OnScreenDragged(SceneObject* start, SceneObject* hovered, Vec2 delta, Vec2 position);
    void PickUp(Vec2 position);
    void PutDown();
    void HoldCamera(bool isHeld);
    void Hold(ColosseumObjectData& character, Vec3 ground);

    void Play(ColosseumObjectData& character, Vec3 ground);
    void CharacterSetting(ColosseumObjectData& character, Vec3 ground, bool replacement);
    void CreateCharacterSuccess(std::uint32_t result, std::uint32_t place, colosseum_deck_struct next);
    void Land(ColosseumObjectData& character) const;
    void SetNewCards();

    Field<Ref<SceneObject>> cancelObject{"cancelObject"};
    Field<Ref<UILabel>> messageLabel{"messageLabel"};
    Field<Vec3> floatingOffset{"floatingOffset", Vec3(0, 0.6f, 0)};
    Field<float> landingTime{"landingTime", 0.3f}, limitLandingTime{"limitLandingTime", 0.1f};

    Ref<const UIColosseumTimerControllerOnline> timer;
    std::optional<ColosseumPlacementArea> cardPushArea;
    ColosseumPlacementMarker marker;
    std::optional<std::size_t> selected;
    Ref<ColosseumObjectData> dragged, pickedUp;
    Vec3 successfulPosition{0};                  // the last position of the drag inside an open zone
    bool isPlacing = false, holdsCamera = false; // only true while the finger is down
    // requests without an answer yet, keyed by place in the hand
    std::map<std::uint32_t, CharacterCreateSetting> charaSettings;
    std::map<std::uint32_t, EffectHandle> waittingEffects;
};

} // namespace yondel
