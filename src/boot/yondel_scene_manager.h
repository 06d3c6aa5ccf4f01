#pragma once
#include "engine/routine.h"

namespace yondel {

/// Changes the game's scenes.
class YondelSceneManager {
public:
    enum class GameSceneType { Begin, Title, Field, Battle, Menu, Colosseum };
    static YondelSceneManager* GetInstance();
    bool IsInitialized() const;
    /// Takes the loading screen away behind a fade.
    engine::Routine FadeAndStopLoading();
};

class TitleScene {
public:
    static void RequestSceneMove();
};

} // namespace yondel
