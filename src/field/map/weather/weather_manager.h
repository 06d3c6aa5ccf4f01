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

/// The field's time of day and weather: light, fog, viewing distance, rain, and the matching sounds and music.
class WeatherManager : public ManagerBase<WeatherManager> {
public:
    enum WEATHER_TYPE { NORMAL = 0, RAID = 10, RAIDNORMAL = 11 };
    enum BGM_TYPE { EVENING, NIGHT };

    /// A new subscription makes the manager report the weather again in the next frame; with `tellNow` the subscriber
    /// is also called at once.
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
    /// Must be called in each frame, after OnUpdate of the scene's components.
    void OnUpdate();
    void FinalizeManager();

    /// The key frames interpolated for the current minute of the game; empty before the first update.
    std::optional<WeatherData> nowWeatherData;
    /// Set this to update weather and music in the next frame.
    bool forceUpdate = false;
    /// False while the block or the server has chosen the music.
    bool IsBGMEnable = true;
    int WeatherId = 0, nowWeatherTypeId = 0;
    bool IsSpecialWeather() const { return static_cast<bool>(specialWeatherData); }

    /// Passes the sun's intensity and colour.
    WeatherEvent<float, Color> OnUpdateLight{
        forceUpdate, [this](const auto& tell) {
            if (nowWeatherData) tell(nowWeatherData->directionLightIntensity, nowWeatherData->DirectionLightColor());
        }};
    /// Passes the intensity and colour of the light on characters, and of their ambient light.
    WeatherEvent<float, Color, float, Color> OnUpdateCharacterLight{forceUpdate};
    /// Passes two colours for the shader of the sky, each with its intensity: "_base_color" and "_ambient_color".
    WeatherEvent<Color, float, Color, float> OnUpdateSkydomeParameter{forceUpdate};
    /// For effects: passes the intensities of the ambient light and of the sun.
    Event<float, float> OnUpdateFxParameter;

    /// Loads the weather of a map. If `bgmId` gives the map its own music, the weather doesn't choose any.
    void ReloadWeatherData(std::uint32_t mapcode, std::uint32_t bgmId, int typeId);
    /// The special weather stays for all blocks of its map, until Refresh.
    void ReloadWeatherData(Row<SpecialWeatherData> specialWeather);
    /// Loads the weather of the last map again.
    void ReloadWeatherData() { ReloadWeatherData(lastMapCode, lastBgmId, lastTypeId); }
    /// Only loads the key frames: those of the normal type if there are none of `typeId`.
    void ReloadWeatherData(int weatherId, int typeId);
    void Refresh() { specialWeatherData = nullptr; }

    /// 0 if the map has no special weather at this time.
    static int GetSpecialWeatherTypeID(std::uint32_t mapId);
    /// The additional art list that a special weather brings to the map.
    static std::string GetSpecialWeatherBlock(std::uint32_t mapId, int typeId);

    /// Set this to show enemies at any distance as if they were near.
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

    std::vector<WeatherData> WeatherDataList; // sorted by hour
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

/// Applies the weather's fog to the scene.
void ApplyFog(const WeatherData& weather);

} // namespace yondel
