#pragma once

// Fetches what stands beside the land, and has more of it built, for the managers of cars and malls
// that aren't there yet. Whoever builds one of them takes its rows along into its own handler.
void listenForBeside();
