#pragma once
#include "core/common.h"
#include "masterdata/records.h"

#include "engine/color.h"
#include "engine/event.h"
#include "engine/math.h"

#include <optional>

namespace yondel {

class Rainfall;
class SEController;

/// The field's time of day and its weather: light, fog, sight, rain, and the sound and music that go with them.
class WeatherManager : public ManagerBase<WeatherManager> {
public:
    enum WEATHER_TYPE { NORMAL = 0, RAID = 10, RAIDNORMAL = 11 };
    enum BGM_TYPE { EVENING, NIGHT };

    /// A new subscriber has the weather told anew in the next frame; with `tellNow`, it also hears it at once.
    template <class... A> class WeatherEvent : public Event<A...> {
    public:
        using Teller = std::function<void(const Event<A...>&)>;
        explicit WeatherEvent(bool& forceUpdate, Teller tellNow = {}) : forceUpdate(forceUpdate), tellNow(tellNow) {}

        template <auto Method, class T> void Add(T& object)
        {
            Event<A...>::template Add<Method>(object);
            forceUpdate = true;
            Event<A...> newcomer;
            newcomer.template Add<Method>(object);
            SafeInvoke(tellNow, newcomer);
        }

    private:
        bool& forceUpdate;
        Teller tellNow;
    };

    WeatherManager();
    ~WeatherManager();
    /// After all per-frame calls.
    void OnUpdate();
    void FinalizeManager();

    /// The blend of the key frames around the game's present minute; none before the first.
    std::optional<WeatherData> nowWeatherData;
    /// Set, it chooses weather and music anew in its next frame.
    bool forceUpdate = false;
    /// Off while the block or the server has chosen the music.
    bool IsBGMEnable = true;
    int WeatherId = 0, nowWeatherTypeId = 0;
    bool IsSpecialWeather() const { return static_cast<bool>(specialWeatherData); }

    /// The sun's intensity and colour.
    WeatherEvent<float, Color> OnUpdateLight{
        forceUpdate, [this](const auto& tell) {
            if (nowWeatherData) tell(nowWeatherData->directionLightIntensity, nowWeatherData->DirectionLightColor());
        }};
    /// Intensity and colour of the light, and of the ambient light.
    WeatherEvent<float, Color, float, Color> OnUpdateCharacterLight{forceUpdate};
    /// Colour and intensity of the base, and of the ambient light.
    WeatherEvent<Color, float, Color, float> OnUpdateSkydomeParameter{forceUpdate};
    /// For effects: the ambient intensity and the sun's.
    Event<float, float> OnUpdateFxParameter;

    /// The weather of a map. With a music of its own, the weather chooses none.
    void ReloadWeatherData(std::uint32_t mapcode, std::uint32_t bgmId, int typeId);
    /// It stays for all blocks of its map, until Refresh.
    void ReloadWeatherData(Row<SpecialWeatherData> specialWeather);
    /// That of the last map once more.
    void ReloadWeatherData() { ReloadWeatherData(lastMapCode, lastBgmId, lastTypeId); }
    /// The key frames alone; those of the normal type when there are none of this one.
    void ReloadWeatherData(int weatherId, int typeId);
    void Refresh() { specialWeatherData = nullptr; }

    /// 0 when the map has none at this time.
    static int GetSpecialWeatherTypeID(std::uint32_t mapId);
    /// The art list that such a weather adds to the map.
    static std::string GetSpecialWeatherBlock(std::uint32_t mapId, int typeId);

    /// Enemies always look near.
    static inline bool IsForceVisiable = false;
    OBJECT_APPEARANCE_TYPE AppearanceType(Vec3 from, Vec3 to, float scale) const;
    static OBJECT_APPEARANCE_TYPE GetAppearanceType(Vec3 from, Vec3 to, bool isEnemy, float scale);

    void ForceUpdateBgm(float fadeOutTime, float delayTime, float fadeInTime, float startTime) const;
    void ActiveRainfallEffect();

private:
    void UpdateWeather(int hour, int minute);
    void UpdateEnvironSe(int id);
    void UpdateBgm();
    std::string_view ChooseFade();
    std::optional<int> BgmOfTheHour() const;
    void TellWeather();

    std::vector<WeatherData> WeatherDataList; // by the hour
    Row<SpecialWeatherData> specialWeatherData;
    int bgmEvening = 0, bgmNight = 0;
    bool IsPlayBattleEndFade = false, IsPlayTitleFade = false;
    int lastUpdateMinutes = 0; // since midnight
    int environSeId = 0;
    Ref<SEController> environSEController;
    std::uint32_t lastMapCode = 0, lastBgmId = 0;
    int lastTypeId = 0;
    std::unique_ptr<Rainfall> rain;
};

/// Gives the picture the fog of this weather.
void ApplyFog(const WeatherData& weather);

} // namespace yondel
