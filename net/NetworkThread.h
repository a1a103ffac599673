#pragma once

namespace GamePlay {

// Lets the message manager do its pass every 100 ms, from now to the end of the process: on a thread of its own
// or, without a window, between two frames. A second call changes nothing.
void StartNetworkThread();
// Before the process ends: what the thread works with goes then.
void EndNetworkThread();

}  // namespace GamePlay
