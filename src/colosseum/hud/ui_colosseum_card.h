#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

namespace yondel {

class ColosseumObjectData;
class UIDragAndDrop;
class UIItemDataIcon;

/// A place of a hand, with the card that lies there.
class UIColosseumCard final : public YondelBehaviour {
public:
    enum class CardStateType {
        Wait,
        SelectPush,  // tapped: the next tap on the map plays it
        DisablePush, // another one is
        SelectDrag,
        DisableDrag,
        WaittingCreate, // for the server's answer
        Created         // for the next turn
    };

    UIColosseumCard(); // where the classes of its widgets are known
    void SetCardData(std::uint32_t teamId, std::uint32_t slotId);
    std::uint32_t GetSlotID() const { return slotID; }
    /// None for an empty place.
    ColosseumObjectData* Character() const;
    bool IsEnoughElixir() const;
    void RefreshCostColor();

    CardStateType CardState() const { return cardState; }
    /// One that is Created takes nothing but Wait.
    void SetCardState(CardStateType state);
    /// It has been played, or has just been drawn.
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

/// Four cards to play and the one that comes next, in a battle or a replay.
class ColosseumHand : public YondelBehaviour {
public:
    static constexpr std::size_t NextCardSlotNumber = 4;

    /// Shows the first hand of this team, and follows what it draws.
    void ShowHandOf(std::uint32_t teamId);
    /// The card that comes next takes the place of one that has been played.
    void MoveUp(std::uint32_t place, std::uint32_t nextPlace, std::uint32_t nextSlotId);
    /// None outside of the hand.
    UIColosseumCard* GetCard(std::size_t place) const
    {
        return place < colosseumCards.size() ? colosseumCards[place].Get() : nullptr;
    }

protected:
    virtual void ChangeCardData(std::uint32_t place, std::uint32_t slotId);

    Field<std::vector<Ref<UIColosseumCard>>> colosseumCards{"colosseumCards"};
    std::uint32_t teamID = 0;
};

/// Both hands of a replay.
class UIColosseumReplayDecks final : public YondelBehaviour {
public:
    void Initialize();

private:
    Field<Ref<ColosseumHand>> leftCards{"leftCards"}, rightCards{"rightCards"};
};

} // namespace yondel
