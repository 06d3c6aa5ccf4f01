/*
 * Gives battle tutorials their means of finding things and pointing at them: fighters, skill
 * buttons, a drag line, a finger and an explanatory message. The searches return null if nothing
 * fits, and those for skill buttons also do so while there is no battle screen. The finger arrives
 * through a callback, so navigationRequest numbers the requests and navigationEffect holds the
 * finger that is current. Starting a new one ends the old one first.
 */
#include "menus/tutorials/ui_tutorial_contents_base.h"

#include "battle/battle_object_data.h"
#include "battle/hud/hud_utility.h"
#include "battle/hud/pallet/ui_action_pallet.h"
#include "battle/hud/pallet/ui_action_skill_button.h"
#include "battle/hud/ui_battle_main.h"
#include "battle/objects/object_kinds.h"
#include "masterdata/lookup.h"
#include "menus/tutorials/ui_tutorial_overlay.h"
#include "net/replay.h"
#include "ui/layout/active_3d_ui_root.h"
#include "ui/widget/balloons.h"
#include "ui/widgets.h"

#include "engine/numbers.h"
#include "engine/ui/ui_widget.h"

namespace yondel {

namespace {

template <class Kind> BattleObjectData* FirstFighter(const std::function<bool(const Kind&)>& isMeant)
{
    // The cast skips fighters of other kinds, and the first match in the order of Fighters wins.
    for (BattleObjectData* fighter : Fighters())
        if (const auto* typed = dynamic_cast<const Kind*>(fighter); typed && isMeant(*typed)) return fighter;
    return nullptr;
}
bool IsOneOf(std::uint64_t code, const UITutorialContentsBase::Codes& codes)
{
    // An empty list means that any code will do.
    return codes.empty() || std::ranges::count(codes, code) != 0;
}
bool IsOneOf(const BattleObjectData* hero, const UITutorialContentsBase::Codes& baseCodes)
{
    // The null test comes first, so a missing hero never matches, not even with an empty list.
    return hero && IsOneOf(OrEmpty(hero->charaData).baseCharacterCode, baseCodes);
}
std::span<const Ref<UIActionSkillPallet>> Pallets()
{
    const UIBattleMain* screen = UIBattleMain::Get();
    // An empty span stands for no battle screen, so callers can take its size or loop over it
    // without a test of their own.
    return screen ? screen->ActionPallet->SkillPallets() : std::span<const Ref<UIActionSkillPallet>>();
}

} // namespace

UITutorialContentsBase::UITutorialContentsBase() = default;

BattleObjectData* UITutorialContentsBase::FindBattlePlayer(const Codes& baseCodeList)
{
    return FirstFighter<PlayerBattleData>(
        [&](const auto& hero) { return hero.IsPlayer() && IsOneOf(&hero, baseCodeList); });
}
BattleObjectData* UITutorialContentsBase::FindBattleMobFirst()
{
    return FirstFighter<MobBattleData>(&MobBattleData::IsEnemy);
}
BattleObjectData* UITutorialContentsBase::FindBattleMob(const Codes& codeList)
{
    return FirstFighter<MobBattleData>(
        [&](const auto& mob) { return mob.IsEnemy() && IsOneOf(mob.MobCode(), codeList); });
}
UIActionSkillButton* UITutorialContentsBase::FindSkillButton(std::size_t index, std::size_t targetSkillSlot)
{
    // Both indexes are checked, so a pallet or slot that doesn't exist gives null.
    if (index >= Pallets().size()) return nullptr;
    const auto& buttons = Pallets()[index]->SkillButtons();
    return targetSkillSlot < buttons.size() ? buttons[targetSkillSlot].Get() : nullptr;
}
UIActionSkillButton* UITutorialContentsBase::FindSkillButton(
    const Codes& baseCharacterCodeList, std::size_t targetSkillSlot)
{
    // The first pallet whose hero matches decides the result. If that pallet lacks the slot, the
    // answer is null and later pallets aren't tried.
    for (std::size_t i = 0; i < Pallets().size(); ++i)
        if (IsOneOf(Pallets()[i]->TargetObject(), baseCharacterCodeList)) return FindSkillButton(i, targetSkillSlot);
    return nullptr;
}
void UITutorialContentsBase::DisableAllSkillButton(bool disable)
{
    // Passing false lifts the same condition again.
    for (const auto& pallet : Pallets())
        for (const auto& button : pallet->SkillButtons()) button->SetUnavailableByCondition(disable);
}

Vec3 UITutorialContentsBase::PlaceOf(const BattleObjectData& fighter)
{
    return Active3DUIRoot::ConvertPosition3Dto2D(fighter.CollisionRootTransform().Position(), 0);
}
void UITutorialContentsBase::UpdateDragLine(UIWidget& lineSprite, TweenPosition& tweener, Vec3 from, Vec3 to)
{
    const Vec3 way = to - from;
    // The line is placed by its middle and turned about it. From (0, 0) to (30, 40) the middle is
    // (15, 20), the width 50 and the angle about 53 degrees.
    lineSprite.SetPivot(Pivot::Center);
    lineSprite.transform.SetPosition(from + way * 0.5f);
    lineSprite.transform.SetLocalAngles({0, 0, glm::degrees(std::atan2(way.y, way.x))});
    lineSprite.SetWidth(TruncateTo<int>(glm::length(way)));
    // The tween's ends are relative to its parent, so both points are converted from world space.
    tweener.from = tweener.transform.Parent()->LocalPoint(from);
    tweener.to = tweener.transform.Parent()->LocalPoint(to);
    // While the tween runs only its ends are moved; replaying it at each update would keep
    // throwing it back to the start.
    if (!tweener.ActiveAndEnabled()) Replay(&tweener);
}

void UITutorialContentsBase::NavigationEffectStart(Vec3 iconPos)
{
    // Has to come before the lambda captures navigationRequest, because it raises the number.
    NavigationEffectEnd();
    UIFingerNavigation::LoadNavigation(
        navigationDepth, object, [this, iconPos, request = navigationRequest](UIFingerNavigation& finger) {
            // If the number was 5 at the first start and a second start made it 6, the first
            // finger arrives with 5 and is deleted, leaving only the newer one.
            if (request != navigationRequest) return finger.DeleteThisObject();
            navigationEffect = &finger;
            finger.transform.SetPosition(iconPos);
        });
}
void UITutorialContentsBase::NavigationEffectSetPos(Vec3 iconPos, Vec3 worldPos)
{
    // There may be no finger yet, as it may still be loading.
    if (!navigationEffect) return;
    // worldPos only decides whether the finger is shown; iconPos says where, with its depth set to
    // 0.
    const bool isInSight = Active3DUIRoot::IsInsideScreen(worldPos, {}, true);
    navigationEffect->Show(isInSight);
    if (isInSight) navigationEffect->transform.SetPosition({iconPos.x, iconPos.y, 0});
}
void UITutorialContentsBase::NavigationEffectEnd()
{
    // Raised even if there is no finger, which cancels one that is still loading.
    ++navigationRequest;
    if (const auto finger = std::exchange(navigationEffect, nullptr)) finger->DeleteThisObject();
}

void UITutorialContentsBase::ShowMenuExplain(const std::string& message, float positionY)
{
    // Without a menuExplain, showing and hiding do nothing.
    if (menuExplain) menuExplain->Show(message, positionY);
}
void UITutorialContentsBase::HideMenuExplain()
{
    if (menuExplain) menuExplain->Hide();
}

} // namespace yondel
