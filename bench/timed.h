#pragma once
#include "testworld/playing.h"

#include "engine/graphics/drawing.h"
#include "engine/graphics/recording_graphics.h"

#include <ctime>

namespace yondel {

/// A played game that tells how long the client works on each frame, without the servers, other threads and the
/// drawing.
template <class Game> class Timed : public Game {
protected:
    using Game::Game;
    /// Called after each frame, with the processor time that it took.
    virtual void OnFrame(double milliseconds) = 0;

private:
    void RunClient(float seconds) override
    {
        const double start = Milliseconds();
        Game::RunClient(seconds);
        OnFrame(Milliseconds() - start);
        // The recorded calls of a long game would fill the memory.
        dynamic_cast<RecordingGraphics&>(this->stage->scene.template Service<Drawing>().Device()).calls = {};
    }
    static double Milliseconds()
    {
        timespec now{};
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
        return static_cast<double>(now.tv_sec) * 1e3 + static_cast<double>(now.tv_nsec) * 1e-6;
    }
};

} // namespace yondel
