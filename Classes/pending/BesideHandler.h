#pragma once

// Fetches the malls beside the land, and has more of them built, until their manager is there. Whoever builds it
// takes these rows along into its own handler.
void listenForBeside();
