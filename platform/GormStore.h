#pragma once

// The app store, through which the app is updated.
namespace GormStore {

// For a player who lacks it: asks whether to install the one that came with the app, or to open its page.
void offerInstall();
// Fetches the installer beforehand, if this build names one. What isn't exactly that file is deleted.
void fetchInstaller();

}  // namespace GormStore
