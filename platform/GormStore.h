#pragma once

// The app store, through which the app is updated.
namespace GormStore {

// For a player who lacks it: asks whether to install the one that came with the app, or to open its page.
void offerInstall();

}  // namespace GormStore
