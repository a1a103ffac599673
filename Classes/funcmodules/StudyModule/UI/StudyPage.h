#pragma once

#include <array>

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "engine/draw/Label.h"

struct tagSciTech_Client;

// The coloured notes that research takes, in the tables' order.
inline constexpr std::array researchNotes{218001, 218002, 218003, 218004};  // yellow, green, purple, red

// What the windows of the research centre share: they show the player's notes, tell where those come from when one
// is touched, and have a help button.
class StudyPage : public AbstractDialog {
public:
    static const LayoutBinding layout;

protected:
    explicit StudyPage(int helpText) : helpText_(helpText) {}
    // In the order of `researchNotes`.
    static void showNotes(const std::array<engine::Label*, 4>& labels);

private:
    template <int text>
    void pressNote(engine::Node* sender, unsigned event);
    void pressHelp(engine::Node* sender, unsigned event);

    const int helpText_;
};
