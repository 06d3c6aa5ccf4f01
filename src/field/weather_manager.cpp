/*
 * Defines the start, frame update and end of the weather manager as NOT_BUILT_YET.
 */
#include "field/weather_manager.h"

#include "engine/log.h"

namespace yondel {

void WeatherManager::InitializeManager() { NOT_BUILT_YET(); }
void WeatherManager::OnUpdate() { NOT_BUILT_YET(); }
void WeatherManager::FinalizeManager() { NOT_BUILT_YET(); }

} // namespace yondel
