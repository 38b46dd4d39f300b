#pragma once

#include "bench/journeys/FrameTimes.h"
#include "tests/player/Evening.h"

#include <benchmark/benchmark.h>

// An evening whose frames are all drawn and measured, but for those of loading screens. Long ones are told as
// they happen.
//
// A frame's time is the processor time of the game's thread until its picture is queued, uploads of
// textures included. The driver gets the queue between the frames, and fills no pixels.
class WatchedEvening : public player::Evening
{
public:
    explicit WatchedEvening(const std::string& name);

    // `usual` is what a frame may take, in milliseconds.
    void NoteTimes(benchmark::State& state, double usual) const;
    // The most of any frame, loading screens included.
    double MostMegabytes() const { return _mostMegabytes; }

private:
    void Watch(const std::function<void()>& frame);

    FrameTimes _times;
    double _mostMegabytes = 0;
};
