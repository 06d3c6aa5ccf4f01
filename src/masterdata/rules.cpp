/*
 * Derives values from the raw columns of single rows: numbers become enumerations, separate
 * components become vectors and colors, and stats, limits and periods are worked out. The methods
 * are const and keep nothing between calls, so a result depends on the row, the rows it points to
 * and the arguments. Where a linked row or a matching case is missing, the result is a fallback
 * such as 0, false or an empty row, not an error. WeatherData::Lerp is the one that mixes two rows
 * into a third.
 */
#include "masterdata/dates.h"
#include "masterdata/records.h"

#include "engine/color.h"
#include "engine/math.h"
#include "engine/numbers.h"

namespace masterdata {

// The method has the name of its return type and hides it inside the class, hence the qualified
// name in the cast. The cast doesn't check that the number has a member.
UnconvertibleToAnimaType CharacterData::UnconvertibleToAnimaType() const
{
    return static_cast<masterdata::UnconvertibleToAnimaType>(unconvertibleToAnima);
}

glm::vec3 PersonTableData::ColliderPositionOffset() const
{
    return {colliderPositionOffsetX, colliderPositionOffsetY, colliderPositionOffsetZ};
}

// The column numbers have gaps between the categories, so the match is spelled out. A category
// without a case counts as not shown.
bool PartCategoryDisplaySettingData::IsShowPartCategory(CHARA_MODEL_PART_CATEGORY category) const
{
    switch (category) {
    case CHARA_MODEL_PART_CATEGORY::BODY:
        return showPartCategory1;
    case CHARA_MODEL_PART_CATEGORY::EQUIPMENT_1:
        return showPartCategory2;
    case CHARA_MODEL_PART_CATEGORY::EQUIPMENT_2:
        return showPartCategory3;
    case CHARA_MODEL_PART_CATEGORY::FACE_1:
        return showPartCategory10;
    case CHARA_MODEL_PART_CATEGORY::FACE_2:
        return showPartCategory14;
    case CHARA_MODEL_PART_CATEGORY::ADDITIONAl_1:
        return showPartCategory30;
    case CHARA_MODEL_PART_CATEGORY::ADDITIONAl_2:
        return showPartCategory31;
    }
    return false;
}

CustumeNotLinedUpDisplayType CostumeTableData::GetNotLinedUpDisplayType() const
{
    return static_cast<CustumeNotLinedUpDisplayType>(notLinedUpDisplayType);
}

glm::vec3 NewAccountSettingData::Position() const { return {posX, posY, posZ}; }

// Every type other than Individually falls back to totalLimit.
std::uint32_t SkillActionSummonsData::GetLimitByType() const
{
    return summonLimitType == SummonLimitType::Individually ? summonsLimit : totalLimit;
}

ConditionResistDisplayType ConditionResistDisplayData::GetConditionResistDisplayType() const
{
    return static_cast<ConditionResistDisplayType>(displayType);
}

// OrEmpty puts an empty row in place of a missing one at both steps, so a monster without a person
// still gets an icon, with EmptyIconCode.
IconData MobData::Icon() const { return OrEmpty(OrEmpty(personData).icon); }

std::int32_t MobData::GetStatusValue(MOB_STATUS mobStatus, float levelCoefficient) const
{
    // A negative number turns into a huge index here, so one comparison per list covers both ends.
    // The lists can differ in length, and both must have the entry.
    const auto place = static_cast<std::size_t>(mobStatus);
    if (place >= status.size() || place >= buildUpStatus.size()) return 0;
    const float value = (levelCoefficient + 1) * (buildUpStatus[place] * static_cast<float>(status[place]));
    // The product can exceed the integer range, where a plain cast is undefined. TruncateTo stops
    // at the limit, so INT32_MAX with growth 4 and coefficient 1 stays INT32_MAX.
    return engine::TruncateTo<std::int32_t>(std::ceil(value));
}

RegulationCategoryType RegulationTeamTableData::GetRegulationCategoryType() const
{
    return static_cast<RegulationCategoryType>(category);
}

// MAX_HP, ATK, MATK, DEF and MDEF are multiplied by their rates, AGI, INT, HIT and TAMER are
// returned as stored, and the pure rates lose their fraction. A status without a case gives 0.
std::int32_t ArmorParam::Get(STATUS status) const
{
    // Drops the fraction, 1.9 to 1, but takes a product just under a whole number as that number:
    // 25 * 2.12f is about 52.999996 in float and has to give 53, where a plain cast would give 52.
    const auto whole = [](float value) { return engine::WholePart<std::int32_t>(value); };
    // The value passes through float, which is exact for all whole numbers only up to 2^24:
    // 16'777'217 becomes 16'777'216.
    const auto scaled = [&](std::int32_t value, float rate) { return whole(static_cast<float>(value) * rate); };
    switch (status) {
    case STATUS::MAX_HP:
        return scaled(vitality, vitality_rate);
    case STATUS::ATK:
        return scaled(atk, atk_rate);
    case STATUS::MATK:
        return scaled(matk, matk_rate);
    case STATUS::DEF:
        return scaled(def, def_rate);
    case STATUS::MDEF:
        return scaled(mdef, mdef_rate);
    case STATUS::AGI:
        return agility;
    case STATUS::INT:
        return intelligence;
    case STATUS::HIT:
        return hit;
    case STATUS::TAMER:
        return tamer;
    case STATUS::DAMAGE_RATE:
        return whole(damage_rate);
    case STATUS::GAVE_DAMAGE_RATE:
        return whole(gave_damage_rate);
    case STATUS::SUMMON_STATUS_UP_RATE:
        return whole(summon_status_up_rate);
    }
    return 0;
}

bool EquipmentBoardEffectData::IsSpecialType() const { return effectType == EffectType::Special; }
bool EquipmentBoardEffectData::IsAwakeningType() const { return effectType == EffectType::Awakening; }

// The permission becomes part of the name: "arena" with permission 2 is "arenap2", with 0 it stays
// "arena".
std::string YondelBattleGameData::GameName() const
{
    std::string name(gameName);
    if (joinPermission != 0) name += "p" + std::to_string(joinPermission);
    return name;
}

// Without a skill the result is a fixed 10, to which the correction isn't applied. GetSkillCT and
// GetBulletSpeed do the same with 5 and 50.
float YondelBattlePartsData::GetSkillFireRange() const
{
    return skillData ? skillData->baseFireRangeFar * skillRangeCorrection : 10;
}
float YondelBattlePartsData::GetSkillCT() const { return skillData ? skillData->baseCT * skillCTCorrection : 5; }
float YondelBattlePartsData::GetBulletSpeed() const
{
    return skillData ? skillData->bulletSpeed * skillSpeedCorretion : 50;
}

engine::Color MapInfo::hatchColorBg() const
{
    return engine::Color::OfBytes(hatchColorBgR, hatchColorBgG, hatchColorBgB);
}

engine::Color WeatherData::DirectionLightColor() const
{
    return engine::Color::OfBytes(directionLightColorRed, directionLightColorGreen, directionLightColorBlue);
}
engine::Color WeatherData::AmbientLightColor() const
{
    return engine::Color::OfBytes(ambientLightColorRed, ambientLightColorGreen, ambientLightColorBlue);
}
engine::Color WeatherData::FogColor() const { return engine::Color::OfBytes(fogColorRed, fogColorGreen, fogColorBlue); }
engine::Color WeatherData::CharacterLightColor() const
{
    return engine::Color::OfBytes(characterLightColorRed, characterLightColorGreen, characterLightColorBlue);
}
engine::Color WeatherData::CharacterAmbientColor() const
{
    return engine::Color::OfBytes(characterAmbientColorRed, characterAmbientColorGreen, characterAmbientColorBlue);
}
engine::Color WeatherData::SkydomeBaseColor() const
{
    return engine::Color::OfBytes(skydomeBaseColorRed, skydomeBaseColorGreen, skydomeBaseColorBlue);
}
engine::Color WeatherData::SkydomeAmbientColor() const
{
    return engine::Color::OfBytes(skydomeAmbientColorRed, skydomeAmbientColorGreen, skydomeAmbientColorBlue);
}
engine::Color WeatherData::emissiveColor() const
{
    return engine::Color::OfBytes(emissiveColorR, emissiveColorG, emissiveColorB);
}

// Blends from this sample towards after. Between 20:00 and 04:00 at 01:30 the minutes are 1200,
// 1680 and 1530, so part is 330 / 480 = 0.6875, and a fogColorRed going from 255 to 0 is 79.6875,
// stored as 79.
WeatherData WeatherData::Lerp(const WeatherData& after, std::int32_t baseNowHour, std::int32_t nowMinute) const
{
    // Hours before this sample's hour belong to the next day.
    const auto minutes = [this](std::int32_t of) { return static_cast<float>((of < hour ? of + 24 : of) * 60); };
    const float from = minutes(hour), to = minutes(after.hour);
    // Samples of the same hour would divide by zero, so this one is used alone. A time past the
    // later sample gives a part above 1, such as 2 at 12:00 between 20:00 and 04:00, and the blend
    // then stays at the later sample.
    const float part = from == to ? 0 : (minutes(baseNowHour) + static_cast<float>(nowMinute) - from) / (to - from);

    // A color channel missing from this list would silently keep its default in the blend.
    static constexpr std::uint8_t WeatherData::* channels[] = {
        &WeatherData::directionLightColorRed,
        &WeatherData::directionLightColorGreen,
        &WeatherData::directionLightColorBlue,
        &WeatherData::ambientLightColorRed,
        &WeatherData::ambientLightColorGreen,
        &WeatherData::ambientLightColorBlue,
        &WeatherData::fogColorRed,
        &WeatherData::fogColorGreen,
        &WeatherData::fogColorBlue,
        &WeatherData::characterLightColorRed,
        &WeatherData::characterLightColorGreen,
        &WeatherData::characterLightColorBlue,
        &WeatherData::characterAmbientColorRed,
        &WeatherData::characterAmbientColorGreen,
        &WeatherData::characterAmbientColorBlue,
        &WeatherData::skydomeBaseColorRed,
        &WeatherData::skydomeBaseColorGreen,
        &WeatherData::skydomeBaseColorBlue,
        &WeatherData::skydomeAmbientColorRed,
        &WeatherData::skydomeAmbientColorGreen,
        &WeatherData::skydomeAmbientColorBlue,
        &WeatherData::emissiveColorR,
        &WeatherData::emissiveColorG,
        &WeatherData::emissiveColorB,
    };
    // The float fields are blended without rounding. A new one has to be added here to take part.
    static constexpr float WeatherData::* strengths[] = {
        &WeatherData::directionLightIntensity,
        &WeatherData::directionLightFxIntensity,
        &WeatherData::ambientIntensity,
        &WeatherData::ambientFxIntensity,
        &WeatherData::fogDensity,
        &WeatherData::fogNear,
        &WeatherData::fogFar,
        &WeatherData::characterLightIntensity,
        &WeatherData::characterAmbientIntensity,
        &WeatherData::skydomeBaseIntensity,
        &WeatherData::skydomeAmbientIntensity,
        &WeatherData::sightDistantDistance,
        &WeatherData::sightInvisibleDistance,
        &WeatherData::materialInvisibleDistance,
        &WeatherData::bloomPower,
    };
    // What is neither in the lists nor copied below, such as hour, keeps its default and comes
    // from neither sample.
    WeatherData blended;
    for (const auto channel : channels) {
        const auto value = engine::Lerp(static_cast<float>(this->*channel), static_cast<float>(after.*channel), part);
        blended.*channel = static_cast<std::uint8_t>(value);
    }
    for (const auto strength : strengths) blended.*strength = engine::Lerp(this->*strength, after.*strength, part);
    // These two aren't blended: they keep this sample's value however close the later one is.
    blended.fogMode = fogMode;
    blended.weatherLightingLevel = weatherLightingLevel;
    return blended;
}

QUEST_CONDITIONS_TYPE QuestData::QuestReleaseConditions::GetConditionType() const
{
    return static_cast<QUEST_CONDITIONS_TYPE>(conditionsType);
}

// Drops the zero entries and keeps the order of the rest, so positions in the result needn't match
// positions in the row.
std::vector<std::uint32_t> InstanceDungeonData::ValidBossBattleCodeArray() const
{
    std::vector<std::uint32_t> codes(bossBattleCodes.begin(), bossBattleCodes.end());
    std::erase(codes, 0u);
    return codes;
}

// The type follows from the reward: a mission with a rewardCodeAchieved counts total points, one
// without it is a ranking.
GuildMissionData::GuildMissionType GuildMissionData::GetGuildMissionType() const
{
    return rewardCodeAchieved != 0 ? GuildMissionType::TotalPoint : GuildMissionType::Ranking;
}

// The end is exclusive, so when one period ends as the next begins, the shared instant belongs to
// the later one alone.
bool LocalSeasonData::IsBetween(engine::DateTime targetTime) const
{
    return InstantOf(beginTime) <= targetTime && targetTime < InstantOf(endTime);
}
bool LocalSeasonLoadingData::IsBetween(engine::DateTime targetTime) const
{
    return InstantOf(beginTime) <= targetTime && targetTime < InstantOf(endTime);
}

// Counts up to one past upperValue: with 10, a current value of 4 gives 7, 10 gives 1 and 11 gives
// 0. The comparison comes first to keep the unsigned subtraction from wrapping.
std::uint32_t WeeklyMissionQuestData::GetUntilNextQuestValue(std::uint32_t currentValue) const
{
    return currentValue > upperValue ? 0 : upperValue - currentValue + 1;
}

} // namespace masterdata
