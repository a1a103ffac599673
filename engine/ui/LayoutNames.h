#pragma once

#include <string>
#include <string_view>

// The names of our layouts are more than other layouts of the game have to have. To play as on those, the names
// that hold for all are listed, a line a file:
//
//     UI/Panel/x.ccbi: btnClose, in, out, pressClose, quitAniEnd
//
// Then a layout's owner hears of no other nodes, buttons and calls, and there are no other timelines and files.
namespace engine::layoutNames {

bool readOnly(const std::string& list);  // the path of the list; false when it can't be read
void allowAll();
bool isRestricted();
bool has(std::string_view file);
bool has(std::string_view file, std::string_view name);

}  // namespace engine::layoutNames
