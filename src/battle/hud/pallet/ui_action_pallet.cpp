/*
 * Builds a skill pallet for each hero the player controls, keeps it up to date, and decides which
 * action buttons a battle offers. The root's attach event leads to SetupActionPallet, which
 * discards the old pallets and initializes new ones; from then on each follows its hero through
 * events, with hit points read anew on every update. For the buttons, DisableActionPallet must
 * come before CheckButtonEffect, because it stores the battle code that both compare.
 */
#include "battle/hud/pallet/ui_action_pallet.h"

#include "battle/battle_manager.h"
#include "battle/hud/hud_utility.h"
#include "core/settings/game_settings_helper.h"
#include "core/ui_utility.h"
#include "field/effects/effect_id.h"
#include "field/objects/yondel_object_data.h"
#include "masterdata/helpers/skill_table_helper.h"
#include "ui/widgets.h"

namespace yondel {

void UIActionSkillPallet::Initialize(BattleObjectData& data)
{
    hero = &data;
    targetCharaButton->Initialize(data);
    // Read before UpdateSkillButton, which ends by passing isTired to the buttons.
    isTired = data.IsNoStamina();
    UpdateSkillButton();
    // Both flags affect the buttons, so the start and the end of either one trigger a new check.
    for (FlagControl* flags : {&data.ImmobilizedFlag, &data.DisableSkillFlag})
        for (auto* change : {&flags->OnStart, &flags->OnEnd})
            change->Add(*this, [this](int) { UpdateSkillUnavailable(); });
    data.PreparationSkillAction.Add<&UIActionSkillPallet::OnPreparationSkillAction>(*this);
    data.OnChangeSummonCharacterCount.Add<&UIActionSkillPallet::OnChangeSummonCharacterCount>(*this);
    data.OnUpdateSkillList.Add<&UIActionSkillPallet::UpdateSkillButton>(*this);
    UIUtility::SetActive(aliveSummonCharacterCountLabel, false);

    gaugeProgress->SetMaxValue(static_cast<float>(data.MaxHp));
    gaugeProgress->SetNowValue(static_cast<float>(data.NowHp()));
    // The tint is decided here once: OnUpdate doesn't grey the icon of a hero who falls later.
    const Color tint = data.NowHp() == 0 ? Color{0.5f, 0.5f, 0.5f, 1} : Color{1, 1, 1, 1};
    UIUtility::SetLabelText(nameLabel, data.Name);
    characterIcon->Set(BattleIconOf(data), [tint](UIIconSettings& icon) { icon.SetColor(tint); });
}
void UIActionSkillPallet::OnUpdate()
{
    if (!hero) return;
    gaugeProgress->SetNextValue(static_cast<float>(hero->NowHp()));
    gaugeProgress->SetMaxValue(static_cast<float>(hero->MaxHp));
}

void UIActionSkillPallet::UpdateSkillUnavailable()
{
    constexpr int disabled = 1 | 2, onlyMoving = 8;
    const FlagControl& skills = hero->DisableSkillFlag;
    const bool isHindered =
        hero->ImmobilizedFlag.IsActive(YondelObjectData::immobilizedByCondition) || skills.IsActive(disabled);
    for (const auto& button : skillButtons) {
        button->SetUnavailableByStamina(isTired);
        // Without a hindrance no button is blocked by condition. With one, the onlyMoving flag
        // narrows the block to moving skills; without that flag it covers every skill.
        button->SetUnavailableByCondition(isHindered && (button->IsMovingSkill() || !skills.IsActive(onlyMoving)));
    }
}

void UIActionSkillPallet::UpdateSkillButton()
{
    // Starts from 0 so that the limit of a replaced skill doesn't linger.
    summonCharacterUpperLimit = 0;
    std::uint32_t slot = BattleObjectData::firstActiveSlot;
    for (const auto& button : skillButtons) {
        // slot advances for an empty slot too, so buttons and slots stay in step.
        const auto skill = hero->GetSkill(slot++);
        button->SetSkill(skill);
        if (!skill || !skill->GetSkillData()) continue;
        const auto actions = SkillActionTableHelper::GetAllSkillActionData(skill->GetSkillData());
        // The highest limit counts, not the sum: skills with 2 and 3 give 3.
        summonCharacterUpperLimit =
            std::max(summonCharacterUpperLimit, SkillActionSummonsTableHelper::GetSummonTotalLimit(actions));
    }
    UpdateSkillUnavailable();
}
void UIActionSkillPallet::OnChangeSummonCharacterCount(int count)
{
    // A negative count is raised to 0 before the cast, which would otherwise turn it into a huge
    // number. With a limit of 3, a count of 5 shows a red 3 and a count of 2 a white 2.
    const auto shown = std::min(static_cast<std::uint32_t>(std::max(count, 0)), summonCharacterUpperLimit);
    UIUtility::SetActive(aliveSummonCharacterCountLabel, shown > 0);
    UIUtility::SetLabelText(aliveSummonCharacterCountLabel, std::to_string(shown));
    UIUtility::SetLabelColor(
        aliveSummonCharacterCountLabel, shown == summonCharacterUpperLimit ? Color{1, 0, 0, 1} : Color{1, 1, 1, 1});
}
void UIActionSkillPallet::OnPreparationSkillAction(std::uint32_t objectId)
{
    const auto& battle = BattleManager::GetInstance();
    if (!battle || objectId != hero->ObjectID) return;
    for (const auto& button : skillButtons)
        if (button->GetSkill() && button->GetSkill()->IsSameSkill(battle->PreparationSkillParam.get()))
            button->CreatePreparationEffect();
}

void UIActionPallet::OnCreate()
{
    if (const auto& root = Active3DUIRoot::GetInstance())
        root->NotifyAttachBattleCharacters.Add<&UIActionPallet::SetupActionPallet>(*this);
}
void UIActionPallet::SetupActionPallet(const Active3DUIRoot::BattleCharacters& data)
{
    if (const auto& battle = BattleManager::GetInstance()) battle->FinalizeTarget();
    UIUtility::ClearTableContents(skillPallets, skillPalletRoot.Get());
    for (const auto& [objectId, fighter] : data) {
        // Other players' fighters, those that can't be operated and summoned ones get no pallet.
        if (!fighter || !fighter->IsSelf() || !fighter->IsOperationPossible() || fighter->IsSummon) continue;
        auto& pallet = skillPalletPrefab.Make(&skillPalletRoot->transform);
        pallet.object.name = std::to_string(objectId) + pallet.object.name;
        pallet.Initialize(*fighter);
        skillPallets.emplace_back(&pallet);
    }
    constexpr float roomFor = 4; // the number of heroes that fit beside the buttons at full size
    // Five heroes give 4 / 5 = 0.8, while four or fewer stay at 1. The inner max avoids a division
    // by zero when there are no pallets.
    const float scale = std::min(1.0f, roomFor / static_cast<float>(std::max<std::size_t>(skillPallets.size(), 1)));
    for (const auto& pallet : skillPallets) pallet->transform.SetLocalScale(Vec3(scale));
    skillPalletRoot->Reposition();
}

void UIActionPallet::DisableActionPallet(BattleUiDisableType type, std::uint32_t battleCode)
{
    using enum BattleUiDisableType;
    checkBattleCode = battleCode;
    // A button that this battle introduces stays hidden until CheckButtonEffect reveals it.
    UIUtility::SetActive(escapeRoot, type == None && !Introduces(GameSettingsHelper::ExitButtonEffectSetBattleId()));
    // Relies on the order of the enumerators: those after Escape hide this button.
    UIUtility::SetActive(
        autoSkillRoot, type <= Escape && !Introduces(GameSettingsHelper::AutoSkillButtonEffectSetBattleId()));
    UIUtility::SetActive(autoCameraRoot, type != EscapeAndAutoButtons);
}
bool UIActionPallet::Introduces(const std::vector<int>& battleCodes) const
{
    return std::ranges::count(battleCodes, static_cast<int>(checkBattleCode)) != 0;
}
void UIActionPallet::CheckButtonEffect()
{
    if (Introduces(GameSettingsHelper::AutoSkillButtonEffectSetBattleId())) Introduce(autoSkillRoot);
    if (Introduces(GameSettingsHelper::ExitButtonEffectSetBattleId())) Introduce(escapeRoot);
}
void UIActionPallet::Introduce(Ref<SceneObject> button)
{
    UIUtility::SetActive(button, true);
    PlayUIEffectAt(EffectID::BattleUiActionEffect, button->transform.Position());
}

} // namespace yondel
