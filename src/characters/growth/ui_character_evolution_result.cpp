/*
 * Plays the evolution presentation and, for a mutation, gets the player's decision to the server.
 * Setup chooses between the full presentation, the bare question and an immediate end. In Play an
 * ordinary evolution runs straight through, while a mutation pauses in Mutate until AwaitDecision
 * has the new hero. The question runs in the background routine Decide, which shares only a
 * Decision with the presentation and so can finish without it. Sharing a screenshot holds back the
 * tap that ends the presentation.
 */
#include "characters/growth/ui_character_evolution_result.h"

#include "boot/common_dialog_template.h"
#include "characters/panels/screenshot_sharing.h"
#include "core/object_helpers.h"
#include "core/scope_exit.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_id.h"
#include "field/field_scene.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "items/spending/awaited_change.h"
#include "masterdata/helpers/character_table_helper.h"
#include "protocol/items.h"
#include "ui/dialog/fade.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/communication_waiting.h"

namespace yondel {
namespace {

using Hero = GrowthPresentation::Character;
constexpr const char* completionKey = "DIC_EVOLUTION_MUTATION_COMPLETE_MESSAGE";

/// Asks until the player answers: a battle closes the dialog, so it is opened again afterwards.
template <class... A> RoutineOf<bool> Asked(std::string key, A... values)
{
    // Shared with the dialog's callbacks, which may still be held when this routine has ended.
    const auto answer = std::make_shared<std::optional<bool>>();
    const auto set = [answer](bool agrees) { *answer = agrees; };
    const auto isElsewhere = [] {
        const auto& field = FieldScene::GetInstance();
        return field && (!field->IsAreaScene() || field->IsEntering());
    };
    while (!*answer && NetworkManager::ExistSender()) {
        if (!isElsewhere()) {
            AskYesNo(key, {.yes = std::bind_front(set, true), .no = std::bind_front(set, false), .commonLayer = true},
                values...);
            co_await DialogClosed();
        }
        if (!*answer) co_await NextFrame();
    }
    // Without a connection the loop ends unanswered, and that counts as a no.
    co_return answer->value_or(false);
}

RoutineOf<bool> AskForMutation(Hero hero)
{
    // A no to the second question leads back to the first one. A hero with 0 limit breaks is asked
    // once; one with 2 has to agree twice. After a lost connection the first question yields no,
    // which ends the loop.
    while (co_await Asked("DIC_EVOLUTION_MUTATION_MESSAGE_FORMAT", hero->Name))
        if (hero->LimitBreakCount < UICharacterEvolutionResult::ConfirmLimitBreakCount ||
            co_await Asked("DIC_EVOLUTION_DIALOG_LIMITBREAK_IS_INITIALIZE"))
            co_return true;
    co_return false;
}

struct Decision {
    bool isMutation = false, isOver = false;
    Hero after; // none if the server rejected the decision
};

/// Sends the player's decision. The server has already taken the price and waits for it.
Routine Decide(Hero before, std::shared_ptr<Decision> decision)
{
    // Runs on whichever path the routine ends, since AwaitDecision waits for isOver and would
    // otherwise never go on.
    const ScopeExit end([decision] { decision->isOver = true; });
    const auto hero = [serial = before->Serial] { return ItemInventoryModel::Get().GetCharacterFromSerial(serial); };
    // Looks the hero up again by its serial at each check. `before` has to be a copy made before
    // the change, or the two item codes could not differ.
    const auto hasChanged = [=] { return hero() && hero()->ItemCode != before->ItemCode; };
    const auto tellRefusal = [](const auto& change) {
        if (change.reply && !change.Succeeded()) CommonDialogTemplate::TellRefusal(change.reply->result, {}, true);
    };
    decision->isMutation = co_await AskForMutation(before);
    // Accepting and declining are both expected to give the hero a new item code, so one condition
    // serves both requests.
    if (decision->isMutation)
        tellRefusal(co_await AwaitedChange::Send<A2C_response_mutation>(
            C2A_request_mutation{before->ItemCode, before->Serial}, hasChanged));
    else
        tellRefusal(co_await AwaitedChange::Send<A2C_response_cancel_mutation>(
            C2A_request_cancel_mutation{before->ItemCode, before->Serial}, hasChanged));
    if (hasChanged()) decision->after = hero();
}

} // namespace

void UICharacterEvolutionResult::Setup(const Character& before, const Character& after, std::function<void()> onFinish)
{
    beforeInfo = before;
    afterInfo = after;
    isMutation = !after;
    UIUtility::SetActive(uiAreaRoot, false);
    const bool hasPresentation = Prepare(*before, std::move(onFinish));
    // Without a presentation a mutation must still be asked about, while an evolution has nothing
    // left to do.
    StartRoutine(hasPresentation ? Play() : isMutation ? OnlyAsk() : Finish());
}

void UICharacterEvolutionResult::PlaceModelRoot(Transform& root, const CharacterInventoryInfo&)
{
    // The camera animation is made for this distance, so the model is scaled to fit.
    constexpr float distance = 5.5f;
    const PersonTableData& person = OrEmpty(personData);
    // A view distance of 11 gives the scale 5.5 / 11 = 0.5; a distance of 0 gives 1 and avoids the
    // division. Without a view height, a person of height 2 and model scale 1 gets the height -1,
    // which the scale turns into -0.5.
    const float scale = person.modelViewDistance > 0 ? distance / person.modelViewDistance : 1;
    const float height =
        person.modelViewHeight != 0 ? person.modelViewHeight : -0.5f * person.height * person.modelScale;
    root.SetLocalScale(Vec3(scale));
    root.SetLocalPosition({0, scale * height, distance});
}

Routine UICharacterEvolutionResult::Load(Character character)
{
    const BuildupEffectData& how = *buildupEffectData;
    return LoadModel(character, std::string(how.evolutionActionFile),
        {how.evolutionActionID1, how.evolutionActionID2, how.evolutionActionID3});
}

Routine UICharacterEvolutionResult::Play()
{
    constexpr std::uint32_t talkKind = 1013;
    const BuildupEffectData& how = *buildupEffectData;
    TakeScreen();
    co_await Load(beforeInfo);
    StartCharge(how.evolutionCameraAnim, EffectID::EvolutionEffect, how.evolutionActionID1);
    co_await Seconds(1);
    ShowMaterials();
    if (!isMutation)
        co_await UntilTap(1, [this] { return IsCameraMoving(); });
    else if (!co_await Mutate())
        co_return co_await Finish();
    Burst(EffectID::EvolutionFinishEffect);
    co_await Seconds(1);

    materialCells.Clear();
    ReleaseCamera();
    // From here on afterInfo is set: an evolution brings it along, and a mutation gets here only
    // if AwaitDecision found the new hero. personData has to change before the new model is
    // placed, because PlaceModelRoot scales by it.
    personData = OrEmpty(afterInfo->Data()).personData;
    co_await Load(afterInfo);
    co_await Seconds(0.5f);
    co_await PlayFinishActions(how.evolutionActionID2, how.evolutionActionID3, talkKind, afterInfo->Series());
    // A declined mutation has cleared isMutation by now, so it ends with the label of an ordinary
    // evolution and without the completion message.
    ShowLabel(labelEffect,
        isMutation ? EffectID::MutationEvolveFinishLabelEffect : EffectID::EvolutionFinishLabelEffect, true);
    ShowOutcome(*afterInfo);
    co_await Seconds(2);
    UIUtility::SetActive(uiAreaRoot, true);
    // Drops taps made during the presentation, so that only a new one closes it.
    isTap = false;
    co_await Until([this] { return isTap && !isSharing; });
    UIUtility::SetActive(uiAreaRoot, false);
    co_await Finish(isMutation ? completionKey : nullptr);
}

void UICharacterEvolutionResult::ShowMaterials()
{
    const std::uint32_t costCode = OrEmpty(OrEmpty(beforeInfo->Data()).evolution).evolutionCostCode;
    materialCells.Fill(materialTable, materialCell, EvolutionCostTableHelper::GetEvolutionCostItems(costCode),
        [](UIItemDataIcon& icon, const EvolutionCostData& cost) { icon.Show(cost.itemCode); });
}

RoutineOf<bool> UICharacterEvolutionResult::Mutate()
{
    constexpr float turningPoint = 3.5f; // seconds into the camera animation
    const std::string_view clip = buildupEffectData->evolutionCameraAnim;
    const auto playFromTurningPoint = [&] {
        if (cameraAnimation && cameraAnimation->Play(clip)) cameraAnimation->State(clip)->time = turningPoint;
    };
    // However early the player taps, the clip then jumps to 3.5 seconds. One frame lets it show
    // that pose before it is stopped for the question.
    co_await UntilTap(turningPoint);
    playFromTurningPoint();
    co_await NextFrame();
    if (cameraAnimation) cameraAnimation->Stop();
    ShowLabel(mutationEffect, EffectID::MutationEvolveEffect, false);
    co_await Seconds(2.5f);
    if (mutationEffect) mutationEffect->KickTrigger(1);

    if (!co_await AwaitDecision()) co_return false;
    playFromTurningPoint();
    co_await Until([this] { return !IsCameraMoving(); });
    co_return true;
}

RoutineOf<bool> UICharacterEvolutionResult::AwaitDecision()
{
    const auto decision = std::make_shared<Decision>();
    AwaitInBackground(Decide(beforeInfo, decision)); // continues if a battle ends the presentation
    co_await Until([decision] { return decision->isOver; });
    isMutation = decision->isMutation;
    afterInfo = decision->after;
    // Raised for a declined mutation too, since the hero has a new form either way.
    if (afterInfo) OnMutated(*afterInfo);
    co_return bool(afterInfo);
}

Routine UICharacterEvolutionResult::OnlyAsk()
{
    // The evolution panel has left the screen black, and the question needs a visible one.
    FadeManager::FadeIn();
    const bool hasChanged = co_await AwaitDecision();
    co_await Finish(hasChanged && isMutation ? completionKey : nullptr);
}

void UICharacterEvolutionResult::ShareOn(UISnsConfirmDialog::SnsType type)
{
    StartRoutine(Share(ScreenshotSharing::ToSns({}, type, TextOf("DIC_SNS_SHARE_GET_TITLE_EVOLUTION"),
        TextOf("DIC_SNS_SHARE_GET_TEXT_EVOLUTION", afterInfo->Name), [this] { HideLabel(); })));
}

void UICharacterEvolutionResult::OnClickFellary()
{
    StartRoutine(Share(ScreenshotSharing::ToFellary({}, [this] {
        if (!ScreenshotSharing::IsFellaryLinked()) HideLabel();
    })));
}

void UICharacterEvolutionResult::HideLabel()
{
    if (labelEffect) labelEffect->object.SetActive(false);
}

Routine UICharacterEvolutionResult::Share(Routine sharing)
{
    isSharing = true;
    UIUtility::SetActive(uiAreaRoot, false);
    co_await sharing;
    co_await NextFrame(); // the tap that closed the dialog doesn't count
    // Both are cleared together after the extra frame; Play would otherwise take a tap from the
    // sharing as the one that ends the presentation.
    isTap = isSharing = false;
    UIUtility::SetActive(uiAreaRoot, true);
    if (labelEffect) labelEffect->object.SetActive(true);
}

} // namespace yondel
