#pragma once

namespace GamePlay {

// Lets the message manager do its pass whenever there is news, and every 100 ms, from now to the end of the
// process: on a thread of its own. Without a window it comes every 100 ms, between two frames. A second call
// changes nothing.
void StartNetworkThread();
// Before the process ends: what the thread works with goes then.
void EndNetworkThread();

// The thread's rest between two passes. What arrives on the watched socket ends it, and so does any thread's call.
void RestUntilNews(int mostMs);
void WatchSocket(int socket);  // none: -1
void WakeNetworkThread();

}  // namespace GamePlay
