#pragma once

#include "Classes/framework/UIComponent/ListLayer.h"

// A list of players. It asks for all players at once who are in view and not known yet: after each change of the
// rows, and when the list has come to rest. As soon as they are known, the rows are filled again with
// `PlayerFace::show`, which then needn't ask.
class PeopleList : public ListLayer {
public:
    void reload() override;
    void refresh(int rowsBefore = 0) override;
    void returnTo(float scrolledBy);

    void onEnter() override;
    void onExit() override;

protected:
    virtual uint64_t playerAt(int row) = 0;  // 0 for a row without one
    void scrollViewDidStop(engine::ScrollView*) override { askForUnknown(); }
    void askForUnknown();

    int asksBefore_ = 0;  // how many rows before those in view it asks for, too

private:
    void fillKnown(engine::Object*) { getTableView()->refreshInPlace(); }
};
