#pragma once

#include "Classes/framework/UIComponent/ListLayer.h"

// A list of players. Whoever is in view and unknown is asked for, all at once: after each change of the rows, and
// when the list has come to rest. The rows are filled again as soon as they are known: with `PlayerFace::show`,
// which then needn't ask.
class PeopleList : public ListLayer {
public:
    void reload() override;
    void refresh(int rowsBefore = 0) override;

    void onEnter() override;
    void onExit() override;

protected:
    virtual uint64_t playerAt(int row) = 0;  // 0 for a row without one
    void scrollViewDidStop(engine::ScrollView*) override { askForUnknown(); }
    void askForUnknown();

private:
    void fillKnown(engine::Object*) { getTableView()->refreshInPlace(); }
};
