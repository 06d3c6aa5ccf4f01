/*
 * Shows the cards of a hand, in live battles and replays. A card stores only its team and slot and
 * looks up the character each time, so it follows the inventory without a copy of its own.
 * ColosseumHand fills the places from the deck and shifts the next card forward when one is
 * played; UIColosseumReplayDecks drives two such hands from the battle's events.
 */
#include "colosseum/hud/ui_colosseum_card.h"

#include "colosseum/battle/colosseum_battle.h"
#include "colosseum/drag_and_drop.h"
#include "core/ui_utility.h"
#include "core/widget_utility.h"
#include "items/icons/ui_item_data_icon.h"
#include "modes/shared/ranking_list.h"
#include "ui/widgets.h"

#include "engine/ui/tween.h"

namespace yondel {

UIColosseumCard::UIColosseumCard() = default;

UIDragAndDrop& UIColosseumCard::DragAndDrop() { return object.Need<UIDragAndDrop>(); }

ColosseumObjectData* UIColosseumCard::Character() const
{
    const ColosseumBattle* battle = ColosseumBattle::Current();
    return battle ? battle->RootInventoryController.GetCharacterInfo(teamID, slotID) : nullptr;
}

void UIColosseumCard::SetCardData(std::uint32_t teamId, std::uint32_t slotId)
{
    teamID = teamId;
    slotID = slotId;
    const ColosseumObjectData* character = Character();
    // An empty place hides its face and keeps the old texts behind it, which is why the rest is
    // skipped.
    face->SetActive(character != nullptr);
    if (!character) return;
    myIcon->Show(character->charaData,
        {.level =
                character->Level > 0 && !ColosseumBattle::IsReplay() ? std::optional(character->Level) : std::nullopt});
    ShowPlayersName(characterNameLabel, character->Name);
    UIUtility::SetLabelText(costLabel, std::to_string(character->ElixirCost));
    RefreshCostColor();
    face->transform.SetLocalScale(Vec3(0.6f));
    TweenScale::Begin(*face, 0.15f, Vec3(1));
}

bool UIColosseumCard::IsEnoughElixir() const
{
    // An empty place counts as affordable. Otherwise the cost may use up everything: 4 elixir is
    // enough for a cost of 4, and 3 is not.
    return !Character() || ColosseumBattle::Get().RootInventoryController.Elixir(teamID) >= Character()->ElixirCost;
}

void UIColosseumCard::RefreshCostColor()
{
    using enum CardStateType;
    const bool isEnough = IsEnoughElixir();
    UIUtility::SetLabelColor(costLabel, isEnough ? Color{1, 1, 1, 1} : Color{1, 0.5f, 0.45f, 1});
    // A card that can be paid for is still shaded while another is selected, while it waits for
    // the server, or when it has just been drawn.
    shadeObject->SetActive(!isEnough || (cardState != Wait && cardState != SelectPush && cardState != SelectDrag));
}

void UIColosseumCard::SetCardState(CardStateType state)
{
    using enum CardStateType;
    // Select and cancel must not unlock a freshly drawn card, so only Wait gets through.
    if (cardState == Created && state != Wait) return;
    cardState = state;
    const bool isSelected = state == SelectPush || state == SelectDrag;
    frameEffectObject->SetActive(isSelected);
    stanbyObject->SetActive(state == Created);
    RefreshCostColor();
    // Remembered once, before the first tween moves the face. Read later, it could be the raised
    // position, and the card would climb by selectHeight with each selection.
    if (!restPosition) restPosition = face->transform.LocalPosition();
    TweenPosition::Begin(*face, 0.1f, *restPosition + upAxis * (isSelected ? float(selectHeight) : 0.0f));
}

void ColosseumHand::ShowHandOf(std::uint32_t teamId)
{
    ColosseumBattle& battle = ColosseumBattle::Get();
    const auto& deck = teamId == battle.IDAndFlag.TeamID ? battle.IDAndFlag.PlayerDeck : battle.IDAndFlag.EnemyDeck;
    teamID = teamId;
    // Places beyond the end of the deck get slot 0. The first hand bypasses ChangeCardData, so a
    // derived hand does not treat it as freshly drawn.
    for (std::size_t place = 0; place < colosseumCards.size(); ++place)
        colosseumCards[place]->SetCardData(teamId, place < deck.size() ? deck[place].slot_id : 0);
    battle.OnElixirUpdate.Add(*this, [this] {
        for (const auto& card : colosseumCards) card->RefreshCostColor();
    });
    // The event reports draws of both teams, hence the comparison.
    battle.OnAddDeckCharacter.Add(*this, [this](std::uint32_t team, colosseum_deck_struct drawn) {
        if (team == teamID) ChangeCardData(drawn.index, drawn.slot_id);
    });
}

void ColosseumHand::ChangeCardData(std::uint32_t place, std::uint32_t slotId)
{
    if (UIColosseumCard* card = GetCard(place)) card->SetCardData(teamID, slotId);
}

void ColosseumHand::MoveUp(std::uint32_t place, std::uint32_t nextPlace, std::uint32_t nextSlotId)
{
    if (!GetCard(place) || !GetCard(nextPlace)) return;
    // The waiting card has to be read before its place is overwritten. If place 1 is played while
    // place 4 holds slot 6, a next card of slot 7 for place 4 leaves 6 in place 1 and 7 in place
    // 4. If it is meant for place 2, place 4 becomes empty and 7 goes to place 2.
    GetCard(place)->SetCardData(teamID, GetCard(NextCardSlotNumber)->GetSlotID());
    GetCard(NextCardSlotNumber)->SetCardData(teamID, nextPlace == NextCardSlotNumber ? nextSlotId : 0);
    if (nextPlace != NextCardSlotNumber) ChangeCardData(nextPlace, nextSlotId);
}

void UIColosseumReplayDecks::Initialize()
{
    ColosseumBattle& battle = ColosseumBattle::Get();
    leftCards->ShowHandOf(battle.IDAndFlag.TeamID);
    rightCards->ShowHandOf(battle.IDAndFlag.GetEnemyTeamID());
    battle.OnCreateCharacterSuccess.Add(
        *this, [this](std::uint32_t result, std::uint32_t place, colosseum_deck_struct next) {
            // The player's event also reports refused cards; only result 0 changes the hand.
            if (result == 0) leftCards->MoveUp(place, next.index, next.slot_id);
        });
    battle.OnEnemySetCharacter.Add(*this, [this](std::uint32_t place, colosseum_deck_struct next) {
        rightCards->MoveUp(place, next.index, next.slot_id);
    });
}

} // namespace yondel
