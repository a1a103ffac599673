#pragma once

#include "Classes/framework/BatchNodeMgr.h"
#include "bench/Allocations.h"
#include "engine/core/Director.h"
#include "engine/draw/ComingPictures.h"
#include "engine/draw/RecordingGl.h"

// Measures a frame's drawing, without a graphics card.
inline void measureDrawing(benchmark::State& state, engine::Scene* scene) {
    auto& renderer = engine::Renderer::get();
    renderer.setGl(engine::recordingGl());
    oskel::BatchNodeMgr::TakeOverSprites();
    engine::glRecord().keepsQuads = false;
    engine::beginPatience();  // all pictures come with the first frame
    renderer.drawFrame(scene);
    engine::endPatience();
    measure(state, [&] { renderer.drawFrame(scene); });
    state.counters["draw calls"] = renderer.drawCalls();
    state.counters["MB of pictures"] = engine::textureMemory();
}
