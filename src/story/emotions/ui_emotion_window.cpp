/*
 * Lists the emotions the player's character can use and sends the chosen one to the field. Opening
 * the window fills the carousel from the inventory model, and a tap travels from the cell's event
 * to the window, which requests the emotion and closes. The facial option is written directly to
 * the game settings.
 */
#include "story/emotions/ui_emotion_window.h"
#include "characters/models/actions/action_controller.h"
#include "core/settings/game_config.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "field/objects/own_player.h"
#include "items/inventory/item_inventory_model.h"
#include "ui/widgets.h"

namespace yondel {
namespace {

bool AnyMovesTheFace(const std::vector<Row<EmotionTableData>>& emotions, const YondelObjectData& character)
{
    ActionController::ActionIds actions;
    // Both the first and the loop action count, since either may move the face.
    for (const auto& emotion : emotions) actions.insert(actions.end(), {emotion->firstActionID, emotion->loopActionID});
    return character.ActionCtrl && character.ActionCtrl->IsIncludeTargetType(ACTIONDATA_TYPE::CHARACTER_FACE, actions);
}

} // namespace

void UIEmotionWindowCell::Setup(Row<EmotionTableData> emotion)
{
    emotionData = emotion;
    emotionIcon->SetupOnlyIcon(OrEmpty(emotion->icon));
}

void UIEmotionWindowCell::OnClickCell()
{
    if (emotionData) OnSelectCell(*emotionData);
}

void UIEmotionWindow::Open()
{
    FieldWindow::Open();
    auto* self = OwnPlayer();
    // Without an own player there is no character to list emotions for, so the window closes
    // again.
    if (!self) return Close();
    const auto usable = ItemInventoryModel::Get().GetEmotionData(OrEmpty(self->charaData).baseCharacterCode, true);
    emotions.Fill(tableView, emotionCell, usable, [this](UIEmotionWindowCell& cell, Row<EmotionTableData> emotion) {
        cell.Setup(emotion);
        // Setting a single handler keeps a cell that is filled again from reporting one tap
        // several times.
        cell.OnSelectCell.SetOnly(*this, [this](const EmotionTableData& chosen) { OnSelectCell(chosen); });
    });
    UIUtility::SetActive(facialConfigRoot, AnyMovesTheFace(usable, *self));
    ShowFacialConfig();
}

void UIEmotionWindow::OnSelectCell(const EmotionTableData& emotion)
{
    if (const auto& field = FieldManager::GetInstance()) field->RequestEmotion(emotion);
    Close();
}

void UIEmotionWindow::OnClickInvertFacialConfig()
{
    // A reference, so the change goes into the game settings and not into a copy.
    auto& setting = Config::GetGameConfig().IsReactionWithFacial;
    setting = !setting;
    ShowFacialConfig();
}

void UIEmotionWindow::ShowFacialConfig()
{
    UIUtility::SetActive(facialConfigCheckedSprite, Config::GetGameConfig().IsReactionWithFacial);
}

} // namespace yondel
