#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

namespace yondel {

class ColosseumObjectData;
class UIDragAndDrop;
class UIItemDataIcon;

/// A place in a hand, with the card in it.
class UIColosseumCard final : public YondelBehaviour {
public:
    enum class CardStateType {
        Wait,
        SelectPush,  // tapped: the next tap on the map plays this card
        DisablePush, // another card is selected
        SelectDrag,
        DisableDrag,
        WaittingCreate, // played: waits for the server's reply
        Created         // just drawn: can be played in the next turn
    };

    UIColosseumCard(); // defined where its widgets' classes are complete
    void SetCardData(std::uint32_t teamId, std::uint32_t slotId);
    std::uint32_t GetSlotID() const { return slotID; }
    /// The character of the card; null for an empty place.
    ColosseumObjectData* Character() const;
    bool IsEnoughElixir() const;
    void RefreshCostColor();

    CardStateType CardState() const { return cardState; }
    /// A card in state Created can only change to Wait.
    void SetCardState(CardStateType state);
    /// Whether the card has been played, or has just been drawn.
    bool IsBusy() const { return cardState == CardStateType::Created || cardState == CardStateType::WaittingCreate; }

    UIDragAndDrop& DragAndDrop();

private:
    Field<Ref<SceneObject>> face{"face"}, frameEffectObject{"frameEffectObject"}, shadeObject{"shadeObject"},
        stanbyObject{"stanbyObject"};
    Field<Ref<UIItemDataIcon>> myIcon{"myIcon"};
    Field<Ref<UILabel>> characterNameLabel{"characterNameLabel"}, costLabel{"costLabel"};
    Field<float> selectHeight{"selectHeight", 28};
    std::optional<Vec3> restPosition;
    std::uint32_t teamID = 0, slotID = 0;
    CardStateType cardState = CardStateType::Wait;
};

/// Four cards to play and the next card to come, in a battle or a replay.
class ColosseumHand : public YondelBehaviour {
public:
    static constexpr std::size_t NextCardSlotNumber = 4;

    /// Shows this team's first hand, and then each card that the team draws.
    void ShowHandOf(std::uint32_t teamId);
    /// Puts the next card into the place of the one that was played.
    void MoveUp(std::uint32_t place, std::uint32_t nextPlace, std::uint32_t nextSlotId);
    /// The card at this place; null outside of the hand.
    UIColosseumCard* GetCard(std::size_t place) const
    {
        return place < colosseumCards.size() ? colosseumCards[place].Get() : nullptr;
    }

protected:
    virtual void ChangeCardData(std::uint32_t place, std::uint32_t slotId);

    Field<std::vector<Ref<UIColosseumCard>>> colosseumCards{"colosseumCards"};
    std::uint32_t teamID = 0;
};

/// Shows the hands of both players in a replay.
class UIColosseumReplayDecks final : public YondelBehaviour {
public:
    void Initialize();

private:
    Field<Ref<ColosseumHand>> leftCards{"leftCards"}, rightCards{"rightCards"};
};

} // namespace yondel
