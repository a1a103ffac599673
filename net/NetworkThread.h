#pragma once

namespace GamePlay {

// Starts the thread that sends and receives messages, until the process ends. It calls `MessageManager::Update`
// every 100 ms, and at once when there is news. A game without a window has no such thread: it makes the call
// between two frames. A second start changes nothing.
void StartNetworkThread();
// Call this before the process ends, because that destroys what the thread works with.
void EndNetworkThread();

// The thread rests here between two calls. It wakes when data arrives on the watched socket, or when
// any thread calls `WakeNetworkThread`.
void RestUntilNews(int mostMs);
void WatchSocket(int socket);  // none: -1
void WakeNetworkThread();

}  // namespace GamePlay
