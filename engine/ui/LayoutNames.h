#pragma once

#include <string>
#include <string_view>

// Our layouts have more names than the game can expect of every layout. To play as with a layout that has only the
// necessary ones, these are listed, a line a file:
//
//     UI/Panel/x.ccbi: btnClose, in, out, pressClose, quitAniEnd
//
// The game then finds no other nodes, buttons, calls, timelines and files, and no `priority` of a button or menu.
namespace engine::layoutNames {

bool readOnly(const std::string& list);  // the path of the list; false when it can't be read
void allowAll();
bool isRestricted();
bool has(std::string_view file);
bool has(std::string_view file, std::string_view name);

}  // namespace engine::layoutNames
