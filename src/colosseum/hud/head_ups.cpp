/*
 * Puts names, wait timers, gauges and numbers over the units of a battle. ColosseumHeadUps keeps a
 * cache for each kind of display and passes a request to the matching one; for names, timers and
 * numbers, a callback then fills in the instance that the cache supplies. After that, names and
 * timers run by themselves: their OnLateUpdate follows the character, advances the time and
 * switches the object off at the end.
 */
#include "colosseum/hud/head_ups.h"

#include "battle/hud/gauges/head_up_cache.h"
#include "battle/hud/gauges/ui_battle_character_hp.h"
#include "colosseum/battle/colosseum_object_data.h"
#include "colosseum/colosseum_manager.h"
#include "modes/shared/ranking_list.h"
#include "social/talk/real_time_talk_manager.h"
#include "social/talk/talk_kind.h"
#include "ui/widget/label_text.h"
#include "ui/widgets.h"

#include "engine/scene.h"

namespace yondel {

namespace {

// Bluish for the player's team and reddish for the others; names, rarities and timers share it.
Color SideColor(const BattleObjectData& unit)
{
    return ColosseumManager::IsMyTeammate(unit.TeamId) ? Color{0.56f, 0.82f, 1, 1} : Color{1, 0.56f, 0.52f, 1};
}

Vec3 Overhead(const BattleObjectData& unit) { return unit.Position() + upAxis * unit.UIHeight; }

} // namespace

UIColosseumCharacterName::UIColosseumCharacterName() = default;

void UIColosseumCharacterName::SetName(ColosseumObjectData& character, bool stays)
{
    targetCharacterData = &character;
    // The character points back to its name until OnLateUpdate clears this at the end of the fade.
    character.NameObject = this;
    // A character for whom IsConfirm holds gets a fading name even if the caller asks for one that
    // stays.
    isStaying = stays && !character.IsConfirm();
    shownTime = 0;
    SetTextKey(rarityLabel, "DIC_COLOSSEUMBATTLE_RARITY_FORMAT", character.charaData->rarity);
    ShowPlayersName(nameLabel, character.Name);
    UIUtility::SetLabelColor(nameLabel, SideColor(character));
    UIUtility::SetLabelColor(rarityLabel, SideColor(character));
    object.SetActive(true);
    // Sets place and alpha at once, so that no frame shows the values of an earlier use.
    OnLateUpdate();
}

void UIColosseumCharacterName::OnLateUpdate()
{
    // A staying name can't get past fadeTime, where it is fully visible, until FadeOut lifts that
    // limit. Otherwise the time runs on, by at most one second a frame. With a delay of 1.5 and a
    // fade of 0.3, the name lives 2.1 seconds: 0.3 to appear, 1.5 in full and 0.3 to vanish.
    shownTime = std::min(shownTime + object.GetScene().time.delta, isStaying ? float(fadeTime) : shownTime + 1);
    const float left = delayTime + 2 * fadeTime - shownTime;
    if (!targetCharacterData || left <= 0) {
        // The character may have gone before its name ran out, so there may be nobody left to
        // notify.
        if (targetCharacterData) targetCharacterData->NameObject = nullptr;
        return object.SetActive(false);
    }
    // While the character is inactive, its name is only made transparent; its time still goes on.
    plate->SetAlpha(targetCharacterData->object.Active() ? std::min({1.0f, shownTime / fadeTime, left / fadeTime}) : 0);
    transform.SetPosition(ScreenPlace::Of(Overhead(*targetCharacterData)).InInterface());
}

UIColosseumCharacterTimer::UIColosseumCharacterTimer() = default;

void UIColosseumCharacterTimer::SetTimer(ColosseumObjectData& character)
{
    targetCharacterData = &character;
    waited = 0;
    fillGaugeSprite->SetColor(SideColor(character));
    object.SetActive(true);
    OnLateUpdate();
}

void UIColosseumCharacterTimer::OnLateUpdate()
{
    ColosseumObjectData* character = targetCharacterData.Get();
    const bool isAlive = character && character->NowHp() > 0;
    if (isAlive && !character->IsDeleteTimer) {
        waited += object.GetScene().time.delta;
        // The lower bound keeps a wait of 0 from dividing by zero. With a wait of 4, one second
        // fills a quarter.
        fillGaugeSprite->SetFillAmount(
            waited / std::max(static_cast<float>(character->charaData->colosseumWait), 0.01f));
        PlaceAt(Overhead(*character));
        return;
    }
    // Only an opponent who is still alive when the timer ends sets off the talk. One who died or
    // disappeared just loses the timer.
    if (isAlive && !ColosseumManager::IsMyTeammate(character->TeamId))
        RealTimeTalkManager::Request(TalkKind::ColosseumEmemyActivation, *character, true);
    object.SetActive(false);
}

struct ColosseumHeadUps::Caches {
    static constexpr auto behind = Active3DUIRoot::MakeActive3DUIPart1, inFront = Active3DUIRoot::MakeActive3DUIPart2;

    HeadUpCache<UIBattleDamageNumber> numbers{ResourceID::BattleDamageNumber, inFront, IsReusedNumber<22>};
    HeadUpCache<UIBattleCharacterHP> gauges{ResourceID::BatlteCharacterHp, behind};
    HeadUpCache<UIBattleYondelCharacterHP> yondelGauges{ResourceID::BatlteYondelCharacterHp, behind};
    HeadUpCache<UIColosseumCharacterName> names{ResourceID::ColosseumCharacterName, behind};
    HeadUpCache<UIColosseumCharacterTimer> timers{ResourceID::ColosseumCharacterTimer, behind};
};

ColosseumHeadUps::ColosseumHeadUps() : caches(std::make_unique<Caches>()) {}

// Defined here because the unique_ptr can delete Caches only where that type is complete.
ColosseumHeadUps::~ColosseumHeadUps()
{
    const auto deleteAll = [](auto&... kinds) { (kinds.Delete(), ...); };
    // A cache added to Caches has to join this list too, or its displays aren't deleted here.
    deleteAll(caches->numbers, caches->gauges, caches->yondelGauges, caches->names, caches->timers);
}

void ColosseumHeadUps::ShowGauge(BattleObjectData& unit) { caches->gauges.Attach(unit); }
void ColosseumHeadUps::ShowYondelGauge(BattleObjectData& unit) { caches->yondelGauges.Attach(unit); }

void ColosseumHeadUps::ShowName(ColosseumObjectData& character, bool stays)
{
    // The callback uses the captured character, since SetName needs the derived type, so the
    // character has to live until it has run.
    caches->names.WithNext(character, [&character, stays](auto& plate, auto&) { plate.SetName(character, stays); });
}

void ColosseumHeadUps::ShowTimer(ColosseumObjectData& character)
{
    caches->timers.WithNext(character, [&character](auto& timer, auto&) { timer.SetTimer(character); });
}

void ColosseumHeadUps::ShowDamage(int damage, WeakType weakType, BattleObjectData& target)
{
    // Damage and type are copied, and the unit comes from the cache, so the callback holds no
    // reference to the target.
    caches->numbers.WithNext(
        target, [=](auto& number, auto& unit) { number.OnDamage(damage, weakType, unit, nullptr); });
}

void ColosseumHeadUps::ShowRecovery(int recovery, BattleObjectData& target)
{
    caches->numbers.WithNext(target, [=](auto& number, auto& unit) { number.OnRecovery(recovery, unit); });
}

} // namespace yondel
