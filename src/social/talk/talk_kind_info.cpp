/*
 * Decides who says a line of a given kind, how often, and which line it is. RulesOf picks a
 * TalkKindInfo subclass for the kind; RequestAnybody finds a speaker, Request applies chance,
 * pauses or a queue, and PlayOneOf draws a line by weight and hands it to
 * RealTimeTalkManager::Play. Subclasses change some of these steps and inherit the rest. Pauses
 * and queues live in each object and so are separate for each kind, while the last monster talk is
 * kept in a shared model. Update drives the rules that speak by themselves or from a queue.
 */
#include "social/talk/talk_kind_info.h"

#include "battle/battle_manager.h"
#include "battle/objects/object_kinds.h"
#include "colosseum/colosseum_inventory_controller.h"
#include "core/settings/game_settings_helper.h"
#include "core/ui_utility.h"
#include "field/field_scene.h"
#include "field/map/weather/weather_manager.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "field/objects/own_player.h"
#include "field/objects/states/object_state_controller.h"
#include "field/objects/states/skill_action.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/person_table_helper.h"
#include "masterdata/helpers/voice_table_helper.h"
#include "net/game_date_time_manager.h"
#include "player/user_info_model.h"
#include "social/talk/real_time_talk_manager.h"
#include "ui/window/window_manager.h"

#include "engine/device_clock.h"
#include "engine/scene.h"

#include <deque>

namespace yondel {
namespace {

using Settings = GameSettingsHelper;
using Fighters = std::vector<BattleObjectData*>;

/// Kinds of lines that are never requested directly: other kinds choose them.
namespace Lines {
constexpr std::uint32_t hpHigh = 3, hpMiddle = 4, hpLow = 5, hpVeryLow = 6, startAtNight = 46, resultHpHigh = 47,
                        resultHpLow = 48, fieldByDay = 1031, fieldAtNight = 1032;
}

struct Speaker {
    Row<PersonTableData> person;
    std::int64_t rarity = 1;
};

// An object in the scene has the first say; without one, the player's own character of that series
// comes before the master data. Rarity is 1 where nothing better is known, as for an object
// without charaData or a person whose characterCode is 0.
Speaker GetPersonAndRarity(std::uint32_t series, const YondelObjectData* object)
{
    if (object && object->charaData) return {object->charaData->personData, object->charaData->rarity};
    if (object) return {object->PersonData()};
    const auto person = PersonTableHelper::GetFirstBySeries(series);
    if (!person || person->characterCode == 0) return {person};
    for (const auto& [serial, owned] : ItemInventoryModel::Get().CharacterInventoryInfoDic())
        if (owned->Series() == series) return {owned->Data()->personData, owned->Data()->rarity};
    const auto character = CharacterTableHelper::GetCharacterData(person->characterCode);
    return {person, character ? character->rarity : 1};
}

const WeatherData* NowWeather()
{
    const auto& weather = WeatherManager::GetInstance();
    return weather && weather->nowWeatherData ? &*weather->nowWeatherData : nullptr;
}

/// Whether it is late and dark.
bool IsNight()
{
    constexpr int cNightStartTime = 19, cNightEndTime = 3, cWeatherLightingNightLevel = 0;
    const auto& clock = GameDateTimeManager::GetInstance();
    // The hours wrap around midnight, hence the or: 19 to 23 and 0 to 2 count, 3 does not. Without
    // a clock or weather it is not night.
    return clock && (clock->NowHour() >= cNightStartTime || clock->NowHour() < cNightEndTime) && NowWeather() &&
           NowWeather()->weatherLightingLevel <= cWeatherLightingNightLevel;
}

/// The player's own fighters who are alive.
Fighters FindBattlePartyCharacter(const std::function<bool(const BattleObjectData&)>& isWanted)
{
    Fighters found = BattleManager::GetInstance() ? BattleManager::GetInstance()->Characters() : Fighters();
    std::erase_if(found, [&](BattleObjectData* one) {
        return !dynamic_cast<PlayerBattleData*>(one) || !one->IsSelf() || one->IsDead() || !isWanted(*one);
    });
    return found;
}

BattleObjectData* AnyOf(const Fighters& fighters)
{
    if (fighters.empty()) return nullptr;
    return fighters[static_cast<std::size_t>(UIUtility::Random(0, static_cast<int>(fighters.size()) - 1))];
}

/// Speaks with a given probability.
class RandomTalkKindInfo : public TalkKindInfo {
public:
    explicit RandomTalkKindInfo(int percent) : Probability(static_cast<float>(percent)) {}

protected:
    // A Probability of 30 lets a draw of 29 through and turns 30 away. Each call draws anew, so
    // one request must not ask twice.
    bool CanPlay() const override { return Enable && UIUtility::Random(0.0f, 100.0f) < Probability; }

private:
    float Probability;
};

/// The player's character speaks while standing idle in the field.
class FieldProgressRandomTalkKindInfo final : public RandomTalkKindInfo {
public:
    using RandomTalkKindInfo::RandomTalkKindInfo;
    void Update() override
    {
        const auto& field = FieldManager::GetInstance();
        if (!field || !field->IsIdle()) return;
        // Done before the draw, whatever its outcome; otherwise a lost draw would be repeated on
        // the next update.
        field->ResetIdleTime();
        RequestAnybody();
    }
    void RequestAnybody() override
    {
        if (!CanPlay() || FieldScene::IsPlayingSpecialScene() || WindowManager::IsActivedMenu()) return;
        SelfPlayerFieldData* self = OwnPlayer();
        if (!self || !self->charaData || FieldManager::GetInstance()->IsInFishingMode) return;
        // Goes straight to PlayOneOf, because Request would draw the probability again. The kind's
        // own lines and those for the time of day compete in one draw.
        PlayOneOf({OrEmpty(self->charaData->personData).series, Kind, self},
            IsNight() ? Lines::fieldAtNight : Lines::fieldByDay);
    }
};

/// One of the player's fighters speaks.
class BattleSelfRandomTalkKindInfo : public RandomTalkKindInfo {
public:
    using RandomTalkKindInfo::RandomTalkKindInfo;
    void RequestAnybody() override
    {
        if (!CanPlay() || FieldScene::IsPlayingSpecialScene()) return;
        // Play is called instead of Request, whose CanPlay would draw a second time: 50 percent
        // would shrink to 25.
        if (auto* one = AnyOf(FindBattlePartyCharacter([](const auto& fighter) { return !fighter.IsOffVoice; })))
            Play({one->RealTimeVoiceCode, GetTalkKind(one->PercentageHP()), one});
    }

private:
    virtual std::uint32_t GetTalkKind(int /*hpPercent*/) const { return Kind; }
};

/// One of the player's fighters speaks about their own health, at growing intervals.
class BattleProgressSelfRandomTalkKindInfo final : public BattleSelfRandomTalkKindInfo {
public:
    using BattleSelfRandomTalkKindInfo::BattleSelfRandomTalkKindInfo;
    void Update() override
    {
        elapsedTime += Scene::Current().time.delta;
        if (elapsedTime <= nextRandomCheckTime) return;
        // The gap grows by RandomStartTime each time. With 10, the checks after a Reset come just
        // past 10, 20, 40 and 70; a lost draw lengthens the gap as well.
        addRandomCheckTime += RandomStartTime;
        nextRandomCheckTime += addRandomCheckTime;
        RequestAnybody();
    }
    void Reset() override
    {
        elapsedTime = addRandomCheckTime = 0;
        nextRandomCheckTime = RandomStartTime;
    }

private:
    std::uint32_t GetTalkKind(int hp) const override
    {
        if (hp >= 100) return Kind;
        // The limits are exclusive, so 75 is already hpMiddle, 50 hpLow and 25 hpVeryLow.
        return hp > 75 ? Lines::hpHigh : hp > 50 ? Lines::hpMiddle : hp > 25 ? Lines::hpLow : Lines::hpVeryLow;
    }

    const float RandomStartTime = static_cast<float>(Settings::RttBattleRandomTalkStartTime.Value());
    float elapsedTime = 0, nextRandomCheckTime = 0, addRandomCheckTime = 0;
};

/// Pauses after each line. Enemies have a separate pause.
class VoiceTalkKindInfo : public TalkKindInfo {
public:
    explicit VoiceTalkKindInfo(TimeSpan pause) : delayTime(pause) {}
    void Request(const TalkRequest& request) override
    {
        const YondelObjectData* speaker = request.speaker.Get();
        // A disabled kind or a speaker with IsOffVoice stays silent even when forced; isForcedPlay
        // only overrides the pause.
        if (!Enable || (speaker && speaker->IsOffVoice)) return;
        // A reference, so the assignment below moves the clock of the speaker's own side. Requests
        // without a speaker share the heroes' clock.
        TimeSpan& next = speaker && IsMonster(*speaker) ? mobDelayTime : characterDelayTime;
        if (DeviceUptime() < next && !request.isForcedPlay) return;
        // Counted from the start of the line, and also set by forced lines. With a pause of 3
        // seconds, a line at 10 blocks others of that side until 13.
        next = DeviceUptime() + delayTime;
        Play(request);
    }

protected:
    /// Chooses between the two pauses. The player's own monsters count as heroes here.
    virtual bool IsMonster(const YondelObjectData& speaker) const { return speaker.IsMob(); }

private:
    TimeSpan delayTime;
    TimeSpan characterDelayTime, mobDelayTime; // in the device's uptime
};

/// One of the player's heroes and one of the player's monsters speak at the same time.
class BattleRandomVoiceTalkKindInfo : public VoiceTalkKindInfo {
public:
    using VoiceTalkKindInfo::VoiceTalkKindInfo;
    void RequestAnybody() override
    {
        if (!Enable || FieldScene::IsPlayingSpecialScene()) return;
        for (const bool isMonster : {true, false}) { // the hero last: the balloon shows only the latest text
            auto* one = AnyOf(
                FindBattlePartyCharacter([=, this](const auto& fighter) { return IsMonster(fighter) == isMonster; }));
            // Request starts a pause for the speaker's side alone, and IsMonster selects both the
            // fighter and the clock, so the monster's line does not block the hero's that follows
            // at once.
            if (one) Request({one->RealTimeVoiceCode, GetTalkKind(one->PercentageHP()), one});
        }
    }

private:
    bool IsMonster(const YondelObjectData& speaker) const override
    {
        // The base class's IsMob would count the player's monsters as heroes, so the zero value of
        // GENDER marks a monster here.
        return OrEmpty(speaker.charaData).gender == GENDER{};
    }
    virtual std::uint32_t GetTalkKind(int /*hpPercent*/) const { return Kind; }
};

// Changes Play rather than RequestAnybody, so the night lines are offered for direct requests too.
// By day only the kind's own lines take part.
class BattleStartTalkKindInfo final : public BattleRandomVoiceTalkKindInfo {
    using BattleRandomVoiceTalkKindInfo::BattleRandomVoiceTalkKindInfo;
    void Play(const TalkRequest& request) override
    {
        if (FieldScene::IsPlayingSpecialScene()) return;
        PlayOneOf(request, IsNight() ? std::optional(Lines::startAtNight) : std::nullopt);
    }
};

class BattleResultTalkKindInfo final : public BattleRandomVoiceTalkKindInfo {
    using BattleRandomVoiceTalkKindInfo::BattleRandomVoiceTalkKindInfo;
    std::uint32_t GetTalkKind(int hp) const override
    {
        // The chosen kind only selects the lines; the pause and Enable remain those of this
        // object. A health of 50 gives resultHpLow, 51 resultHpHigh.
        return hp <= 0 ? Kind : hp <= 50 ? Lines::resultHpLow : Lines::resultHpHigh;
    }
};

/// Any unit on the colosseum's field speaks.
class ColosseumRandomVoiceTalkKindInfo final : public VoiceTalkKindInfo {
public:
    using VoiceTalkKindInfo::VoiceTalkKindInfo;
    void RequestAnybody() override
    {
        if (auto* one = Enable ? AnyOf(ColosseumInventoryController::CreatedCharacters()) : nullptr)
            Request({one->RealTimeVoiceCode, Kind, one});
    }
};

/// Speaks with each attack. An attack on a monster that is almost defeated sometimes has another line.
class BattleAttackVoiceTalkKindInfo final : public TalkKindInfo {
public:
    void Request(const TalkRequest& request) override
    {
        if (!Enable || FieldScene::IsPlayingSpecialScene()) return;
        constexpr float PlayFinisingBlowVoiceRate = 0.5f;
        TalkRequest chosen = request;
        // The table is asked last, and a character without lines of FinishingBlow falls back to
        // the ordinary attack line instead of staying silent.
        if (IsFinishingBlow(request.speaker.Get()) && UIUtility::Random(0.0f, 1.0f) > PlayFinisingBlowVoiceRate &&
            !RealTimeTalkTableHelper::GetData(request.realTimeTalkCode, TalkKind::FinishingBlow).empty())
            chosen.kind = TalkKind::FinishingBlow;
        Play(chosen);
    }

private:
    static bool IsFinishingBlow(const YondelObjectData* attacker)
    {
        constexpr int PlayFinishingBlowVoicePercentageHP = 5;
        if (!dynamic_cast<const PlayerBattleData*>(attacker) || !attacker->StateCtrl) return false;
        const auto& skill = attacker->StateCtrl->ObjectStateSkillCache;
        const auto* target = skill ? dynamic_cast<BattleObjectData*>(skill->SkillActionTarget.Get()) : nullptr;
        return target && target->IsMob() && target->PercentageHP() <= PlayFinishingBlowVoicePercentageHP;
    }
};

/// Says its lines one after the other. Requests beyond the queue's limit are dropped.
class DelayVoiceTalkKindInfo final : public TalkKindInfo {
public:
    void Request(const TalkRequest& request) override
    {
        // The limit holds for forced requests too. Lines already waiting keep their place and the
        // newcomer is lost.
        if (Enable && std::ssize(playStackQueue) < arrayMax) playStackQueue.push_back(request);
    }
    void Update() override
    {
        // At most one line leaves per update, and the next must wait stackReleaseDelayTime from
        // the start of this one.
        if (playStackQueue.empty() || DeviceUptime() < stackReleaseTime) return;
        stackReleaseTime = DeviceUptime() + stackReleaseDelayTime;
        const TalkRequest next = playStackQueue.front();
        playStackQueue.pop_front();
        Play(next);
    }

private:
    const int arrayMax = Settings::RttColosseumStackMax;
    const TimeSpan stackReleaseDelayTime{Settings::RttColosseumStackReleaseTimeMS.Value()};
    TimeSpan stackReleaseTime;
    std::deque<TalkRequest> playStackQueue;
};

/// The player's character speaks about the monsters while walking, once after each change of the block or of the time
/// of day.
class FieldMobAppearTalkKindInfo final : public TalkKindInfo {
public:
    void RequestAnybody() override
    {
        SelfPlayerFieldData* self = OwnPlayer();
        if (!NowWeather() || !self || !self->IsEnable || !self->StateCtrl ||
            self->StateCtrl->GetActiveState() == OBJECT_STATE::IDLE)
            return;
        const UserInfoModel& user = UserInfoModel::Get();
        const Occasion now{user.MasterAreaId, user.MasterAreaBlock, NowWeather()->bgmType};
        // Stores the new occasion and compares the old one in a single step. Only the latest is
        // remembered, so going from block 1 to 2 and back to 1 allows a talk each time.
        if (std::exchange(GetModel<LastMobTalk>().occasion, now) == now) return;
        // The weather picks the kind, not this object's Kind, so a request for either of the two
        // has the same result.
        Play({self->RealTimeVoiceCode,
            NowWeather()->bgmType == WeatherManager::EVENING ? TalkKind::MobAppearDay : TalkKind::MobAppearNight,
            self});
    }

private:
    using Occasion = std::tuple<std::uint32_t /*area*/, std::uint32_t /*block*/, int /*bgmType*/>;
    // Kept in a model because MobAppearDay and MobAppearNight have separate rules objects, which
    // would otherwise each remember their own occasion.
    struct LastMobTalk : Model {
        Occasion occasion{};
    };
};

std::unique_ptr<TalkKindInfo> RulesOf(std::uint32_t kind)
{
    using namespace TalkKind;
    using std::make_unique;
    const auto span = [](std::int64_t seconds, std::int64_t milliseconds = 0) {
        return TimeSpan{seconds * 1000 + milliseconds};
    };
    // A lambda, so these settings are read only for the kinds that use them, and an unreadable one
    // leaves the others untouched.
    const auto commonPause = [&] { return span(Settings::RttCommonDelayTimeS, Settings::RttCommonDelayTimeMS); };
    switch (kind) {
    case BattleRandom:
        return make_unique<BattleProgressSelfRandomTalkKindInfo>(Settings::RttBattleRandomTalkProbability);
    case WaveUpdate:
        return make_unique<BattleSelfRandomTalkKindInfo>(Settings::RttBattleWaveTalkProbability);
    case BattleStart:
        return make_unique<BattleStartTalkKindInfo>(span(3));
    case NormalAttack:
    case ActiveSkill1:
    case ActiveSkill2:
        return make_unique<BattleAttackVoiceTalkKindInfo>();
    case Damage:
    case CriticalDamage:
    case Dead:
    case Recover:
    case LevelUp:
    case RaidPartsBreak:
    case DyingDamage:
        // Each of these kinds gets an object of its own, so the pause after a Damage line does not
        // hold back Dead.
        return make_unique<VoiceTalkKindInfo>(
            span(Settings::RttBattleDamageDelayTimeS, Settings::RttBattleDamageDelayTimeMS));
    case BattleResult:
        return make_unique<BattleResultTalkKindInfo>(span(3));
    case Focused:
        return make_unique<VoiceTalkKindInfo>(span(1));
    case YondelDangerous:
    case TreasureBox:
    case RaidStart:
    case RaidWin:
    case RaidLose:
    case PlayerRecover:
    case BattleEscape:
        return make_unique<BattleRandomVoiceTalkKindInfo>(commonPause());
    case ColosseumStart:
    case ColosseumWin:
    case ColosseumDraw:
    case ColosseumLose:
        return make_unique<ColosseumRandomVoiceTalkKindInfo>(commonPause());
    case ColosseumEmemyActivation:
    case ColosseumSelfReadyCharater:
        return make_unique<DelayVoiceTalkKindInfo>();
    case FieldRandom:
        return make_unique<FieldProgressRandomTalkKindInfo>(Settings::RttFieldRandomTalkProbability);
    case MobAppearDay:
    case MobAppearNight:
        return make_unique<FieldMobAppearTalkKindInfo>();
    default:
        return make_unique<TalkKindInfo>();
    }
}

} // namespace

std::unique_ptr<TalkKindInfo> TalkKindInfo::CreateKind(std::uint32_t kind)
{
    // An unreadable setting must not keep the player out of the field.
    auto info = std::make_unique<TalkKindInfo>();
    // If RulesOf throws, the assignment never happens and info keeps the plain rules set above.
    Guard("the rules of a talk", [&] { info = RulesOf(kind); });
    info->Kind = kind;
    return info;
}

void TalkKindInfo::Request(const TalkRequest& request)
{
    // Forcing overrides CanPlay altogether, which for RandomTalkKindInfo means both Enable and the
    // draw. Rules that override Request set their own limits.
    if (CanPlay() || request.isForcedPlay) Play(request);
}

void TalkKindInfo::PlayOneOf(const TalkRequest& request, std::optional<std::uint32_t> furtherKind)
{
    const auto own = RealTimeTalkTableHelper::GetData(request.realTimeTalkCode, request.kind);
    // Lines of furtherKind are only an addition; without a line of the requested kind nothing is
    // said.
    if (own.empty()) return;
    const auto further =
        furtherKind ? RealTimeTalkTableHelper::GetData(request.realTimeTalkCode, *furtherKind) : decltype(own)();
    const auto [person, rarity] = GetPersonAndRarity(own.front().code, request.speaker.Get());

    std::vector<const RealTimeTalkData*> fitting;
    std::uint64_t total = 0;
    for (const auto& lines : {own, further}) {
        for (const RealTimeTalkData& line : lines) {
            // Both limits are inclusive and a maxRarity of 0 means no upper limit: with 3 and 0,
            // rarity 2 is refused and 3 or more accepted.
            if (rarity < line.minRarity || (line.maxRarity != 0 && rarity > line.maxRarity)) continue;
            fitting.push_back(&line);
            total += line.probability;
        }
    }
    // Weights need not add up to 100. With 20, 30 and 50, a draw of 45 passes the first at 20 and
    // takes the second, where the sum reaches 50.
    const double draw = UIUtility::Random(0.0f, static_cast<float>(total));
    double sum = 0;
    // With no fitting line, or with weights that are all 0, no draw is below the sum and the
    // request ends silently.
    for (const RealTimeTalkData* line : fitting)
        if (draw < (sum += line->probability))
            return RealTimeTalkManager::GetInstance()->Play(*line, request.speaker.Get(), person, request.isForcedPlay);
}

} // namespace yondel
