// The customers' way through the largest mall, which is found anew with every shelf that moves: under 0.1 ms.
#include <benchmark/benchmark.h>

#include "Classes/innergame/mall/MapModule/MallPathFindingMgr.h"

namespace {

using engine::Point;

void findMallPath(benchmark::State& state) {
    MallMapData map;
    map.SetGridFlag(MALL_TILE_FLOOR, {44, 44}, 30, 30);
    // Rows of shelves that are passed at either end in turn: the longest way there is.
    for (int row = 16; row < 44 && state.range(0); row += 2)
        map.SetGridFlag(MALL_TILE_TAKEN, {row % 4 ? 44.f : 43.f, static_cast<float>(row)}, 29, 1);
    MallPathFindingMgr paths;
    for (auto _ : state) benchmark::DoNotOptimize(paths.FindPath(map, {15, 15}, {44, 44}));
    state.counters["tiles"] = static_cast<double>(paths.GetPath().size());
}

}  // namespace

BENCHMARK(findMallPath)->ArgName("shelves")->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);
